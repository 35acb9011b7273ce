/*
 * Plays the callbacks of an ad service to the game and checks that a video pays once, that the
 * game goes on once after an interstitial, and when an ad may be shown at all. Scripts of letters
 * go through Say, which raises the callbacks on ReadyAds and moves the stage's time on. The game's
 * answer is then read from a counter of paid videos, from static signals and from what
 * AdsController says. Limits by level, time, removal and open dialogs are asked for directly,
 * without a script.
 */
#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/analytics/analytics_remote.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/monetization/ads/max_ads_controller.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/ui/screen_fader.h"
#include "tests/ready_ads.h"
#include "tests/test_stage.h"
#include "tests/ui/finger.h"

namespace {

using enum platform::AdUnit;

// What the service says, a letter each: l loaded, d displayed, f can't be displayed, r rewarded,
// h hidden, and a blank while it is silent for a second. A capital means the interstitial. At a v
// the player asks for a video, at a t they touch the game.
void Say(TestStage& stage, ReadyAds& ads, std::string_view letters) {
    // The case of a letter only chooses the unit; v and t don't use it. A blank lasts 1.2 seconds
    // with the pause below, other letters 0.2, so six blanks are 7.2 seconds of silence.
    for (const char letter : letters) {
        const platform::AdInfo ad{.unit = std::isupper(letter) ? Interstitial : Rewarded};
        switch (std::tolower(letter)) {
            case 'l':
                // The unit is in the set before the callback runs, so a handler that shows the ad
                // at once finds it ready.
                ads.ready.insert(ad.unit), ads.onLoaded(ad);
                break;
            case 'd':
                // Showing an ad uses it up. Another of its kind needs an l first, which is why a v
                // after a d has to wait.
                ads.ready.erase(ad.unit), ads.onDisplayed(ad);
                break;
            case 'f':
                ads.ready.erase(ad.unit), ads.onDisplayFailed(ad, {});
                break;
            case 'r':
                ads.onRewarded(ad);
                break;
            case 'h':
                ads.onHidden(ad);
                break;
            case 'v':
                RewardedButton::Watch(VideoRewardType::MULTI_STREAT);
                break;
            case 't':
                Tap(stage, {});
                break;
            default:
                stage.Step(1);
        }
        stage.Step(0.2f);
    }
}

// Takes a level's number, which begins at 1, and stores its flat index: 12 becomes index 11.
void GoToLevel(int number) {
    Prefs::SetCurrentPosition(Position::At(number - 1));
}

}   // namespace

TEST(Ads, PayAVideoOnceOrSayThatThereIsNone) {
    struct Case {
        std::set<platform::AdUnit> ready;
        const char* service;
        int paid;
        int missed;   // The player is told.
    };
    // A ready interstitial can take the video's place, and then its closing pays: in "fDH" the
    // video fails, the interstitial is shown and H counts. One that loads only during the wait, as
    // in "   LDRH     ", pays nothing even when it says it was rewarded.
    for (const Case& c : {Case{{Rewarded}, "drh", 1, 0},
                          {{Rewarded}, "dhr", 1, 0},
                          {{Rewarded}, "dh", 0, 0},
                          {{Rewarded}, "f", 0, 1},
                          {{Rewarded}, "      ", 0, 1},
                          {{Rewarded}, "      drh", 1, 1},   // Forgotten, and then it comes.
                          {{Rewarded, Interstitial}, "fDH", 1, 0},
                          {{Interstitial}, "DH", 1, 0},
                          {{Interstitial}, "F", 0, 1},
                          {{Rewarded}, "dhvr       ", 1, 1},   // The first one pays late, while
                          {{Rewarded}, "dhv       r", 1, 1},   // or after a second one is sought.
                          {{}, "   ldrh", 1, 0},
                          {{}, "   LDRH     ", 0, 1},   // Nobody asked for that one.
                          {{}, "        ", 0, 1}}) {
        SCOPED_TRACE(Join(c.ready.size(), c.service));
        // Locals are destroyed in reverse order, so the stage and its objects are gone before the
        // service they listen to.
        ReadyAds ads(c.ready);
        TestStage stage;
        auto& scene = stage.Add<BaseController>();
        int missed = 0;
        AdsController::RewardedVideoAdsFailed.Connect(scene, [&] { ++missed; });
        auto& button = stage.Add<Button>();
        auto& video = button.Attach<RewardedButton>();
        video.videoRewardType = VideoRewardType::MULTI_STREAT;
        video.UpdateButton();
        stage.Frames(2);
        button.Press();
        // From the press until the outcome is known the button is off, so that a second press
        // can't seek another video.
        EXPECT_FALSE(button.Active());
        stage.Step(0.2f);
        Say(stage, ads, c.service);
        EXPECT_EQ(Prefs::NumWatchVideoAchievement.Get(), c.paid);
        // Also after a failure the button must work again and the overlay be gone, or the player
        // would be stuck behind it.
        EXPECT_TRUE(button.Active());
        EXPECT_FALSE(ScreenFader::instance->loadingOverlay->ActiveSelf());
        EXPECT_EQ(missed, c.missed);
    }
}

