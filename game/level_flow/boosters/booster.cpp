/*
 * Holds the table of boosters and the rules that work on its rows: when one opens, whether it can
 * be paid, and how it is used on a board. The rows refer to the stored stock and marks instead of
 * copying them, so a constant table still gives current numbers. Use joins payment and board, and
 * the callers' animations follow it.
 */
#include "game/level_flow/boosters/booster.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"

namespace {

// The marks run in opposite directions: the hint's is false once it was introduced, the other two
// are true. Compare them with introDone through IsIntroduced, never directly.
constexpr Booster kBoosters[] = {
    {.item = ItemName::HINT,
     .kind = VirtualCurrencyNameType::HINT,
     .owned = Prefs::numHint,
     .earned = Prefs::AcornNumHintEarn,
     .price = Const::HINT_COST,
     .unlockLevel = 3,
     .introMark = Prefs::IsIntroHint,
     .introDone = false,
     .introduction = "guideHint",
     .closedText = ""},
    {.item = ItemName::PICK_UP,
     .kind = VirtualCurrencyNameType::PICKUP,
     .owned = Prefs::numPickUp,
     .earned = Prefs::AcornNumPickUpEarn,
     .price = Const::GOLD_USE_TARGET_COST,
     .unlockLevel = Const::LEVEL_UNLOCK_PICKUP_NEW,
     .introMark = Prefs::isShowUnlockPickUp,
     .introDone = true,
     .introduction = "toast_show_UnlockPickUps",
     .closedText = "toast_pickUp_messages"},
    {.item = ItemName::FLASH,
     .kind = VirtualCurrencyNameType::FLASH,
     .owned = Prefs::numPowUp,
     .earned = Prefs::AcornNumPowUpEarn,
     .price = Const::GOLD_USE_ROCKET_COST,
     .unlockLevel = Const::LEVEL_UNLOCK_POWUP,
     .introMark = Prefs::isShowUnlockPowUp,
     .introDone = true,
     .introduction = "toast_show_UnlockPowups",
     .closedText = "toast_powUp_messages"},
};

// Booster::Of relies on this, as it uses what it finds without a check. The four items listed here
// have no row and must not be passed to it.
static_assert(HasEach(kBoosters, &Booster::item,
                      {ItemName::SPIN, ItemName::OTHER, ItemName::BEE, ItemName::OPEN_GIFT}),
              "each booster wants its row");
static_assert(std::ranges::all_of(kBoosters,
                                  [](const Booster& booster) {
                                      return booster.price > 0 && booster.unlockLevel > 0 &&
                                             !booster.introduction.empty();
                                  }),
              "a booster wants a price, a level and an introduction");

}   // namespace

const Booster& Booster::Of(ItemName item) {
    return *std::ranges::find(kBoosters, item, &Booster::item);
}

int Booster::LevelsLeft() const {
    // With unlockLevel 3 and GetLevelMaxReached() at 2 this is 3 - 1 - 2 = 0: just opened. It
    // turns negative with further levels, which BoosterBar uses to tell a new booster from an
    // older one.
    return unlockLevel - 1 - ConfigController::GetLevelMaxReached();
}

bool Booster::CanPay() const {
    return Stock() > 0 || CurrencyController::GetBalance() >= price;
}

bool Booster::Pay() const {
    // Stock goes first; coins are debited only if Use has failed.
    return CurrencyController::Use(item) || CurrencyController::DebitBalance(item, price);
}

bool Booster::Use(BoardBase& board, std::span<const int> squares, float seconds) const {
    const std::vector<int> missing = board.MissingCells();
    // One square that is still missing is enough. If all have been shown meanwhile, the next line
    // returns before Pay and nothing is taken.
    const bool shows = std::ranges::find_first_of(squares, missing) != squares.end();
    if (!shows || !Pay()) return false;
    for (int square : squares)
        board.CellAt(square).Promise();
    board.BuildDictionaryAsync();
    board.CheckGameComplete(seconds);
    return true;
}
