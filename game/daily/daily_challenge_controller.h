#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "game/state/const_tables.h"

// One day of the calendar.
struct DailyChallengeDayData {
    bool c = false;                                   // Completed.
    std::string GetDataLevel() const { return {}; }   // The half-played board; "" when none.
};

// The calendar of daily puzzles. There are none yet.
class DailyChallengeController {
public:
    // Days since the first puzzle.
    static int GetDateIndex(DateTime date) {
        return static_cast<int>((date.ticks - Const::DATE_START_DAILY_CHALLENGE.ticks) /
                                DateTime::kTicksPerDay);
    }
    static DailyChallengeDayData GetDayData(DateTime /*date*/) { return {}; }

    static inline DateTime IndexDayClick;   // The day that is played next.
};
