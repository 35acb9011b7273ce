#pragma once

#include "engine/core/service.h"
#include "game/state/currency_kinds.h"

// What the win panel offers for a video: mostly 25 coins, now and then more, or a spin. Those who
// watch many videos wait longer for that. The next offer outlives its level.
class RewardButtonControler : public Service<RewardButtonControler> {
public:
    enum class ColorReward { GREEN, BLUE, YELLOW, PURPLE };

    struct RewaredEndLevel {
        VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN;
        int amount = 25;
        ColorReward color = ColorReward::GREEN;
    };
    RewaredEndLevel current;

    void NextState();   // The player leaves a panel with an offer.

private:
    int rewardUserType_ = 0;
    int countLevelPass_ = 0;
};
