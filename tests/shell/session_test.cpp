/*
 * Checks what the game does as time passes or goes wrong: a new date, a clock set back, a return
 * after a pause, an unreadable stored time, a failed save and an answer from a time server. The
 * tests set the clock or the stored value first, then call the dialog controller or let the stage
 * run, and read the result from preferences, dialogs and scenes. Clock and preferences are shared
 * by all these parts, so the order of setting, calling and reading matters.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/analytics/analytics_remote.h"
#include "game/events/achievement_controller.h"
#include "game/monetization/sales/sales.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/shell/something_wrong_dialog.h"
#include "game/state/config_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_quests.h"
#include "game/trivia/mini_game_event.h"
#include "game/ui/notify_controller.h"
#include "game/vip/vip_puzzle_controller.h"
#include "tests/net/loopback_server.h"
#include "tests/test_stage.h"

namespace {

// A stage with the lasting game objects created and one frame run. The arrow reaches the dialog
// controller and the dot the stage itself, so stage->CheckForNewDay() and stage.Step() go to
// different objects. The default time, 10:00 on 22 December 2026, is the one the cases below count
// from.
struct SessionStage : TestStage {
    explicit SessionStage(DateTime now = DateTime::Of(2026, 12, 22, 10)) : TestStage(now) {
        DonotDestroyOnLoad::Create();
        Frames(1);
    }
    DialogControllerNew* operator->() const { return DialogControllerNew::instance.Get(); }
};

}   // namespace

TEST(Day, BeginsOncePerDate) {
    struct Case {
        const char* last;   // Stored day; today is 22 December 2026.
        // Whether the check starts a new day, and whether at least one whole day was missed.
        // Yesterday's date begins a day but keeps the streak; the day before yesterday's also ends
        // it. A date that is unreadable or still to come begins nothing.
        bool begins;
        bool twoDays;
    };
    for (const Case& c : {
             Case{"t", true, true},   // A new install.
             {"2026|12|22", false, false},
             {"2026|12|21", true, false},
             {"2026|12|20", true, true},
             {"2026|12|15", true, true},
             {"2025|12|31", true, true},
             {"2026|12|23", false, false},   // The clock was set back.
             {"2027|12|22", false, false},
             {"rubbish", false, false},
             {"2026|13|45", false, false},
         }) {
        SCOPED_TRACE(c.last);
        SessionStage stage;
        CUtils::SetDateTime(c.last);
        Prefs::numLevelInDayAchivement = 7;
        Prefs::CountDailyStreak = 4;
        CUtils::SetIsPlayedDailyChalleger(true);
        for (int i = 0; i < 2; ++i) {   // The second check of a day changes nothing more.
            stage->CheckComeBackReady();
            // On a new day the first check must clear the 7 to 0. It is then set to 3, and the
            // second check must leave that 3 alone. When no day begins, the 7 stays both times.
            EXPECT_EQ(Prefs::numLevelInDayAchivement.Get(), c.begins ? i * 3 : 7);
            if (c.begins) Prefs::numLevelInDayAchivement = 3;
        }
        EXPECT_EQ(stage->IsShowOneLetterWhenTwoDay, c.twoDays);
        EXPECT_EQ(Prefs::CountDailyStreak.Get(), c.twoDays ? 0 : 4);
        EXPECT_EQ(Prefs::IsClaimComeBack, !c.twoDays);
    }
}

TEST(Day, AWrongDateOnlyCostsToday) {
    // One date is incomplete, the other years ahead. The first check refuses both but has to put
    // today's date in their place: 2031 would otherwise still lie ahead on the next day, and no
    // day would begin until then.
    for (const char* stored : {"2026|12", "2031|1|1"}) {
        SCOPED_TRACE(stored);
        SessionStage stage;
        CUtils::SetDateTime(stored);
        EXPECT_FALSE(stage->CheckForNewDay(1));
        Clock::SetNow(DateTime::Of(2026, 12, 23, 0, 1));
        EXPECT_TRUE(stage->CheckForNewDay(1));
    }
}

TEST(Day, EndsAtMidnightWithTheGameOpen) {
    SessionStage stage(DateTime::Of(2026, 12, 22, 23, 59, 58));
    stage->CheckComeBackReady();
    // Stands for spins used up. A second check on the same date must not refill them; the one
    // after midnight must. The three seconds lead from 23:59:58 to 0:00:01.
    Prefs::NumLuckySpin = 0;
    stage->CheckComeBackReady();
    EXPECT_EQ(Prefs::NumLuckySpin.Get(), 0);
    stage.Step(3);
    stage->CheckComeBackReady();
    EXPECT_EQ(Prefs::NumLuckySpin.Get(), Analytics::RewardSpinDailyFree);
}

// It was a year ahead when these began.
TEST(Day, AClockThatWasWrongHoldsNothingForLonger) {
    using enum DialogType;
    struct Case {
        const char* what;
        // Plain function pointers, so the lambdas in the table can't capture anything. They start
        // something that is limited in time and tell whether it still holds; hours is how long it
        // may.
        void (*begins)();
        bool (*lasts)();
        double hours;
    };
    // The pack puzzle's 14 hours are those from 10:00 to midnight, as it comes back with the date
    // and not after a fixed time.
    for (const Case& c : {
             Case{"a sale", [] { Sales::StartSale(SaleDoubleGold); },
                  [] { return Sales::CheckTimeShowSale(SaleDoubleGold); }, 24},
             Case{"the next coins' sale", [] { Sales::StartSale(SaleDoubleGold); },
                  [] { return !Sales::IsSaleReady(SaleDoubleGold); }, 48},
             Case{"the next one without ads", [] { Sales::StartSale(SaleRemoveAds); },
                  [] { return !Sales::IsSaleReady(SaleRemoveAds); }, 48},
             Case{"the trivia event", MiniGameEvent::StartMinigameEvent,
                  MiniGameEvent::HasEventMiniGame, 48},
             Case{"free bees", [] { Prefs::TimeLimitedFirefly.Begin(); },
                  [] { return AchievementController::SecondsOfFreeBees() > 0; }, 1},
             Case{"the last free pack puzzle", VipPuzzleController::CheckForNewDayByStartOrPause,
                  [] { return !VipPuzzleController::CheckForNewDayVip(); }, 14},
             Case{"the pause after a video", [] { CUtils::SetActionTime("video"); },
                  [] { return !CUtils::IsActionAvailable("video", 3600, true); }, 1},
         }) {
        SCOPED_TRACE(c.what);
        SessionStage stage;
        ConfigController::instance.isNewUser = false;
        Prefs::IsShowIntrolVipPuzzle = true;
        const DateTime now = Clock::Now();
        // The start is noted a year ahead, then the clock is put right. The limit must run from
        // the corrected time: a sale of 24 hours still holds after 23.9 and is over at 24, where
        // an unchanged start would keep it going for another year.
        Clock::SetNow(now.AddDays(365));
        c.begins();
        Clock::SetNow(now);
        EXPECT_TRUE(c.lasts());
        Clock::SetNow(now.AddHours(c.hours - 0.1));
        EXPECT_TRUE(c.lasts());
        Clock::SetNow(now.AddHours(c.hours));
        EXPECT_FALSE(c.lasts());
    }
}

TEST(Session, BeginsAnewAfterHalfAnHourAway) {
    struct Case {
        double minutes;
        DialogType open;   // SettingDialog stands for none.
        bool anew;
    };
    // The limit is inclusive: 29.9 minutes go on with the session, 30 begin a new one. An open
    // rating dialog holds the session even after 45 minutes, an open quit dialog doesn't.
    for (const Case& c : {Case{29.9, DialogType::SettingDialog, false},
                          {30, DialogType::SettingDialog, true},
                          {60 * 24 * 7, DialogType::SettingDialog, true},
                          {45, DialogType::Rate, false},
                          {45, DialogType::QuitGame, true}}) {
        SCOPED_TRACE(c.minutes);
        SessionStage stage;
        Scenes::Load(1);
        stage.Frames(2);
        if (c.open != DialogType::SettingDialog) {
            DialogController::instance->ShowDialog(c.open, DialogShow::STACK);
            stage.Step(1);
        }
        int before = CUtils::GetSesionCountMain();
        stage.TheWorld().Pause();
        // The time away must pass between pausing and resuming, and is given in seconds: 30
        // minutes are 1800.
        Clock::Away(c.minutes * 60);
        stage.TheWorld().Resume();
        // The flag counts as 0 or 1, so a new session must be counted exactly once. It also loads
        // a scene anew.
        EXPECT_EQ(CUtils::GetSesionCountMain() - before, c.anew);
        EXPECT_EQ(Scenes::Loading(), c.anew);
    }
}

TEST(Session, OffersTheWayHomeWhenATimeCannotBeRead) {
    SessionStage stage;
    CPlayerPrefs::SetString("TimeNextDailyQuest", "rubbish");
    // Reading the damaged text gives an empty date instead of failing, and it is this read that
    // brings up the dialog on a later frame.
    EXPECT_EQ(Prefs::TimeNextDailyQuest.Get(), DateTime{});
    stage.Step(1);
    auto* dialog = DialogController::instance->Current<SomethingWrongDialog>();
    ASSERT_TRUE(dialog);
    dialog->Close();
    EXPECT_TRUE(Scenes::Loading());
}

TEST(Session, SaysThatNothingCanBeSavedAlsoBeforeTheFirstFrame) {
    // A plain stage, because SessionStage already runs a frame and the failed save has to be
    // reported before the first one. The notice must then also appear in the scene loaded after
    // it.
    TestStage stage;
    DonotDestroyOnLoad::Create();
    CPlayerPrefs::onUnsaved(false);
    Scenes::Load(1);
    stage.Step(1);
    EXPECT_TRUE(NotifyController::IsShowing());
    stage.Step(60);
    EXPECT_FALSE(NotifyController::IsShowing());
    // Only another start helps: a phone's run may last for days.
    CPlayerPrefs::onUnsaved(true);
    // The notice is looked for after 1, 62 and 123 seconds. In the other case above it was gone a
    // minute later.
    for (int minute = 0; minute < 3; ++minute) {
        stage.Step(1);
        EXPECT_TRUE(NotifyController::IsShowing());
        stage.Step(60);
    }
}

TEST(Session, CorrectsTheDevicesClock) {
    std::string body;
    // The handler holds a reference to body, so each measurement can change the answer of the same
    // running server.
    LoopbackServer server(
        [&](const std::string&) { return LoopbackServer::Answer("200 OK", body); });
    SessionStage stage;
    Files::Write("settings.json", R"({"timeServer": ")" + server.Url("") + "\"}");
    // Gives the hours by which the corrected local time differs from the device's clock. The
    // answer comes over a real connection, so the stage gets a moment to take it in. For 6:00 UTC
    // the local time is 7:00, and the device shows 10:00, hence -3.
    auto measure = [&](std::string answer) {
        body = std::move(answer);
        stage->GetInternetTimeLocal();
        stage.Step(0.1f);
        return stage->ExactDateTimeLocal().SecondsSince(Clock::Now()) / 3600;
    };
    // The device says 10:00, an hour ahead of UTC.
    EXPECT_NEAR(measure(R"({"year":2026,"month":12,"day":22,"hour":6,"minute":0,"seconds":0})"), -3,
                0.01);
    for (const char* damaged : {"", "{", "[]", R"({"year":2026,"month":13,"day":1})"}) {
        EXPECT_NEAR(measure(damaged), -3, 0.01) << damaged;   // The last good one holds.
    }
}
