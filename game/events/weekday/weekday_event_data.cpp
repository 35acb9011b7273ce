/*
 * Holds the table of weekday events and the lookups into it. Callers find a row by type or by
 * dialog and read from it; `IsToday` and `Item` are worked out afresh at each call from the clock
 * and the season, and `Box` from the step it is given.
 */
#include "game/events/weekday/weekday_event_data.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "game/events/special_event.h"
#include "game/events/weekday/event_kinds.h"
#include "game/play/board_model.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_events.h"

namespace {

// Types and dialogs must differ from row to row, because a lookup takes the first match. Rows with
// the source `Squares` also name a `badge`; Monday's leaves `words` and `sound` at their defaults.
constexpr WeekdayEventData kEvents[] = {
    {.type = TypeEvent::MONDAY,
     .day = Prefs::IndexDayInWeekShowMondayEvent,
     .steps = Const::MONDAY_EVENT,
     .source = EventSource::Squares,
     .badge = TypeCell::MONDAY,
     .item = "icons/shovel",
     .dialog = DialogType::EventMondayDialog,
     .reminder = {TypeNotify::MONDAY_REMIND, "monday_remind_title_", 3, "monday_remind_message_",
                  3},
     .name = EventName::MONDAY},
    {.type = TypeEvent::TUESDAY,
     .day = Prefs::IndexDayInWeekShowTuesdayEvent,
     .steps = Const::TUESDAY_EVENT,
     .source = EventSource::Squares,
     .badge = TypeCell::TUESDAY,
     .item = "icons/star",
     .dialog = DialogType::EventTuesdayDialog,
     .words = {.title = "tuesdaydialog_title",
               .nothingYet = "tuesdaydialog_message_0",
               .more = "tuesdaydialog_message_0",
               .over = "tuesdaydialog_message_2"},
     .sound = SoundTable::collectKeyAudio,
     .reminder = {TypeNotify::TUESDAY_REMIND, "tueday_remind_title_", 3, "tueday_remind_message_",
                  3},
     .name = EventName::TUESDAY},
    {.type = TypeEvent::WEDNESDAY,
     .day = Prefs::IndexDayInWeekShowWednesdayEvent,
     .steps = Const::WEDNESDAY_EVENT,
     .source = EventSource::LetterWords,
     .item = "icons/carrot",
     .christmasItem = "icons/candy_cane",
     .dialog = DialogType::EventWednesdayDialog,
     .words = {.title = "wednesdaydialog_title",
               .nothingYet = "wednesdaydialog_message_1",
               .more = "wednesdaydialog_message_2",
               .over = "wednesdaydialog_message_3"},
     .sound = SoundTable::collectLetterAudio,
     .reminder = {TypeNotify::WEDNESDAY_REMIND, "wednesday_remind_title_", 3,
                  "wednesday_remind_message_", 3},
     .name = EventName::WEDNESDAY},
    {.type = TypeEvent::THURSDAY,
     .day = Prefs::IndexDayInWeekShowThursdayEvent,
     .steps = Const::THURSDAY_EVENT,
     .source = EventSource::Answers,
     .item = "icons/lantern",
     .dialog = DialogType::EventThursdayDialog,
     .words = {.title = "thursdaydialog_title",
               .nothingYet = "thursdaydialog_message_1",
               .more = "thursdaydialog_message_2",
               .over = "thursdaydialog_message_3"},
     .sound = SoundTable::collectWordAudio,
     .reminder = {TypeNotify::THURSDAY_REMIND, "thursday_remind_title_", 3,
                  "thursday_remind_message_", 3},
     .name = EventName::THURSDAY},
};

// The member pointer chooses the column to compare, so one search serves both forms of `Of`.
// Without a match it returns the static `kNone`, so callers get a valid reference and have no null
// to test.
template <class Kind>
const WeekdayEventData& Find(Kind kind, Kind WeekdayEventData::*field) {
    static constexpr WeekdayEventData kNone;
    const auto events = WeekdayEventData::All();
    const auto found = std::ranges::find(events, kind, field);
    return found == events.end() ? kNone : *found;
}

}   // namespace

// Returns the span itself by reference: assigning to it changes what later lookups see, and the
// new rows must live as long as they are in use.
std::span<const WeekdayEventData>& WeekdayEventData::All() {
    static std::span<const WeekdayEventData> events = kEvents;
    return events;
}

const WeekdayEventData& WeekdayEventData::Of(TypeEvent type) {
    return Find(type, &WeekdayEventData::type);
}

const WeekdayEventData& WeekdayEventData::Of(DialogType dialog) {
    return Find(dialog, &WeekdayEventData::dialog);
}

bool WeekdayEventData::IsToday() const {
    return Clock::Now().DayOfWeek() == day;
}

std::string_view WeekdayEventData::Item() const {
    const bool isChristmas =
        SpecialEvent::GetSpecialEventByTime() == SpecialEvent::Season::Christmas;
    return isChristmas && !christmasItem.empty() ? christmasItem : item;
}

// The last ones are the finest.
std::string WeekdayEventData::Box(int step) const {
    constexpr int kFinest = 4;
    const int gifts = static_cast<int>(steps.size());
    // A step past the last gift counts as the last one.
    const int left = std::max(gifts - 1 - step, 0);
    // Each picture serves two gifts, paired from the end: 8 gifts give 1, 1, 2, 2, 3, 3, 4, 4.
    // With 6 gifts the added 1 shifts the pairs to 1, 2, 2, 3, 3, 4, which would otherwise start
    // at 2. `max` holds the early gifts of longer rows at 1.
    return Join("ui/month_gift_", std::max(kFinest - (left + (gifts == 6)) / 2, 1));
}
