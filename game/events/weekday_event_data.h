#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/store/pref.h"
#include "game/shell/dialog_type.h"
#include "game/state/const_tables.h"

enum class TypeEvent { THURSDAY, WEDNESDAY, TUESDAY, MONDAY };

// What tells the events of the weekdays apart.
struct WeekdayEventData {
    TypeEvent type;
    const Pref<int>* day;   // Of the week, on which it runs.
    std::span<const Const::EventStep> steps;
    DialogType dialog;
    EventName name;            // In reports.
    std::string_view source;   // In those of what it pays.

    static const WeekdayEventData& Of(TypeEvent type);
    static const WeekdayEventData& Of(DialogType dialog);

    bool IsToday() const;
    std::string_view Item() const;     // The picture of what is collected today.
    std::string Box(int step) const;   // That of a gift, closed.
};
