/*
 * Keeps what differs between the four weekday events in one constant table, one row for each. Both
 * lookups return a reference into that table, and the other methods work on the row they are
 * called on. Rows never change, so a reference to one stays valid while the program runs.
 */
#include "game/events/weekday_event_data.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "game/events/special_event.h"
#include "game/state/prefs_events.h"

namespace {

constexpr WeekdayEventData kEvents[] = {
    {.type = TypeEvent::THURSDAY,
     .day = &Prefs::IndexDayInWeekShowThursdayEvent,
     .steps = Const::THURSDAY_EVENT,
     .dialog = DialogType::EventThursdayDialog,
     .name = EventName::THURSDAY,
     .source = "THURSDAY"},
    {.type = TypeEvent::WEDNESDAY,
     .day = &Prefs::IndexDayInWeekShowWednesdayEvent,
     .steps = Const::WEDNESDAY_EVENT,
     .dialog = DialogType::EventWednesdayDialog,
     .name = EventName::WEDNESDAY,
     .source = "WEDNESDAY"},
    {.type = TypeEvent::TUESDAY,
     .day = &Prefs::IndexDayInWeekShowTuesdayEvent,
     .steps = Const::TUESDAY_EVENT,
     .dialog = DialogType::EventTuesdayDialog,
     .name = EventName::TUESDAY,
     .source = "TUESDAY"},
    {.type = TypeEvent::MONDAY,
     .day = &Prefs::IndexDayInWeekShowMondayEvent,
     .steps = Const::MONDAY_EVENT,
     .dialog = DialogType::EventMondayDialog,
     .name = EventName::MONDAY,
     .source = "MONDAY"},
};

}   // namespace

// A new TypeEvent needs a row in the table as well, since the lookup has no fallback.
const WeekdayEventData& WeekdayEventData::Of(TypeEvent type) {
    return *std::ranges::find(kEvents, type, &WeekdayEventData::type);
}

const WeekdayEventData& WeekdayEventData::Of(DialogType dialog) {
    return *std::ranges::find(kEvents, dialog, &WeekdayEventData::dialog);
}

bool WeekdayEventData::IsToday() const {
    return Clock::Now().DayOfWeek() == *day;
}

std::string_view WeekdayEventData::Item() const {
    switch (type) {
        case TypeEvent::MONDAY:
            return "icons/shovel";
        case TypeEvent::TUESDAY:
            return "icons/star";
        case TypeEvent::THURSDAY:
            return "icons/lantern";
        // Wednesday ends up here, and its picture depends on the season.
        default:
            break;
    }
    const bool isChristmas =
        SpecialEvent::GetSpecialEventByTime() == SpecialEvent::Season::Christmas;
    return isChristmas ? "icons/candy_cane" : "icons/carrot";
}

// The last ones are the finest.
std::string WeekdayEventData::Box(int step) const {
    constexpr int kFinest = 4;
    const int gifts = static_cast<int>(steps.size());
    const int left = std::max(gifts - 1 - step, 0);
    // Two gifts share a picture, counted back from the last: seven gifts get 1, 2, 2, 3, 3, 4, 4.
    // With six, the added one shifts the pairs to 1, 2, 2, 3, 3, 4, so that the finest stays with
    // the last gift alone.
    return Join("ui/month_gift_", std::max(kFinest - (left + (gifts == 6)) / 2, 1));
}
