#pragma once

#include "engine/core/date_time.h"

// Tournament and butterflies' gardens are open from Friday to Sunday.
struct Weekend {
    static constexpr int kDays = 3;

    DateTime start;   // Midnight of its first day,
    DateTime end;     // and after its last one.

    bool Holds(DateTime time) const { return start <= time && time < end; }

    // The latest one that has begun by then. It may begin on another day: 0 is Sunday, -1 Friday.
    static Weekend At(DateTime time, int firstDay);
};
