/*
 * Calls the ad service's callbacks by hand, in good and bad orders, and checks what the player
 * gets: the count of watched videos, the reward dialog and its coins. A reward is paid only when
 * both the rewarded and the closed callback have come, in either order. The kind of reward is read
 * from the shared configuration, so each test sets it before the callbacks that pay.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/prefs_quests.h"
#include "tests/test_stage.h"

// Letters are what the ad service says: o opened, r rewarded, c closed, n a click on the next one.
TEST(RewardedVideo, PaysOnceWhenRewardedAndClosed) {
    struct Case {
        const char* events;
        int paid;
    };
    // A repeated close or a late second reward pays nothing more, while two full rounds pay twice.
    // In "rnc" the click on the next video drops the reward already noted, so the close that
    // follows finds nothing to pay.
    for (const Case& c : {Case{"orc", 1},
                          {"ocr", 1},
                          {"oc", 0},
                          {"or", 0},
                          {"orcc", 1},
                          {"orcr", 1},
                          {"orcorc", 2},
                          {"rc", 1},
                          {"rnc", 0}}) {
        SCOPED_TRACE(c.events);
        // The count is compared below without a value from before, so each case needs a new stage
        // that starts it at zero.
        TestStage stage;
        stage.Add<BaseController>();
        stage.Frames(1);
        ConfigController::instance.videoRewardType = VideoRewardType::MULTI_STREAT;
        for (const char* event = c.events; *event; ++event) {
            if (*event == 'o') AdsController::RewardedVideoAdsOpened();
            if (*event == 'r') AdsController::RewardedVideoAdsRewardedUser();
            if (*event == 'c') AdsController::RewardedVideoAdsClosed();
            if (*event == 'n') AdsController::OnResetCallBackReward();
        }
        EXPECT_EQ(Prefs::NumWatchVideoAchievement.Get(), c.paid);
    }
}

// The scene that asked for it is gone, the next one has not begun.
TEST(RewardedVideo, PaysBetweenTwoScenes) {
    TestStage stage;
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Step(1);
    ConfigController::instance.videoRewardType = VideoRewardType::IN_GAME;
    AdsController::RewardedVideoAdsOpened();
    // The load comes while the video is open, and only one frame passes before the reward arrives.
    // The reward therefore has to wait for the next scene, which gets its second to begin before
    // the dialog is looked for.
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Frames(1);
    AdsController::RewardedVideoAdsRewardedUser();
    AdsController::RewardedVideoAdsClosed();
    stage.Step(1);
    EXPECT_TRUE(DialogController::instance->IsDialogShowing(DialogType::RewardedVideo));
    EXPECT_EQ(Prefs::NumWatchVideoAchievement, 1);
}

TEST(RewardedVideo, GivesItsCoinsHoweverThePanelCloses) {
    for (bool leaves : {false, true}) {
        TestStage stage;
        stage.Add<BaseController>();
        stage.Frames(1);
        int before = CurrencyController::GetBalance();
        ConfigController::instance.videoRewardType = VideoRewardType::IN_GAME;
        AdsController::RewardedVideoAdsRewardedUser();
        AdsController::RewardedVideoAdsClosed();
        // The time of the reward is noted in the close callback itself, before another frame has
        // run.
        EXPECT_GT(CUtils::GetActionTime("show_reward0"), 0);
        stage.Step(1);
        ASSERT_TRUE(DialogController::instance->IsDialogShowing());
        // The 40 coins may still be on their way while the panel is open. Settling pays them at
        // once; otherwise the panel is closed and five seconds are left for them to arrive. Both
        // ways must end at the same balance.
        if (leaves) {
            CurrencyController::SettleAll();   // The scene ends, or the game.
        } else {
            DialogController::instance->CloseCurrentDialog();
            stage.Step(5);
        }
        EXPECT_EQ(CurrencyController::GetBalance(), before + 40);
    }
}
