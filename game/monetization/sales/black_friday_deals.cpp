/*
 * Draws one free and one paid deal for each day and settles what the player takes, including a
 * portrait sold once. A single stored number per column holds both which deal was drawn and
 * whether it is gone. BeginDay has to run before the day's deals are read. Taking something marks
 * it in the preferences, reports it, and for goods returns the ticket under which the wallet owes
 * them.
 */
#include "game/monetization/sales/black_friday_deals.h"

#include <algorithm>

#include "engine/core/random.h"
#include "game/analytics/analytics_shop.h"
#include "game/online/leader_board_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_offers.h"

namespace {

using Kind = VirtualCurrencyNameType;
using Deal = BlackFridayDeals::Deal;

constexpr Deal kFree[] = {{Kind::COIN, 5}, {Kind::COIN, 10}, {Kind::BEE, 1}, {Kind::BEE, 2}};
constexpr Deal kPaid[] = {
    {Kind::HINT, 1, 10, 18},    {Kind::HINT, 2, 15, 36},   {Kind::HINT, 6, 20, 96},
    {Kind::HINT, 8, 30, 112},   {Kind::PICKUP, 1, 10, 36}, {Kind::PICKUP, 3, 15, 102},
    {Kind::PICKUP, 5, 20, 170}, {Kind::FLASH, 2, 10, 108}, {Kind::FLASH, 4, 25, 180},
    {Kind::BEE, 5, 20, 24},
};
// Added to the stored number of a deal once it is taken.
constexpr int kFreeTaken = Const::NumItemBlackFree;
constexpr int kPaidTaken = Const::NumItemBlackBuy;
// The modulo and the "taken" test both use these counts, so a table that grows must change its
// constant too.
static_assert(std::size(kFree) == kFreeTaken && std::size(kPaid) == kPaidTaken);

// How purchases with coins are reported.
struct Item {
    Kind kind;
    ItemName item;
    const char* name;
};
constexpr Item kItems[] = {{Kind::HINT, ItemName::HINT, "hint"},
                           {Kind::PICKUP, ItemName::PICK_UP, "pick_up"},
                           {Kind::FLASH, ItemName::FLASH, "flash"},
                           {Kind::BEE, ItemName::BEE, "bee"}};
// BuyProduct uses the row it finds without a check, so a paid kind with no row must not compile.
// Coins need none, as they are only given for free.
static_assert(std::ranges::all_of(
                  kPaid,
                  [](Kind kind) { return std::ranges::count(kItems, kind, &Item::kind) == 1; },
                  &Deal::kind),
              "what is sold wants its row");

}   // namespace

void BlackFridayDeals::BeginDay(DateTime day) {
    // Only a later day draws again. Opening the dialog twice, or setting the clock back, neither
    // changes the deals nor brings back those that were taken.
    if (day <= Prefs::DateTimeEnterBlackFridaySale.Get()) return;
    Prefs::DateTimeEnterBlackFridaySale = day;
    Prefs::Column1Black = Random::Range(0, kFreeTaken);
    Prefs::Column2Black = Random::Range(0, kPaidTaken);
}

Deal BlackFridayDeals::GetItemFree() {
    // The remainder of a negative number is negative in C++: -1 % 4 is -1, which max turns into
    // the first deal.
    return kFree[std::max(0, Prefs::Column1Black % kFreeTaken)];
}
Deal BlackFridayDeals::GetItemBuy() {
    return kPaid[std::max(0, Prefs::Column2Black % kPaidTaken)];
}

bool BlackFridayDeals::CanClaimFree() {
    return Prefs::Column1Black < kFreeTaken;
}
bool BlackFridayDeals::CanBuyItem() {
    return Prefs::Column2Black < kPaidTaken;
}
bool BlackFridayDeals::CanBuyAvatar() {
    return !LeaderBoardController::IsAvatarCollected(Const::ID_AVATAR_BLACK_FRIDAY);
}

int BlackFridayDeals::ClaimFree() {
    if (!CanClaimFree()) return 0;
    const Deal deal = GetItemFree();
    // Marked as taken before the reward is owed, so that a second call gets 0.
    Prefs::Column1Black += kFreeTaken;
    Analytics::ClaimRewardBlackFriday(deal.kind, deal.amount);
    return CurrencyController::Owe(
        {.kind = deal.kind, .amount = deal.amount, .from = VirtualCurrencyFrom::BLACK_FRIDAY});
}

int BlackFridayDeals::BuyProduct() {
    const Deal deal = GetItemBuy();
    const Item& item = *std::ranges::find(kItems, deal.kind, &Item::kind);
    // The order matters: coins are debited only if the deal is still open, and it is marked as
    // taken only if the debit went through.
    if (!CanBuyItem() || !CurrencyController::DebitBalance(item.item, deal.cost)) return 0;
    Prefs::Column2Black += kPaidTaken;
    Analytics::BuyItemDiscount(item.name, deal.amount, deal.cost);
    return CurrencyController::Owe({.kind = deal.kind,
                                    .amount = deal.amount,
                                    .from = VirtualCurrencyFrom::BLACK_FRIDAY,
                                    .valueType = VirtualCurrencyValueType::GAME,
                                    .coinInLevel = false});
}

bool BlackFridayDeals::BuyAvatar() {
    // As with the goods, ownership is tested before any coins are taken.
    if (!CanBuyAvatar() || !CurrencyController::DebitBalance(ItemName::OTHER, kAvatarPrice))
        return false;
    LeaderBoardController::AddAvatarCollected(Const::ID_AVATAR_BLACK_FRIDAY);
    Analytics::BuyItemDiscount("premium_portrait", 1, kAvatarPrice);
    return true;
}