TEST(Ads, LetTheGameGoOnOnceAfterABreak) {
    struct Case {
        const char* service;
        int closed;
        int paid = 0;
    };
    // The signal lets the game go on, so a failure and 7.2 seconds of silence count as a close,
    // too. An ad that appears after that must not raise it again, and its H must not pay for the
    // video that is being sought: in the last row only the r does.
    for (const Case& c : {Case{"DH", 1},
                          {"D", 0},
                          {"F", 1},
                          {"      ", 1},
                          {"      DH", 1},             // Long after the game has gone on,
                          {"      vDHdrh", 1, 1}}) {   // or while a video is to come.
        SCOPED_TRACE(c.service);
        ReadyAds ads;
        TestStage stage;
        auto& scene = stage.Add<BaseController>();
        GoToLevel(12);
        int closed = 0;
        AdsController::InterstitialAdsClosed.Connect(scene, [&] { ++closed; });
        ASSERT_TRUE(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd));
        // The second call is refused before the service has said anything about the first. The
        // refusal raises no signal either, as "D" with its 0 shows.
        EXPECT_FALSE(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd));   // Too early.
        stage.Step(0.2f);
        Say(stage, ads, c.service);
        EXPECT_EQ(closed, c.closed);
        EXPECT_EQ(Prefs::NumWatchVideoAchievement.Get(), c.paid);
    }
}

// The service never tells that the ad has closed. What opens by itself waits for that.
TEST(Ads, HaveEndedWhenTheGameIsTouched) {
    struct Case {
        const char* service;
        bool isOpen;
        int closed, paid;
    };
    // A touch ends an ad only when it has been up for a while: after 0.2 seconds in "Dt" it is
    // ignored, after 2.6 in "D  t" it counts. A video pays once it is both rewarded and over, in
    // either order. So "r" alone leaves paid at 0, a t or h after it pays, and an h after that t
    // adds nothing.
    for (const Case& c : {Case{"D   ", true, 0, 0},
                          {"Dt", true, 0, 0},   // From before it was seen.
                          {"D  t", false, 1, 0},
                          {"D  tH", false, 1, 0},   // It does tell, but late.
                          {"D  tvd  ", true, 1, 0},
                          {"D  tvd  r", true, 1, 0},
                          {"D  tvd  rt", false, 1, 1},
                          {"D  tvd  rth", false, 1, 1},
                          {"D  tvd  tr", false, 1, 1}}) {
        SCOPED_TRACE(c.service);
        ReadyAds ads;
        TestStage stage;
        auto& scene = stage.Add<BaseController>();
        GoToLevel(12);
        int closed = 0;
        AdsController::InterstitialAdsClosed.Connect(scene, [&] { ++closed; });
        ASSERT_TRUE(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd));
        stage.Step(0.2f);
        Say(stage, ads, c.service);
        EXPECT_EQ(AdsController::IsAdOpen(), c.isOpen);
        // The sound is off just as long as an ad counts as open; an end that went unnoticed would
        // leave the game silent.
        EXPECT_EQ(MaxAdsController::Get().isSoundOff, c.isOpen);
        EXPECT_EQ(closed, c.closed);
        EXPECT_EQ(Prefs::NumWatchVideoAchievement.Get(), c.paid);
    }
}

TEST(Ads, KeepTheirDistance) {
    using enum AdsController::Pacing;
    struct Case {
        int level;        // As a flat index.
        int sinceAd;      // Seconds; -1: there was none.
        int sinceVideo;   // That paid at the end of level 40.
        AdsController::Pacing verdict;
    };
    // The period is 90 seconds at index 24 and 60 from 25 on, and its last second already allows
    // an ad. A video that paid at level 40 holds ads back there and, for less than 40 seconds, on
    // level 41; on 42 it no longer matters. In the last row both reasons hold, and the ad's own
    // period is named first.
    for (const Case& c : {Case{12, -1, -1, Allowed},
                          {24, 89, -1, TooEarly},
                          {24, 90, -1, Allowed},
                          {25, 59, -1, TooEarly},
                          {25, 60, -1, Allowed},
                          {25, -3600, -1, TooEarly},   // The clock was set back.
                          {40, 60, 39, VideoJustPaid},
                          {41, 60, 39, VideoPaidBefore},
                          {41, 60, 40, Allowed},
                          {42, 60, 5, Allowed},
                          {40, 5, 5, TooEarly}}) {
        SCOPED_TRACE(Join(c.level, ": ", c.sinceAd, ", ", c.sinceVideo));
        TestStage stage;
        // GoToLevel takes one off again, so the position is the flat index of the row.
        GoToLevel(c.level + 1);
        AdsController::levelWatchVideoRewardEndGame = 40;
        const double now = CUtils::GetCurrentTime();
        if (c.sinceAd != -1) CUtils::SetActionTime(Const::ACTION_INTERSTITAL, now - c.sinceAd);
        if (c.sinceVideo != -1)
            CUtils::SetActionTime(Const::ACTION_INTERSTITAL_DELAY, now - c.sinceVideo);
        EXPECT_EQ(AdsController::IsActionAvaiable(), c.verdict);
    }
    // This static outlives the stage. Left at 40, it could hold back ads in a later test; -99 is
    // next to no real level.
    AdsController::levelWatchVideoRewardEndGame = -99;
}

