/*
 * Decides what may open by itself when a level begins: introductions, sales, gifts of bees and the
 * request for a rating. The tests store a level and the conditions, load the play scene and look
 * at the one dialog that appears. Opens does this and closes the dialog again, so calling it
 * repeatedly walks through the queue of offers. Sale settings and the store's answers lie outside
 * the stage, so they have to be in place before the load that should see them.
 */
#include <gtest/gtest.h>

#include "engine/core/enum_names.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/prompts.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_offers.h"
#include "platform/services.h"
#include "tests/level_flow/play_stage.h"

namespace {

// What opens as the stored level begins; "" for nothing.
std::string Opens(PlayStage& stage) {
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    stage.Step(3);
    auto& dialog = DialogController::instance->current;
    if (!dialog) return "";
    // Copied before the dialog is closed, because the name is still needed when the dialog may be
    // gone.
    const std::string type(EnumName(dialog->dialogType));
    dialog->Close();
    stage.Step(1);
    // Closing one offer must not bring up the next: that has to wait for another load.
    EXPECT_FALSE(DialogController::instance->IsDialogShowing()) << "after " << type;
    return type;
}

}   // namespace

// The newest level 84 on a Saturday of the great sale, for someone to whom everything applies.
TEST(Opening, OffersOneThingALevelInItsOrder) {
    PlayStage stage(84, 0, DateTime::Of(2026, 11, 28, 10));
    // Loading in the constructor may have opened something before the conditions below were set.
    DialogController::instance->CloseCurrentDialog();
    CUtils::SetShowDialogRewardBee(false);
    CUtils::SetIsShowedQuadChapterReward(false);
    CUtils::SetCountInterShowInDay(2);
    CurrencyController::SetBee(0);
    Prefs::NumBeeUsed = 8;
    UserDetectController::payingPredict = UserDetectController::BUY_CONSUME;
    DialogControllerNew::instance->NumLevelPassOnSession = 2;
    BannerSale::config = {.timeStart = "2026-11-27-0-0-0", .timeEnd = "2026-11-29-0-0-0"};
    BannerSale::picturesReady = true;
    // The same level is begun nine times. Each offer is used up by being shown, so the next in
    // order follows, and the ninth load finds none left.
    for (const char* next :
         {"BeeRewardDialog", "BlackFridaySaleDialog", "SaleSpecial", "SaleRemoveAds",
          "SaleDoubleGold", "SaleBigest", "VipDialog", "QuadChapterReward", ""}) {
        EXPECT_EQ(Opens(stage), next);
    }
    // Seen at ten o'clock on the 28th, the special sale runs until the midnight that follows.
    EXPECT_EQ(CUtils::GetTimeEndSpecialSale(), DateTime::Of(2026, 11, 29));
    // These settings are not part of the stage and would open a sale in later tests.
    BannerSale::config.reset();
    BannerSale::picturesReady = false;
}

// The great sale has begun, and can wait for the next level.
TEST(Opening, BeginsWithWhatNoOtherLevelHas) {
    struct Case {
        int level;
        // A plain function pointer takes both the named functions and the lambdas, which capture
        // nothing. So each level can bring its own proof that its introduction was shown.
        bool (*isShown)();
    };
    for (const Case& c :
         {Case{15, CUtils::IsFirstShowDailyBonus},
          {16, [] { return Prefs::IsShowRequestNotification.Get(); }},
          {20, CUtils::HasShowIntroBee},
          {30, [] { return Prefs::isShowUnlockPickUp.Get(); }},
          {50, [] { return Prefs::isShowUnlockPowUp.Get(); }},
          {81,
           [] { return DialogController::instance->IsDialogShowing(DialogType::VipPuzzleIntro); }},
          {308, CUtils::GetShowDialogRewardBee}}) {
        SCOPED_TRACE(c.level);
        // Built on level 1, so that the load in the constructor can't use up the introduction that
        // the case is about.
        PlayStage stage(1, 0, DateTime::Of(2026, 11, 25, 10));
        CurrencyController::SetBee(0);
        Prefs::IsAllowNotification = false;
        Prefs::SetCurrentPosition(Position::At(c.level - 1));
        ConfigController::SetLevelMaxReached(c.level - 1);
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        stage.Step(3);
        EXPECT_TRUE(c.isShown());
        EXPECT_FALSE(Prefs::FirstOpenBlackFriday);
        // Stored 39 is level 40, which has no introduction of its own. The sale that was held back
        // a moment ago must open there.
        Prefs::SetCurrentPosition(Position::At(39));
        ConfigController::SetLevelMaxReached(39);
        EXPECT_EQ(Opens(stage), "BlackFridaySaleDialog");
    }
}

