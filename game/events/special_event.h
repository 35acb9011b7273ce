#pragma once

#include <optional>

#include "engine/core/signal.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"

// At Christmas and New Year ten levels a day bring a gift, drawn in the morning: replayed ones
// count, too. As with the weekdays' events, asking changes nothing.
class SpecialEvent {
public:
    using Season = Const::SpecialEventType;
    static constexpr int kLevels = Const::LEVEL_NEED_TO_FINISH_SPECIAL_EVENT;

    static inline Signal<> onChanged;

    static Season GetSpecialEventByTime();
    static bool IsOnSpecialEvent();   // Until today's gift is taken.
    static bool IsLastDay();
    static int GetNumLevel();   // Solved today.
    static void AddLevel();
    static void BeginDay();   // Draws its gift, once.

    // Today's gift, or the season's portrait.
    struct Gift {
        Const::Reward reward;
        int avatar = -1;   // Its id.
    };
    static int SeasonsAvatar();   // Until the player has it; -1 for none.
    // Whoever calls owes it in the same frame. None when it isn't full, or was taken.
    static std::optional<Gift> Claim();

private:
    static Gift TodaysGift();
};
