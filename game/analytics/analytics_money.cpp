/*
 * Turns changes in the wallet and the boosters into events for coins and items earned, items
 * bought or used, and running out of hints. The handlers are connected to the signals during
 * static initialisation, so apart from the first coins of an install nothing has to call them. A
 * grant is first matched to the level it belongs to, because it may be paid when the player is
 * already elsewhere. Spending also adds to the per-level counts that the report of a level's end
 * reads and clears.
 */
#include "game/analytics/analytics_money.h"

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "game/play/play_host.h"
#include "game/play/play_mode.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_reports.h"

namespace FirebaseAnalyticsController {

namespace {

using Kind = VirtualCurrencyNameType;

// Either pointer may be null: coins are read from the wallet instead, and a kind without an acorn
// counter adds nothing.
struct Stock {
    const Pref<int>* bought = nullptr;
    const Pref<int>* fromAcorns = nullptr;
};
// Indexed by the number of the kind, so the rows must keep the order of the enum. BEE never gets
// here: both readers turn it away before they index.
constexpr Stock kStocks[] = {{},   // Coins.
                             {&Prefs::NumLuckySpin},
                             {&Prefs::numHint, &Prefs::AcornNumHintEarn},
                             {&Prefs::numPickUp, &Prefs::AcornNumPickUpEarn},
                             {&Prefs::numPowUp, &Prefs::AcornNumPowUpEarn}};

int Bought(Kind kind) {
    if (kind == Kind::COIN) return CurrencyController::GetBalance();
    if (kind == Kind::BEE) return CurrencyController::GetBee();
    return *kStocks[static_cast<int>(kind)].bought;
}

template <class E>
std::string NameOf(E value) {
    return Letters::Lower(EnumName(value));
}

// The defaults are evaluated anew for each Place, so a field left out means the player's position
// at that moment.
struct Place {
    std::string_view puzzleName = GetCurrentPuzzleName();
    int levelName = GetCurrentLevelName();
};

// A level pays after the position has moved on; what it owes may come at the next start.
Place PlaceOf(const Grant& grant) {
    // The trivia counter is already on the next level here: when it gives 8, the grant belongs to
    // 7.
    if (grant.from == VirtualCurrencyFrom::TRIVIA && DialogController::instance &&
        DialogController::instance->IsDialogShowing(DialogType::MiniGame))
        return {GetPuzzleName(PlayMode::MINIGAME), ConfigController::GetLevelCurrentTrivia() - 1};
    const bool isOfLevel =
        grant.from == VirtualCurrencyFrom::END_LEVEL || grant.from == VirtualCurrencyFrom::CHESTNUT;
    // Outside the play scene the highest finished level is the one that pays. The puzzle name
    // keeps its default.
    if (isOfLevel && !dynamic_cast<const PlayHost*>(Scenes::Root()))
        return {.levelName = ConfigController::GetLevelMaxReached()};
    return {};
}

void EarnVirtualCurrency(const Grant& grant, const Place& place) {
    std::string source = NameOf(grant.from);
    if (!grant.extension.empty()) source += Join(':', Letters::Lower(grant.extension));
    SendEvent("earn_virtual_currency", {{"virtual_currency_name", NameOf(grant.kind)},
                                        {"value", grant.amount},
                                        {"balance", Owned(grant.kind)},
                                        {"placement", source},
                                        {"puzzle_name", place.puzzleName},
                                        {"level_name", place.levelName}});
}

// The balance sent is the bought stock alone: with 3 hints bought and 2 from acorns this event
// says 3, where an earning says 5.
void SpendVirtualCurrency(ItemName item, Kind kind, int amount) {
    if (kind != Kind::BEE)
        Prefs::SetCurrencyUsedThisLevel(kind, Prefs::GetCurrencyUsedThisLevel(kind) + amount);
    SendEvent("spend_virtual_currency", {{"item_name", NameOf(item)},
                                         {"virtual_currency_name", NameOf(kind)},
                                         {"value", amount},
                                         {"balance", Bought(kind)},
                                         {"puzzle_name", GetCurrentPuzzleName()},
                                         {"level_name", GetCurrentLevelName()}});
}

// The daily, VIP and main counters hold the last finished level, so 12 means that 13 is the
// newest. Trivia's counter already names the level to play and goes without the + 1.
int NewestLevel() {
    switch (ConfigController::instance.playMode) {
        case PlayMode::DAILY:
            return Prefs::currentLevelDaily + 1;
        case PlayMode::MINIGAME:
            return ConfigController::GetLevelCurrentTrivia();
        case PlayMode::VIP_PUZZLE:
            return ConfigController::GetLevelMaxReachedVip() + 1;
        default:
            return ConfigController::GetLevelMaxReached() + 1;
    }
}

// Once for each shortage, which a booster or the coins for a hint end.
void CheckOutOfHint() {
    const bool hasBooster = Owned(Kind::HINT) || Owned(Kind::PICKUP) || Owned(Kind::FLASH);
    const bool isShort = !hasBooster && CurrencyController::GetBalance() < Const::HINT_COST;
    // Only a change passes. The end of a shortage clears the stored flag without an event, which
    // arms the next report.
    if (isShort == Prefs::OnOutOfHint) return;
    Prefs::OnOutOfHint = isShort;
    if (isShort)
        SendEvent("out_of_hint",
                  {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", NewestLevel()}});
}

// The array is there to run the connections at start; its values are not read.
[[maybe_unused]] const int kSignals[] = {
    CurrencyController::onEarned.Connect([](const CurrencyController::Earned& earned) {
        if (earned.grant.allowGoldReward) EarnVirtualCurrency(earned.grant, PlaceOf(earned.grant));
    }),
    CurrencyController::onSpent.Connect([](const CurrencyController::Spent& spent) {
        SpendVirtualCurrency(spent.item, Kind::COIN, spent.coins);
    }),
    CurrencyController::onUsed.Connect(
        [](ItemName item) { SpendVirtualCurrency(item, KindOf(item), 1); }),
    CurrencyController::onBalanceSet.Connect(CheckOutOfHint),
    Prefs::onBoosterChanged.Connect([](const Prefs::BoosterChange&) { CheckOutOfHint(); }),
};

}   // namespace

void ReportFirstCoins() {
    // Both fields of the place are given, so the current position is not asked for. The balance
    // still comes from the stock.
    EarnVirtualCurrency({.amount = 200, .from = VirtualCurrencyFrom::FIRST_OPEN}, {"main", 1});
}

VirtualCurrencyNameType KindOf(ItemName item) {
    // Indexed by the number of the item: a new item needs its entry at the same position, or the
    // read goes past the end.
    constexpr Kind kKinds[] = {Kind::SPIN, Kind::HINT, Kind::PICKUP, Kind::FLASH,
                               Kind::COIN, Kind::BEE,  Kind::COIN};
    return kKinds[static_cast<int>(item)];
}

int Owned(VirtualCurrencyNameType kind) {
    const Pref<int>* fromAcorns =
        kind == Kind::BEE ? nullptr : kStocks[static_cast<int>(kind)].fromAcorns;
    return Bought(kind) + (fromAcorns ? fromAcorns->Get() : 0);
}

}   // namespace FirebaseAnalyticsController
