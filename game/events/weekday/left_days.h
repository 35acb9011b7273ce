#pragma once

#include <span>
#include <string_view>

#include "engine/core/date_time.h"

// The stored entries that belong to the day of an event. After a journey westwards over midnight,
// or with the clock turned back, a day goes on as it was left: nothing is lost or paid twice.
struct LeftDays {
    std::string_view key;   // Of the days that were left last.
    std::span<const std::string_view> entries;

    void Leave(DateTime day) const;
    bool ReturnTo(DateTime day) const;   // False: it is a new one, and nothing has changed.
};
