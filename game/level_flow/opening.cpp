/*
 * Decides which guide, introduction or offer a main level starts with. All of it is one table: a
 * row's `isDue` reads the level, saved values and session flags, and its `opens` runs when the row
 * is chosen. Many rows write in `opens` the very value that their `isDue` tests, which is what
 * keeps a prompt from returning on the next level. Limits differ by row: once for good, by day, by
 * session, or by distance in levels. The table is handed to the shared prompt code through the one
 * function at the end.
 */
#include "game/level_flow/opening.h"

#include "game/analytics/analytics_shop.h"
#include "game/analytics/notification_controler.h"
#include "game/analytics/user_detect_controller.h"
#include "game/level_flow/boosters/booster_bar.h"
#include "game/level_flow/chapter_gift.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/side_offers.h"
#include "game/monetization/membership/vip_offer.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/monetization/spin/lucky_spin.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"

namespace {

using Level = const MainController&;

// With 150 levels to a world, the windows for this request open at levels 8, 158, 308, 458 and
// 608.
constexpr int kRateFromLevel = 8;   // Then once in each world.
constexpr int kWorld = 150;         // Levels.
constexpr int kRateWaits = 5;       // So many at most.
constexpr int kMostRates = 5;
constexpr int kBeeGiftEvery = 16;   // Levels, from 36 on.
constexpr int kBeesUntilShop = 8;
constexpr int kVipPause = 31;   // Levels from one offer to the next.

// The dialog controller must exist before this is called, as the instance is dereferenced
// directly.
DialogControllerNew& Session() {
    return *DialogControllerNew::instance;
}

// The number of requests that may have been made by this level: 1 from level 8 to 157, 2 from 158,
// and 5 from 608 on, where the cap holds it. Below level 8 it still gives 1, since the division
// rounds towards zero, so callers have to test the lower bound themselves.
int RatesUntil(int level) {
    return std::min((level - kRateFromLevel) / kWorld + 1, kMostRates);
}

// After an ad the request waits for the next level. Whoever begins it again isn't asked again.
bool IsTimeToShowRate(int level) {
    // Levels since the current window opened: 0 for level 158, 4 for 162, 5 for 163, which is too
    // late. It is negative below level 8, and the first test in the return rules that out.
    const int waited = (level - kRateFromLevel) % kWorld;
    // `PlayController::Break` stores the number of the level that ended with an ad. With an ad
    // after level 7, level 8 isn't asked; level 9 is, even if level 8 ended with an ad too,
    // because only the window's first level gives way.
    const bool afterAd = level == ConfigController::instance.levelShowInterEndLevel + 1;
    return level >= kRateFromLevel && waited < kRateWaits && !(waited == 0 && afterAd) &&
           !CUtils::IsGameRated() && Prefs::CountShowRate < RatesUntil(level);
}

// Once a day at most: a count of -1 says that it was made.
bool CanOfferNoAds(int level) {
    // Both rows that call this write -1 into the day's ad count, which fails the test for at least
    // 1. So making either offer silences the other as well.
    return !CUtils::IsAdsRemoved() && level >= Const::LEVEL_START_SALE_REMOVE_ADS &&
           CUtils::GetCountInterShowInDay() >= 1 &&
           !Sales::CheckTimeShowSale(DialogType::SaleRemoveAds);
}

// Rows without a dialog do their whole work in `opens`. Rows with one use it for bookkeeping or to
// start the sale. `isDue` gets a const level and should stay free of side effects, since being due
// doesn't mean being opened.
constexpr Prompt<MainController> kOpening[] = {
    {.turn = Turn::Now,
     .isDue =
         [](Level level) { return level.isLastLevel && level.boosters->IsNew(ItemName::HINT); },
     .opens = [](MainController& level) { level.boosters->Introduce(ItemName::HINT); }},
    {.turn = Turn::Now,
     .dialog = DialogType::AllowNotification,
     .isDue =
         [](Level level) {
             // The level is matched exactly and may be a replay. The saved flag, set in `opens`,
             // keeps a second visit to level 16 from asking again.
             return level.currentPlayingLevel == 16 && !Prefs::IsShowRequestNotification &&
                    !NotificationControler::IsAllowNotification();
         },
     .opens = [](MainController&) { Prefs::IsShowRequestNotification = true; }},
    {.turn = Turn::Now,
     .isDue = [](Level level) { return level.currentPlayingLevel == Const::LEVEL_UNLOCK_SPIN; },
     .opens =
         [](MainController& level) {
             // This row is due at every start of the unlock level, so the guide needs its own
             // guard: the first time only, and only with a spin in hand.
             if (!CUtils::IsFirstShowDailyBonus() && Prefs::NumLuckySpin > 0) {
                 CUtils::SetFirstShowDailyBonus(true);
                 Session().CheckForNewDay(1);   // Begins the first day; another one is home's.
                 level.sideOffers->OnGuideIntroSpin();
             }
             // Outside the guard, so it also runs when the level is played again or no spin is
             // left.
             LuckySpin::PromisePrize();
         }},
    {.turn = Turn::Now,
     .isDue = [](Level level) { return level.boosters->IsNew(ItemName::FLASH); },
     .opens = [](MainController& level) { level.boosters->Introduce(ItemName::FLASH); }},
    {.turn = Turn::Now,
     .isDue =
         [](Level level) { return level.isLastLevel && level.boosters->IsNew(ItemName::PICK_UP); },
     .opens = [](MainController& level) { level.boosters->Introduce(ItemName::PICK_UP); }},
    {.turn = Turn::Now,
     .dialog = DialogType::VipPuzzleIntro,
     .isDue =
         [](Level level) {
             // This row only reads the flag; it has no `opens` to set it.
             return level.isLastLevel && !Prefs::IsShowIntrolVipPuzzle &&
                    level.currentPlayingLevel == Const::LEVEL_START_VIP_PUZZLE;
         }},
    {.turn = Turn::Now,
     .dialog = DialogType::BeeRewardDialog,
     .isDue =
         [](Level level) {
             // Levels 36, 52 and 68 leave 4 when divided by 16. So does 20, which passes only if
             // it lies above `LEVEL_START_BEE`. The comparison is strict because that level itself
             // belongs to the introduction in the next row.
             return level.isLastLevel && level.currentPlayingLevel > Const::LEVEL_START_BEE &&
                    level.currentPlayingLevel % kBeeGiftEvery == 4 &&
                    !CUtils::GetShowDialogRewardBee() && CurrencyController::GetBee() == 0;
         },
     .opens =
         [](MainController&) {
             // The gift stands in for the introduction, so that is marked as seen too.
             CUtils::SetShowIntroBee();
             CUtils::SetShowDialogRewardBee(true);
             CUtils::SetLevelVideoRewardBee(-1);
         }},
    {.turn = Turn::Now,
     .dialog = DialogType::BeeIntroDialog,
     .isDue =
         [](Level level) {
             return level.isLastLevel && level.currentPlayingLevel == Const::LEVEL_START_BEE &&
                    !CUtils::HasShowIntroBee();
         },
     .opens = [](MainController&) { CUtils::SetShowIntroBee(); }},

    {.dialog = DialogType::BlackFridaySaleDialog,
     .sells = PlacementIAP::SALE_DOUBLE_BLACK_FRIDAY,
     .isDue =
         [](Level level) {
             // Here the sale's time check has to be true, while `SaleSpecial` and `SaleBigest`
             // need it to be false and then start the sale themselves.
             return level.currentPlayingLevel >= Const::LEVEL_UNLOCK_BLACK_FRIDAY &&
                    !Prefs::FirstOpenBlackFriday &&
                    Sales::CheckTimeShowSale(DialogType::BlackFridaySaleDialog);
         },
     .opens =
         [](MainController&) {
             Prefs::FirstOpenBlackFriday = true;
             Analytics::ViewBlackFridayEvent("auto_banner");
         }},
    {.dialog = DialogType::LuckySpin,
     .isDue = [](Level) { return ConfigController::instance.autoOpenSpinStartMain; },
     .opens = [](MainController&) { ConfigController::instance.autoOpenSpinStartMain = false; }},
    {.dialog = DialogType::Rate,
     .isDue = [](Level level) { return IsTimeToShowRate(level.currentPlayingLevel); },
     .opens =
         [](MainController& level) {
             // Stores the number for this window instead of adding one, so missed windows aren't
             // made up for. A first request at level 160 sets 2, and the next can come at 308.
             Prefs::CountShowRate = RatesUntil(level.currentPlayingLevel);
         }},
    {.dialog = DialogType::piggyBankDialog,
     .sells = PlacementIAP::PIGGY_BANK_IN_DIALOG,
     .isDue =
         [](Level) {
             // `PiggyEvent::NoteOffer` sets the first-full flag, so a player who was already
             // offered a full bank gets no introduction to it.
             return PiggyBank::CheckShowDialogPiggyBank() && !CUtils::GetFirstFullPiggyBank() &&
                    !CUtils::GetFirstIntroPiggyBank();
         },
     .opens =
         [](MainController&) {
             CUtils::SetFirstIntroPiggyBank(true);
             // True only if the bank was never opened before. The button on the win panel clears
             // it again.
             ConfigController::instance.isShowIntroPiggyBank = CUtils::GetNumOpenPiggyBank() == 0;
         }},
    {.dialog = DialogType::BeeShopDialog,
     .sells = PlacementIAP::BEE_PACK1_IN_DIALOG,
     .isDue =
         [](Level level) {
             return level.isLastLevel && Prefs::NumBeeUsed >= kBeesUntilShop &&
                    CurrencyController::GetBee() == 0 && !CUtils::GetIsShowBeeShopDialogInDay();
         },
     .opens =
         [](MainController&) {
             // Eight more bees must be used before this can return, and the flag below holds it
             // back for the day even then.
             Prefs::NumBeeUsed = 0;
             CUtils::SetIsShowBeeShopDialogInDay(true);
         }},
    {.dialog = DialogType::SaleSpecial,
     .sells = PlacementIAP::SALE_SPECIAL_IN_DIALOG,
     .isDue =
         [](Level level) {
             return level.currentPlayingLevel >= Const::LEVEL_START_SALE_SPECIAL &&
                    !Sales::CheckTimeShowSale(DialogType::SaleSpecial) &&
                    Sales::IsHasSpecialEvent();
         },
     .opens = [](MainController&) { Sales::StartSale(DialogType::SaleSpecial); }},
    {.dialog = DialogType::SaleRemoveAds,
     .sells = PlacementIAP::SALE_REMOVE_ADS_IN_DIALOG,
     .isDue =
         [](Level level) {
             return CanOfferNoAds(level.currentPlayingLevel) &&
                    Sales::IsSaleReady(DialogType::SaleRemoveAds);
         },
     .opens =
         [](MainController&) {
             CUtils::SetCountInterShowInDay(-1);
             // Clearing this lets the plain offer in the next row come again. That row sets it, so
             // the plain offer is made once and then waits until this sale has been started.
             Prefs::RemoveAdsDialogShowedInThisPeriod = false;
             Sales::StartSale(DialogType::SaleRemoveAds);
         }},
    {.dialog = DialogType::buyRemoveAds,
     .sells = PlacementIAP::REMOVE_ADS_IN_DIALOG,
     .isDue =
         [](Level level) {
             return CanOfferNoAds(level.currentPlayingLevel) &&
                    !Prefs::RemoveAdsDialogShowedInThisPeriod;
         },
     .opens =
         [](MainController&) {
             CUtils::SetCountInterShowInDay(-1);
             Prefs::RemoveAdsDialogShowedInThisPeriod = true;
         }},
    {.dialog = DialogType::SaleDoubleGold,
     .sells = PlacementIAP::SALE_DOUBLE_IN_DIALOG,
     .isDue =
         [](Level level) {
             // At least one level must have been passed in this session, so the first level after
             // a start never brings this sale.
             return level.currentPlayingLevel >= Const::LEVEL_START_SALE_DOUBLE &&
                    Sales::IsSaleReady(DialogType::SaleDoubleGold) &&
                    Session().NumLevelPassOnSession >= 1;
         },
     .opens = [](MainController&) { Sales::StartSale(DialogType::SaleDoubleGold); }},
    {.dialog = DialogType::SaleBigest,
     .sells = PlacementIAP::SALE_BIGEST_IN_DIALOG,
     .isDue =
         [](Level) {
             return !ConfigController::instance.isNewUser && UserDetectController::IsUserBuyIAP() &&
                    !Session().BigestSaleShowThisSesson && Session().NumLevelPassOnSession >= 2 &&
                    CUtils::GetCountShowSuperSale() <= 1 &&
                    !Sales::CheckTimeShowSale(DialogType::SaleBigest);
         },
     .opens =
         [](MainController&) {
             // Set on opening, so closing the dialog without buying doesn't bring it back in the
             // same session.
             Session().BigestSaleShowThisSesson = true;
             Sales::StartSale(DialogType::SaleBigest);
         }},
    {.dialog = DialogType::VipDialog,
     .sells = PlacementIAP::SUB_BY_WEEK_IN_DIALOG,
     .isDue = [](Level) { return VipOffer::HasShowVipDialog(); },
     .opens =
         [](MainController&) {
             // Counted from the highest level reached, not the one being played, so replaying old
             // levels doesn't shorten the pause. With 40 reached, 71 is stored.
             Prefs::NextLevelShowVipDialog = ConfigController::GetLevelMaxReached() + kVipPause;
         }},
    {.dialog = DialogType::QuadChapterReward,
     .isDue =
         [](Level) {
             return ChapterGift::IsEventEquaChapterReward() &&
                    !CUtils::GetIsShowedQuadChapterReward();
         },
     .opens = [](MainController&) { CUtils::SetIsShowedQuadChapterReward(true); }},
};
// Fails the build if a row is put behind one with a later turn. Rows of equal turn may stand in
// any order as far as this check goes.
static_assert(std::ranges::is_sorted(kOpening, {}, &Prompt<MainController>::turn));

}   // namespace

// The only way in from outside; the table stays private to this file.
void OpenPrompt(MainController& level) {
    OpenPrompt<MainController>(kOpening, level);
}
