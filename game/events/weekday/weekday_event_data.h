#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/store/pref.h"
#include "game/analytics/reminder_texts.h"
#include "game/state/const_tables.h"
#include "game/ui/sound_table.h"

enum class DialogType;
enum class EventName;
enum class TypeCell;
enum class TypeEvent;

// What brings an event its things.
enum class EventSource {
    Squares,       // They lie there.
    Answers,       // One for each.
    LetterWords,   // One for each word with the letter that the wheel marks.
};

// All that tells one weekday's event from the others: a new one is a row of `All`. Buttons,
// prompts, links, reminders and the developers' panel ask the table.
struct WeekdayEventData {
    TypeEvent type{};
    Pref<int> day{"", -1};   // Of the week, on which it runs; 0 is Sunday. It has no other event.
    std::span<const Const::EventStep> steps;
    EventSource source{};
    TypeCell badge{};                 // What `Squares` store of it.
    std::string_view item;            // The picture of what is collected.
    std::string_view christmasItem;   // "" when it stays the same.
    DialogType dialog{};
    // Keys of what its dialog says; Monday's says other things. Of `nothingYet` and `more`, which
    // tell how many things "{0}" are missing, a `christmasItem` wants a twin that ends in "_xmas".
    struct Words {
        std::string_view title;
        std::string_view nothingYet;
        std::string_view more;
        std::string_view over;
    } words;
    AudioClip sound;   // When its dialog opens.
    ReminderTexts reminder;
    EventName name{};   // In reports.

    static std::span<const WeekdayEventData>& All();     // Tests may put others in their place.
    static const WeekdayEventData& Of(TypeEvent type);   // Never on when the table has none.
    static const WeekdayEventData& Of(DialogType dialog);

    bool IsToday() const;
    std::string_view Item() const;     // As it looks today.
    std::string Box(int step) const;   // The picture of a gift, closed.
};
