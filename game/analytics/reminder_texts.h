#pragma once

#include <string_view>

// Kinds of reminders. A reminder carries its number, which is stored, too.
enum class TypeNotify {
    NONE,
    DAILY_REWARD,
    REMIND_TO_COMEBACK,
    GAME_UPDATE,   // Opens the store page. The game plans none itself.
    MONDAY_REMIND,
    TUESDAY_REMIND,
    WEDNESDAY_REMIND,
    THURSDAY_REMIND,
    TOURNAMENT_REMIND
};

// What a kind may say. Keys of texts, less their numbers, and how many there are.
struct ReminderTexts {
    TypeNotify kind = TypeNotify::NONE;
    std::string_view title;
    int titles = 0;
    std::string_view message;
    int messages = 0;
};
