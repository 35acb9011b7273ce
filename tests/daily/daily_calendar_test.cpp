/*
 * Plays through the daily calendar: leafing through months, a date that changes while it is open,
 * videos that open missed days, gifts for butterflies, and the dialog after a win. CalendarStage
 * brings up the home scene, and Open shows the calendar at a chosen day. That day is shared
 * through IndexDayClick, which the dialog reads and changes, so tests both set it and check it.
 * Button presses and ad callbacks are called directly, and Step lets their effects run.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/daily/daily_challenge_dialog.h"
#include "game/daily/win_daily_challenger.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_quests.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

namespace {

const DateTime kToday = DateTime::Of(2026, 12, 22);
const DateTime kMissed = DateTime::Of(2026, 12, 20);

DailyChallengeController& Days() {
    return *DailyChallengeController::instance;
}

// Marks the first days of December 2026 as solved, each with the same number of butterflies: 9
// days with 5 make 45.
void SolveFirst(int count, int butterflies) {
    for (int i = 1; i <= count; ++i) {
        DailyChallengeDayData day(DateTime::Of(2026, 12, i));
        day.SetItemCollected(butterflies);
        day.SetCompleted();
        Days().SetDayData(day);
    }
}

struct CalendarStage : TestStage {
    CalendarStage() {
        CUtils::SetIsShowGuideLevelOne(true);
        DonotDestroyOnLoad::Create();
        Scenes::Load(Const::INDEX_SCENE_HOME);
        Step(1);
    }
    DailyChallengeDialog& Open(DateTime day = kToday) {
        // Set before the dialog is shown, as that is the day it opens at.
        DailyChallengeController::IndexDayClick = day;
        DialogController::instance->ShowDialog(DialogType::DailyChallenge,
                                               DialogShow::REPLACE_CURRENT);
        Step(1);
        return *DialogController::instance->Current<DailyChallengeDialog>();
    }
    // Reports a video watched to its end, in the order opened, rewarded, closed.
    void WatchVideo() {
        AdsController::RewardedVideoAdsOpened();
        AdsController::RewardedVideoAdsRewardedUser();
        AdsController::RewardedVideoAdsClosed();
    }
};

}   // namespace

TEST(Calendar, LeadsThroughAllMonthsSinceTheFirstPuzzle) {
    CalendarStage stage;
    DailyChallengeDialog& calendar = stage.Open();
    EXPECT_FALSE(calendar.nextButton->ActiveSelf());
    int months = 0;
    for (; calendar.previousButton->ActiveSelf(); ++months)   // Hastier than the pages turn.
        calendar.previousButton->Press();
    // From December 2026 back to January 2025: 11 months and a year of 12.
    EXPECT_EQ(months, 23);
    EXPECT_EQ(DailyChallengeController::IndexDayClick, DateTime::Of(2025, 1, 1));
    stage.Step(1);
    // No frame ran between the presses, so several pages were turned at once; just one may remain.
    EXPECT_EQ(calendar.calendarHolder->ChildCount(), 1);
    calendar.Close();
    // Leafing moves the chosen day, and closing sets it back to today.
    EXPECT_EQ(DailyChallengeController::IndexDayClick, kToday);
}

TEST(Calendar, FollowsTheDateWhileItIsOpen) {
    struct Case {
        DateTime before, chosen, after;
        DateTime then;   // Chosen.
        const char* title;
        bool leadsOn = false;   // To a later month.
    };
    const DateTime last = DateTime::Of(2026, 12, 31), first = last.AddDays(1);
    // A chosen day that was today moves along with the date, while any other stays chosen, and its
    // month stays open. In the fourth case that leaves December showing in January, so a next
    // month can be reached. In the last the date goes back, and the calendar with it.
    for (const Case& c :
         {Case{kToday, kToday, kToday.AddDays(1), kToday.AddDays(1), "DECEMBER 2026"},
          Case{kToday, kMissed, kToday.AddDays(1), kMissed, "DECEMBER 2026"},
          Case{last, last, first, first, "JANUARY 2027"},
          Case{last, kMissed, first, kMissed, "DECEMBER 2026", true},
          Case{first, first, last, last, "DECEMBER 2026"}}) {   // Westwards.
        SCOPED_TRACE(c.then.Text("yyyy-MM-dd"));
        CalendarStage stage;
        // The date has to be in force before the calendar opens, so that the later SetNow is a
        // change it witnesses.
        Clock::SetNow(c.before.AddHours(12));
        stage.Step(2);
        DailyChallengeDialog& calendar = stage.Open(c.chosen);
        Clock::SetNow(c.after.AddHours(1));
        stage.Step(2);
        EXPECT_EQ(DailyChallengeController::IndexDayClick, c.then);
        EXPECT_EQ(calendar.panel->ribbon->label->ShownText(), c.title);
        EXPECT_EQ(calendar.nextButton->ActiveSelf(), c.leadsOn);
        EXPECT_EQ(calendar.calendarHolder->ChildCount(), 1);
        calendar.playButton->Press();   // Today's puzzle asks for no video.
        stage.Step(2);
        // A missed day asks for a video first, so pressing play leaves the home scene in place.
        EXPECT_EQ(Scenes::Current(),
                  c.then == kMissed ? Const::INDEX_SCENE_HOME : Const::INDEX_SCENE_DAILY);
    }
}

TEST(Calendar, AVideoOpensTheDayThatItWasFor) {
    enum Meanwhile { Waited, ChoseAnother, Closed };
    for (Meanwhile meanwhile : {Waited, ChoseAnother, Closed}) {
        SCOPED_TRACE(meanwhile);
        CalendarStage stage;
        DailyChallengeDialog& calendar = stage.Open(kMissed);
        calendar.playButton->Press();
        // Pressing play only asks for the video; the day opens with the reward.
        EXPECT_FALSE(Days().GetDayData(kMissed).ia);
        // The choice changes while the video runs, yet the day it was asked for is the one opened
        // and chosen afterwards.
        if (meanwhile == ChoseAnother) DailyChallengeController::IndexDayClick = kToday;
        stage.WatchVideo();
        EXPECT_TRUE(Days().GetDayData(kMissed).ia);
        if (meanwhile == Closed) calendar.Close();
        stage.Step(3);
        // Closing the calendar after the reward keeps the day open, but doesn't start its puzzle.
        EXPECT_EQ(Scenes::Current(),
                  meanwhile == Closed ? Const::INDEX_SCENE_HOME : Const::INDEX_SCENE_DAILY);
        EXPECT_EQ(DailyChallengeController::IndexDayClick, meanwhile == Closed ? kToday : kMissed);
    }
}

TEST(Calendar, PaysGiftsInTheirOrderWhicheverIsTouched) {
    CalendarStage stage;
    SolveFirst(9, 5);   // 45 butterflies: two gifts.
    DailyChallengeDialog& calendar = stage.Open();
    // Touching the third gift pays the first. The second touch comes while that is under way and
    // pays nothing, although the butterflies suffice for two.
    calendar.OnGiftClick(3);
    calendar.OnGiftClick(1);
    EXPECT_EQ(Days().GetMonthData(2026, 12).sc, 1);
    stage.Step(3);
    EXPECT_EQ(CurrencyController::GetBalance(), 300);
    const int hints = Prefs::numHint;
    // This pays the second gift, 100 coins and a hint; the repeated touch adds nothing.
    calendar.OnGiftClick(1);
    calendar.OnGiftClick(1);
    calendar.Close();   // Its coins still fly.
    stage.Step(3);
    EXPECT_EQ(Days().GetMonthData(2026, 12).sc, 2);
    EXPECT_EQ(CurrencyController::GetBalance(), 400);
    EXPECT_EQ(Prefs::numHint, hints + 1);
}

TEST(Calendar, AClaimedGiftSurvivesAKill) {
    // Right after the claim, shortly after it, and when it has long been settled.
    for (float moment : {0.0f, 0.3f, 3.0f}) {
        SCOPED_TRACE(moment);
        // Outlives both games, so that the second one finds what the first had stored.
        TestDevice device;
        int before = 0;
        {
            TestGame game(device.Data());
            SolveFirst(4, 5);
            before = CurrencyController::GetBalance();
            Days().ClaimGift(2026, 12);
            game.Step(moment);
            // Within the block, so the kill comes before the first game ends in the regular way.
            device.Kill();
        }
        TestGame game(device.Data());
        game.Step(1);
        EXPECT_EQ(Days().GetMonthData(2026, 12).sc, 1);
        // Exactly one gift's worth: the coins are neither lost nor paid again at the next start.
        EXPECT_EQ(CurrencyController::GetBalance(), before + 100);
    }
}

TEST(DailyWin, PaysForTheButterfliesHoweverItCloses) {
    enum End { Claimed, Doubled, Closed, Gone };
    for (End end : {Claimed, Doubled, Closed, Gone}) {
        SCOPED_TRACE(end);
        CalendarStage stage;
        EXPECT_FALSE(DailyChallengeController::OwesForButterflies());
        Prefs::butterflyProcess = 5;
        SolveFirst(22, 5);
        EXPECT_TRUE(DailyChallengeController::OwesForButterflies());
        DialogController::instance->ShowDialog(DialogType::WinDaily, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        // The debt is settled once the dialog is up, before any button is pressed, so even leaving
        // the scene loses nothing.
        EXPECT_FALSE(DailyChallengeController::OwesForButterflies());
        auto& dialog = *DialogController::instance->Current<WinDailyChallenger>();
        if (end == Claimed) dialog.claimButton->Press();
        // A second press must not pay again.
        if (end == Claimed) dialog.claimButton->Press();
        if (end == Doubled) dialog.claimX2Button->Press();
        if (end == Doubled) stage.WatchVideo();
        if (end == Closed) dialog.Close();
        if (end == Gone) Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL);
        stage.Step(4);
        // The video adds the same 10 coins once more; the other three endings come to the same
        // sum.
        EXPECT_EQ(CurrencyController::GetBalance(), end == Doubled ? 220 : 210);
        EXPECT_FALSE(DialogController::instance->IsDialogShowing());
        // The five butterflies are counted once, whichever way the dialog ends.
        EXPECT_EQ(Prefs::TotalGiftDailyPuzzle, 5);
        EXPECT_EQ(Prefs::CountDailyStreak, 0);
    }
}
