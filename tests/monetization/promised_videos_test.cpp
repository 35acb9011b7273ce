#include "game/monetization/ads/promised_videos.h"

#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/ui/button.h"
#include "game/daily/win_daily_challenger.h"
#include "game/events/daily_gift/daily_reward_dialog_v2.h"
#include "game/level_flow/rewards/come_back_dialog.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/monetization/ads/videos.h"
#include "game/play/found/extra_word_dialog.h"
#include "game/play/found/word_list_controller.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_quests.h"
#include "game/trivia/mini_game_event.h"
#include "tests/level_flow/play_stage.h"
#include "tests/ready_ads.h"

// Letters are what the ad service says: o opened, r rewarded, c closed, n a click on the next one.
TEST(RewardedVideo, PaysOnceWhenRewardedAndClosed) {
    struct Case {
        const char* events;
        int paid;
    };
    for (const Case& c : {Case{"orc", 1},
                          {"ocr", 1},
                          {"oc", 0},
                          {"or", 0},
                          {"orcc", 1},
                          {"orcr", 1},
                          {"orcrc", 1},
                          {"orcorc", 2},
                          {"rc", 1},
                          {"rnc", 0}}) {
        SCOPED_TRACE(c.events);
        TestStage stage;
        stage.Add<BaseController>();
        stage.Frames(1);
        ConfigController::instance.videoRewardType = VideoRewardType::MULTI_STREAT;
        AdsController::OnResetCallBackReward();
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
        AdsController::RewardedVideoAdsOpened();
        AdsController::RewardedVideoAdsRewardedUser();
        AdsController::RewardedVideoAdsClosed();
        EXPECT_GT(CUtils::GetActionTime("show_reward0"), 0);
        stage.Step(1);
        ASSERT_TRUE(DialogController::instance->IsDialogShowing());
        if (leaves) {
            CurrencyController::SettleAll();   // The scene ends, or the game.
        } else {
            DialogController::instance->CloseCurrentDialog();
            stage.Step(5);
        }
        EXPECT_EQ(CurrencyController::GetBalance(), before + 40);
    }
}

namespace {

// Tapped, watched and closed; the service says later that it pays.
void WatchUnpaid(ReadyAds& ads, TestStage& stage, VideoRewardType kind) {
    RewardedButton::Watch(kind);
    stage.Step(0.3f);
    ads.onDisplayed({.unit = platform::AdUnit::Rewarded});
    stage.Step(0.3f);
    ads.onHidden({.unit = platform::AdUnit::Rewarded});
    stage.Step(0.1f);
}

// Whatever has been won is taken, until nothing is left to take.
void TakeGifts(TestStage& stage) {
    for (int i = 0; i < 6; ++i) {
        stage.Step(2);
        DialogController::instance->CloseCurrentDialog();
    }
    stage.Step(2);
}

}   // namespace

