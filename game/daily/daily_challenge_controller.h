#pragma once

#include <string>

#include "engine/core/date_time.h"

// One day of the calendar.
struct DailyChallengeDayData {
    bool c = false;                                   // Completed.
    std::string GetDataLevel() const { return {}; }   // The half-played board; "" when none.
};

// The calendar of daily puzzles. There are none yet.
class DailyChallengeController {
public:
    static DailyChallengeDayData GetDayData(DateTime /*date*/) { return {}; }

    static inline DateTime IndexDayClick;   // The day that is played next.
};
