/*
 * Draws what a box of the day's gift holds and, once the box is opened, books it with the wallet.
 * The draw itself saves nothing, so a gift that is shown but not opened costs nothing.
 */
#include "game/events/daily_gift/daily_gift.h"

#include "engine/core/random.h"
#include "game/state/const.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_quests.h"

namespace {

using Kind = VirtualCurrencyNameType;

struct Chance {
    int percent;
    int amount;
    Kind kind = Kind::COIN;
};
constexpr Chance kChances[] = {
    {20, 25},
    {20, 50},
    {20, 75},
    {10, 1, Kind::HINT},
    {9, 2, Kind::BEE},
    {8, 4, Kind::BEE},
    {9, 1, Kind::PICKUP},
    {4, 1, Kind::FLASH},
};

}   // namespace

Grant DailyGift::Draw() {
    int left = Random::Range(0, 100);
    const Chance* drawn = kChances;
    // Walks down the table: 65 loses 20 three times, and the 5 left is below the next 10, so it is
    // a hint. The percents must add up to 100, or the walk could pass the last row.
    while (left >= drawn->percent)
        left -= drawn++->percent;
    // Coins for a booster that the player doesn't know yet.
    if (drawn->kind == Kind::PICKUP && !Prefs::isShowUnlockPickUp)
        return {.amount = Const::GOLD_USE_TARGET_COST};
    if (drawn->kind == Kind::FLASH && !Prefs::isShowUnlockPowUp)
        return {.amount = Const::GOLD_USE_ROCKET_COST};
    return {.kind = drawn->kind, .amount = drawn->amount};
}

bool DailyGift::IsFree() {
    return !Prefs::isClaimDailyRewardNewDay;
}

int DailyGift::Open(const Grant& gift, bool isFree, bool isLeft) {
    // For a day that has ended the mark is left alone, so the new day's free box can still be
    // opened.
    if (!isLeft) Prefs::isClaimDailyRewardNewDay = true;
    Grant grant = gift;
    grant.from = isFree ? VirtualCurrencyFrom::DAILY_GIFT : VirtualCurrencyFrom::AD_FOR_DAILY_GIFT;
    grant.valueType =
        isFree ? VirtualCurrencyValueType::FREE : VirtualCurrencyValueType::REWARDED_AD;
    return CurrencyController::Owe(grant);
}