// Without a network they would open with an empty button, and count as made.
TEST(Opening, KeepsOffersUntilTheyHaveAPrice) {
    using Answer = platform::LocalStore::Answer;
    // Set before the stage is built, or the prices could already have arrived by the time they
    // should be missing.
    platform::LocalPurchases().SetAnswer(Answer::Offline);
    PlayStage stage(84, 0, DateTime::Of(2026, 11, 25, 10));
    Prefs::FirstOpenBlackFriday = false;
    CUtils::SetCountInterShowInDay(2);
    DialogControllerNew::instance->NumLevelPassOnSession = 2;
    // Being offline must not use the offers up: the same conditions bring three of them, one after
    // the other, once the store answers.
    EXPECT_EQ(Opens(stage), "");
    platform::LocalPurchases().SetAnswer(Answer::AtOnce);
    Opens(stage);   // It is asked for.
    for (const char* next : {"BlackFridaySaleDialog", "SaleRemoveAds", "SaleDoubleGold"})
        EXPECT_EQ(Opens(stage), next);
}

TEST(Opening, GivesTheFirstBeesHoweverTheirIntroductionCloses) {
    for (bool leaves : {false, true}) {
        SCOPED_TRACE(leaves);
        PlayStage stage(20);
        stage.Step(1);
        ASSERT_TRUE(DialogController::instance->IsDialogShowing(DialogType::BeeIntroDialog));
        if (leaves) {
            Scenes::Load(Const::INDEX_SCENE_HOME);
            stage.Step(1);
            // Leaving the scene with the dialog still open gives the same twelve bees as closing
            // it.
            EXPECT_EQ(CurrencyController::GetBee(), 12);
        } else {
            DialogController::instance->CloseCurrentDialog();
            // Checked without a step in between, so the bees must be in stock at once and not
            // after some animation.
            EXPECT_EQ(CurrencyController::GetBee(), 12);
            stage.Step(8);
            EXPECT_EQ(CurrencyController::GetBee(), 9);   // Three have helped at once.
            EXPECT_FALSE(stage.Controller().InputLocked());
        }
    }
}

// Not on the level after an ad, nor where there are bees to give.
TEST(Opening, AsksForARatingOnceAWorld) {
    struct Case {
        int level;
        int levelOfAd;
        bool asks;
    };
    // One stage serves all cases, because each depends on what was asked before: the second try at
    // level 8 is refused only since the first one asked.
    PlayStage stage(8);
    Prefs::CountShowRate = 0;
    CPlayerPrefs::DeleteKey("rate_game");
    // Level 158 follows the ad of 157 and has to wait, so 159 asks and 160 has nothing left to
    // ask. At 308 the ad is two levels back, but the gift of bees comes first, and 309 asks
    // instead.
    for (const Case& c : {Case{7, 0, false},
                          {8, 0, true},
                          {8, 0, false},   // Begun again.
                          {158, 157, false},
                          {159, 157, true},
                          {160, 157, false},
                          {308, 306, false},
                          {309, 306, true},
                          {310, 306, false}}) {
        SCOPED_TRACE(c.level);
        ConfigController::instance.levelShowInterEndLevel = c.levelOfAd;
        Prefs::SetCurrentPosition(Position::At(c.level - 1));
        ConfigController::SetLevelMaxReached(c.level - 1);
        CurrencyController::SetBee(0);
        const int asked = Prefs::CountShowRate;
        Opens(stage);
        // The bool counts as 0 or 1, so asking twice in one load would fail as well.
        EXPECT_EQ(Prefs::CountShowRate - asked, c.asks);
    }
}

// It would have neither a gift nor free spins.
TEST(Opening, LeavesANewDayToHomeAlsoOnTheWheelsFirstLevel) {
    PlayStage stage(14);
    // Yesterday, so that a new day is due when the level begins.
    CUtils::DayBegun = Clock::Now().Date().AddDays(-1);
    Prefs::NumLuckySpin = 1;
    Prefs::SetCurrentPosition(Position::At(14));
    ConfigController::SetLevelMaxReached(14);
    Opens(stage);
    EXPECT_TRUE(CUtils::IsFirstShowDailyBonus());
    // Still true after the level has opened: the new day was not used up there and is left for
    // home.
    EXPECT_TRUE(DialogControllerNew::instance->CheckForNewDay(1));
}
