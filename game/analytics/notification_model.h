#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/store/json.h"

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

// How many reminders of each kind the player has been shown, and how many opened the game.
class NotificationModel {
public:
    static NotificationModel Load();
    void Save() const;

    void AddShow(TypeNotify kind, DateTime at);   // Planned: counts as shown for now.
    void SubShow(TypeNotify kind);                // One planned before is taken back.
    void InitShow();                              // Back in the game: those to come never will.
    void AddClick(TypeNotify kind);

    struct TypeNotifyModel {
        TypeNotify typeNotify = TypeNotify::NONE;
        std::vector<int64_t> fireTimes;   // Ticks of the local clock.
        int click = 0;
        int show = 0;
        JSON_FIELDS(typeNotify, fireTimes, click, show)
    };
    std::vector<TypeNotifyModel> typeNotifyModels;
    JSON_FIELDS(typeNotifyModels)

private:
    TypeNotifyModel& Of(TypeNotify kind);
};
