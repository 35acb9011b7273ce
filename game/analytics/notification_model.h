#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/store/json.h"
#include "game/analytics/reminder_texts.h"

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
