/*
 * Works out the latest weekend that has begun by a given time.
 */
#include "game/events/weekend.h"

namespace {

constexpr int kFriday = 5;

}   // namespace

Weekend Weekend::At(DateTime time, int firstDay) {
    if (firstDay == -1) firstDay = kFriday;
    if (firstDay < 0 || firstDay > 6) firstDay = 0;
    const DateTime today = time.Date();
    // On a Wednesday (3) with Friday (5) as first day: (3 - 5 + 7) % 7 = 5 days back.
    const DateTime start = today.AddDays(-((today.DayOfWeek() - firstDay + 7) % 7));
    return {start, start.AddDays(kDays)};
}