// Its dialog has gone, or has given the plain gift away: both together bring what the video was to.
TEST(RewardedVideo, PaysLateWhatIsStillMissing) {
    struct Case {
        DialogType dialog;
        VideoRewardType kind;
        int coins;
        void (*takes)(Dialog&);   // Before the reward comes.
    };
    constexpr auto kCloses = [](Dialog& dialog) { dialog.Close(); };
    for (const Case& c : {
             Case{DialogType::comeBack, VideoRewardType::COME_BACK, 200,
                  [](Dialog& dialog) { dynamic_cast<ComeBackDialog&>(dialog).OnClaimClick(); }},
             {DialogType::comeBack, VideoRewardType::COME_BACK, 100, kCloses},   // It comes again.
             {DialogType::ExtraWord, VideoRewardType::EXTRA_WORD, 50,
              [](Dialog& dialog) { dynamic_cast<ExtraWordDialog&>(dialog).OnClaimClick(); }},
             {DialogType::WinDaily, VideoRewardType::WIN_DAILY_CHALLENGER, 20,
              [](Dialog& dialog) { dynamic_cast<WinDailyChallenger&>(dialog).ClaimClick(); }},
             {DialogType::WinDaily, VideoRewardType::WIN_DAILY_CHALLENGER, 20, kCloses},
             {DialogType::LoseMiniGame, VideoRewardType::LOSE_MINI_GAME,
              MiniGameEvent::ContinuePrice(), kCloses},
         }) {
        SCOPED_TRACE(Join(static_cast<int>(c.kind), c.takes == +kCloses ? " closed" : " taken"));
        const NoPrompts quiet;
        ReadyAds ads;
        TestStage stage;
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        Prefs::butterflyProcess = 5;
        for (const char word : std::string("abcdefghij"))
            WordListController::AddToExtraWord({.word = {word}, .isExtraWord = true});
        const int before = CurrencyController::GetBalance();
        auto& dialogs = *DialogController::instance;
        dialogs.ShowDialog(c.dialog, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        WatchUnpaid(ads, stage, c.kind);
        c.takes(*dialogs.current);
        stage.Step(1);
        for (int i = 0; i < 2; ++i) {
            ads.onRewarded({.unit = platform::AdUnit::Rewarded});
            stage.Step(3);
        }
        CurrencyController::SettleAll();
        EXPECT_EQ(CurrencyController::GetBalance() - before, c.coins);
    }
}

// c and s are the rewards of the come-back gift's and the shop's video, C and S without a word on
// which is meant; v is the shop's video, which follows the other one, and x its end. At an n it is
// asked for and never comes.
TEST(RewardedVideo, PaysEachOfTwo) {
    struct Case {
        const char* events;
        int coins;
    };
    for (const Case& c : {Case{"vsx", 25},   // The first one was left early,
                          {"vxs", 25},
                          {"vssx", 25},   // also when the service repeats itself.
                          {"vcx", 100},   // The second one was.
                          {"vcsx", 125},
                          {"vscx", 125},
                          {"vxcs", 125},
                          {"vsxc", 125},
                          {"vSSx", 125},
                          {"vSxS", 125},
                          {"cvsx", 125},
                          {"vcxcs", 125},
                          {"nc", 100}}) {
        SCOPED_TRACE(c.events);
        const NoPrompts quiet;
        ReadyAds ads;
        TestStage stage;
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        const int before = CurrencyController::GetBalance();
        auto& dialogs = *DialogController::instance;
        dialogs.ShowDialog(DialogType::comeBack, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        WatchUnpaid(ads, stage, VideoRewardType::COME_BACK);
        dialogs.CloseCurrentDialog();
        stage.Step(1);
        for (const char* event = c.events; *event; ++event) {
            platform::AdInfo ad{.unit = platform::AdUnit::Rewarded};
            if (*event == 'c') ad.placement = "zla_rw_comeback";
            if (*event == 's') ad.placement = "zla_rw_shop";
            if (*event == 'v' || *event == 'n') {
                RewardedButton::Watch(VideoRewardType::WATCH_VIDEO);
                stage.Step(0.3f);
                if (*event == 'v') ads.onDisplayed(ad);
            } else if (*event == 'x') {
                ads.onHidden(ad);
            } else {
                ads.onRewarded(ad);
            }
            stage.Step(0.3f);
        }
        TakeGifts(stage);
        EXPECT_EQ(CurrencyController::GetBalance() - before, c.coins);
    }
}

// Also when the dialog has been opened anew, with other gifts.
TEST(RewardedVideo, PaysTheDaysGiftLate) {
    for (const bool opensAgain : {false, true}) {
        SCOPED_TRACE(opensAgain);
        const NoPrompts quiet;
        ReadyAds ads;
        TestStage stage;
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        Prefs::isClaimDailyRewardNewDay = true;
        auto& dialogs = *DialogController::instance;
        dialogs.ShowDialog(DialogType::DailyReward, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        auto& dialog = *dialogs.Current<DailyRewardDialogV2>();
        RewardedButton::pressed =
            dialog.dayElementV2s[1]->Find<Button>("video")->Get<RewardedButton>();
        const Grant gift = dialog.VideoPays(VideoRewardType::DAILY_REWARD).front();
        std::vector<Grant> paid;
        CurrencyController::onEarned.Connect(
            stage.TheWorld().Root(),
            [&](const CurrencyController::Earned& earned) { paid.push_back(earned.grant); });
        WatchUnpaid(ads, stage, VideoRewardType::DAILY_REWARD);
        dialog.Close();
        stage.Step(1);
        if (opensAgain) dialogs.ShowDialog(DialogType::DailyReward, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        ads.onRewarded({.unit = platform::AdUnit::Rewarded});
        stage.Step(3);
        ASSERT_EQ(paid.size(), 1u);
        EXPECT_EQ(paid[0].kind, gift.kind);
        EXPECT_EQ(paid[0].amount, gift.amount);
    }
}

// On its panel, on the way out, and in the next level.
TEST(RewardedVideo, DoublesAChaptersGiftLate) {
    for (const float seconds : {0.0f, 0.1f, 5.0f}) {
        SCOPED_TRACE(seconds);
        const NoPrompts quiet;
        ReadyAds ads({platform::AdUnit::Rewarded});
        PlayStage stage(20);
        const int before = CurrencyController::GetBalance();
        stage.Solve();
        stage.Step(6);
        WatchUnpaid(ads, stage, VideoRewardType::END_CHAPTER);
        if (seconds > 0) stage.Panel().OnContinueClick();
        stage.Step(seconds);
        ads.onRewarded({.unit = platform::AdUnit::Rewarded});
        stage.Step(2);
        DialogController::instance->CloseCurrentDialog();
        stage.Step(4);
        EXPECT_EQ(CurrencyController::GetBalance() - before, 50);
    }
}

// The next level has begun, and its panel will offer something else.
TEST(RewardedVideo, PaysLateWhatTheLastLevelOffered) {
    const NoPrompts quiet;
    ReadyAds ads({platform::AdUnit::Rewarded});
    PlayStage stage(47);
    CUtils::SetLevelVideoRewardBee(47);
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    stage.Step(2);
    stage.Solve();
    stage.Step(6);
    const int coins = CurrencyController::GetBalance(), bees = CurrencyController::GetBee();
    WatchUnpaid(ads, stage, VideoRewardType::END_LEVEL);
    stage.Panel().OnContinueClick();
    stage.Step(4);
    ASSERT_EQ(stage.Controller().currentPlayingLevel, 48);
    ads.onRewarded({.unit = platform::AdUnit::Rewarded});
    stage.Step(1);
    DialogController::instance->CloseCurrentDialog();
    stage.Step(3);
    EXPECT_EQ(CurrencyController::GetBee() - bees, 3);
    EXPECT_EQ(CurrencyController::GetBalance(), coins);
}

// I and S ask for the video of a level, which brings 40 coins, and for the shop's: 25. i and s are
// their rewards, r one without a word on which is meant, and u one with a name that isn't ours. The
// last one is shown at an o, can't be at an f, and closes at an x. At a blank comes another scene,
// at a dot a gift is taken.
TEST(RewardedVideo, PaysWhatWasPromised) {
    struct Case {
        std::string events;
        std::string paid;   // In this order.
    };
    for (const Case& c : {Case{"Soxs", "S"},
                          {"Soxsxsx", "S"},     // The service repeats itself.
                          {"IoxSosix", "SI"},   // Of two that are due the last pays first.
                          {"IoxSfr", "I"},      // The second one was never seen.
                          {"IoxSfu", "I"},
                          {"Soxu", "S"},
                          {"Sfs", "S"},   // It was, but the service said otherwise.
                          {"Iox i", "I"},
                          {"IoxSox is", "IS"}}) {
        SCOPED_TRACE(c.events);
        const NoPrompts quiet;
        ReadyAds ads({platform::AdUnit::Rewarded});
        TestStage stage;
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        const int before = CurrencyController::GetBalance();
        std::string paid;
        for (const char event : c.events + "...") {
            platform::AdInfo ad{.unit = platform::AdUnit::Rewarded};
            if (event == 'i') ad.placement = "zla_rw_ingame";
            if (event == 's') ad.placement = "zla_rw_shop";
            if (event == 'u') ad.placement = "default";
            if (event == 'I') RewardedButton::Watch(VideoRewardType::IN_GAME);
            if (event == 'S') RewardedButton::Watch(VideoRewardType::WATCH_VIDEO);
            if (event == 'o') ads.onDisplayed(ad);
            if (event == 'f') ads.onDisplayFailed(ad, {});
            if (event == 'x') ads.onHidden(ad);
            if (event == ' ') Scenes::Load(Const::INDEX_SCENE_HOME);
            if (event == '.') DialogController::instance->CloseCurrentDialog();
            if (std::string("isru").find(event) != std::string::npos) ads.onRewarded(ad);
            stage.Step(event == '.' ? 3 : 0.3f);
            const bool isLevels = PromisedVideos::paid.kind == VideoRewardType::IN_GAME;
            paid.resize(Prefs::NumWatchVideoAchievement, isLevels ? 'I' : 'S');
        }
        EXPECT_EQ(paid, c.paid);
        EXPECT_EQ(CurrencyController::GetBalance() - before,
                  40 * std::ranges::count(paid, 'I') + 25 * std::ranges::count(paid, 'S'));
    }
}

// Each of five videos can be shown or not, and be rewarded at any time from then on, or never.
TEST(RewardedVideo, PaysEachThatWasRewardedOnce) {
    constexpr std::pair<VideoRewardType, int> kCoins[] = {{VideoRewardType::IN_GAME, 40},
                                                          {VideoRewardType::WATCH_VIDEO, 25},
                                                          {VideoRewardType::QUEST, 10},
                                                          {VideoRewardType::MULTI_STREAT, 0},
                                                          {VideoRewardType::WATCH_VIDEO_X2, 25}};
    for (int seed = 0; seed < 50; ++seed) {
        SCOPED_TRACE(seed);
        const NoPrompts quiet;
        ReadyAds ads({platform::AdUnit::Rewarded});
        TestStage stage;
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        Random::Seed(seed);
        const int before = CurrencyController::GetBalance();
        int videos = 0, coins = 0;
        std::vector<std::pair<VideoRewardType, int>> unrewarded;
        const auto rewardSome = [&] {
            while (!unrewarded.empty() && Random::Range(0, 3) == 0) {
                const auto at =
                    unrewarded.begin() + Random::Range(0, static_cast<int>(unrewarded.size()));
                ads.onRewarded({.unit = platform::AdUnit::Rewarded,
                                .placement = std::string(VideoOf(at->first).placement)});
                ++videos;
                coins += at->second;
                unrewarded.erase(at);
                stage.Step(0.1f);
            }
        };
        for (const auto& video : kCoins) {
            const platform::AdInfo ad{.unit = platform::AdUnit::Rewarded};
            RewardedButton::Watch(video.first);
            stage.Step(0.2f);
            if (Random::Range(0, 4) == 0) {
                ads.onDisplayFailed(ad, {});
            } else {
                ads.onDisplayed(ad);
                unrewarded.push_back(video);
                rewardSome();
                for (int times = Random::Range(1, 3); times > 0; --times)
                    ads.onHidden(ad);
            }
            rewardSome();
            if (Random::Range(0, 3) == 0) Scenes::Load(Const::INDEX_SCENE_HOME);
            stage.Frames(Random::Range(0, 60));
        }
        TakeGifts(stage);
        EXPECT_EQ(Prefs::NumWatchVideoAchievement.Get(), videos);
        EXPECT_EQ(CurrencyController::GetBalance() - before, coins);
    }
}
