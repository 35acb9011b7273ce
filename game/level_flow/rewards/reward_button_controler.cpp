#include "game/level_flow/rewards/reward_button_controler.h"

#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(RewardButtonControler, Component)

namespace {

constexpr Log kLog{"RW EndLevel"};

using enum RewardButtonControler::ColorReward;

// The last one only for those who know the lucky wheel.
constexpr RewardButtonControler::RewaredEndLevel kBetter[] = {
    {.amount = 50, .color = PURPLE},
    {.amount = 75, .color = BLUE},
    {.amount = 100, .color = GREEN},
    {.kind = VirtualCurrencyNameType::SPIN, .amount = 1, .color = PURPLE},
};

// By the videos watched in this session: none, some, many, very many.
int GetRewardTypeUser() {
    const int videos = AdsController::numWatchVideoOnSession;
    return videos > 6 ? 3 : videos > 3 ? 2 : videos > 0 ? 1 : 0;
}

}   // namespace

// Two better offers a cycle, of 5 levels for who watches none, of 11 for who watches most.
void RewardButtonControler::NextState() {
    ++countLevelPass_;
    const int type = GetRewardTypeUser();
    if (std::exchange(rewardUserType_, type) != type) countLevelPass_ = 0;
    const int half = type + 2, cycle = 2 * type + 5;
    if (countLevelPass_ == half || countLevelPass_ == cycle) {
        const int known = static_cast<int>(std::size(kBetter)) - !CUtils::IsFirstShowDailyBonus();
        current = kBetter[Random::Range(0, known)];
    } else {
        current = {.color = static_cast<ColorReward>(Random::Range(0, static_cast<int>(PURPLE)))};
    }
    countLevelPass_ %= cycle;
    kLog.Info("next: ", current.amount, " after ", countLevelPass_, " levels, type ", type);
}