TEST(Ads, TakeWhatCanBeReadOfTheirPeriods) {
    TestStage stage;
    GoToLevel(28);
    const std::string before = Analytics::PeriodInterstitial;
    // The position is index 27. In "30-60-90" that is below the first limit, which gives 45. In
    // "20-27-90" it has reached the second limit, and a limit belongs to the group after it, which
    // gives 55.
    for (const auto& [text, seconds] : {std::pair{"30-60|45-45-45-45", 90},
                                        {"30-60-90|45-50-55-60", 45},
                                        {"20-27-90|45-50-55-60", 55},
                                        {"", 60}}) {
        Analytics::PeriodInterstitial = text;
        EXPECT_EQ(AdsController::GetIntertitialPeriod(), seconds) << text;
    }
    // The setting is static, so later tests would see the last text. A failed EXPECT doesn't leave
    // the test, so this line is reached all the same.
    Analytics::PeriodInterstitial = before;
}

// One rule; whoever asks it minds what concerns it.
TEST(Ads, KnowWhatSpeaksAgainstThem) {
    struct Case {
        const char* what;
        // A plain function pointer: the lambdas can't capture anything and get the service handed
        // in.
        void (*happens)(ReadyAds& ads);
        bool isReady, has, shows;
    };
    // The three answers differ in two rows. Removed ads still count as there for CheckHasIS, and
    // an open shop stops only the showing.
    for (const Case& c : {
             Case{"nothing", [](ReadyAds&) {}, true, true, true},
             {"the last one was just now",
              [](ReadyAds&) { CUtils::SetActionTime(Const::ACTION_INTERSTITAL); }, false, false,
              false},
             {"the level", [](ReadyAds&) { GoToLevel(11); }, false, false, false},
             {"none is loaded", [](ReadyAds& ads) { ads.ready.clear(); }, false, false, false},
             {"they are removed", [](ReadyAds&) { CUtils::SetRemoveAds(true); }, false, true,
              false},
             {"the shop is open",
              [](ReadyAds&) {
                  DialogController::instance->ShowDialog(DialogType::Shop,
                                                         DialogShow::REPLACE_CURRENT);
              },
              true, true, false},
         }) {
        SCOPED_TRACE(c.what);
        ReadyAds ads;
        TestStage stage;
        DonotDestroyOnLoad::Create();
        stage.Frames(1);
        GoToLevel(12);
        // Comes after the objects have been created and had a frame, since the shop's row goes
        // through DialogController::instance.
        c.happens(ads);
        stage.Frames(2);
        EXPECT_EQ(AdsController::IsInterstitialsReady(), c.isReady);
        EXPECT_EQ(CUtils::CheckHasIS(CUtils::kEndLevelAd), c.has);
        // Asked last, because an ad that is shown starts the period and would change the two
        // answers above.
        EXPECT_EQ(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd), c.shows);
    }
}

TEST(Ads, ComeOnlyFromTheirFirstLevelOnAndUntilTheyAreRemoved) {
    ReadyAds ads;
    TestStage stage;
    stage.Add<BaseController>();
    GoToLevel(11);
    EXPECT_FALSE(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd));
    GoToLevel(12);
    CUtils::SetRemoveAds(true);
    EXPECT_FALSE(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd));
    EXPECT_FALSE(AdsController::ShowBanner());
    EXPECT_TRUE(CUtils::CheckHasIS(CUtils::kEndLevelAd));   // It is there, but isn't shown.
    CUtils::SetRemoveAds(false);
    // Succeeds right after two refusals, so a refused call doesn't start the period.
    EXPECT_TRUE(CUtils::ShowInterstitialAd(CUtils::kEndLevelAd));
    EXPECT_TRUE(AdsController::ShowBanner());
    EXPECT_GT(AdsController::BannerHeight(), 0);
    GoToLevel(1);
    EXPECT_FALSE(AdsController::ShowBanner());
    // The refused call also gives back the height of the banner that stood there before.
    EXPECT_EQ(AdsController::BannerHeight(), 0);
}
