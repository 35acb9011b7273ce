/*
 * Checks what the game knows about its player: the id, sessions, time played, days of activity,
 * country and segment. Where the running game matters, a TestGame works on the data of a
 * TestDevice, and a second one on the same data shows what outlasts a restart. The other tests set
 * the stored values by hand on a TestStage and call one function directly.
 */
#include <gtest/gtest.h>

#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/user_detect_controller.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_reports.h"
#include "tests/analytics/fake_phone.h"
#include "tests/net/loopback_server.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

TEST(Player, HasOneIdFromTheFirstQuestionOn) {
    TestDevice device;
    std::string id;
    {
        // The first game has to end before the second begins, so that the second finds only what
        // was stored.
        TestGame game(device.Data());
        id = GameAnalyticsController::GetAfUserId();
        EXPECT_EQ(CUtils::GetSesionCountMain(), 1);
        EXPECT_EQ(CUtils::GetDateInstallApp().Hour(), 9);
        // The device's zone is an hour ahead, so mixing up the two dates would show.
        EXPECT_EQ(CUtils::GetDateInstallAppLocal().Hour(), 10);
        EXPECT_EQ(CurrencyController::GetBalance(), 200);
        CurrencyController::SetBalance(7);
        game.Step(61);
    }
    // Unix seconds, then four digits.
    EXPECT_EQ(id.size(), 14u);
    // 09:00 UTC on 22 December 2026 is 1797930000. Eight digits are compared, which leaves the
    // game 100 seconds to ask for its id.
    EXPECT_TRUE(id.starts_with("17979300")) << id;
    TestGame game(device.Data());
    EXPECT_EQ(GameAnalyticsController::GetAfUserId(), id);
    EXPECT_EQ(CUtils::GetSesionCountMain(), 2);
    // What was left, not the 200 of a new player once more.
    EXPECT_EQ(CurrencyController::GetBalance(), 7);
}

TEST(Player, TimePlayedLeavesTheBackgroundOut) {
    TestDevice device;
    TestGame game(device.Data());
    // Two rounds of 20 seconds, each followed by an hour away, which must not count.
    for (int i = 0; i < 2; ++i) {
        game.Step(20);
        game.Run().Pause();
        Clock::Away(3600);
        game.Run().Resume();
    }
    Clock::SetNow(Clock::Now().AddDays(100));   // A wrong clock is set right.
    game.Step(10.1f);
    game.Run().Pause();
    // 20 + 20 + 10.1 seconds; neither the two hours nor the hundred days are in it.
    EXPECT_NEAR(CUtils::GetTotalSessionTime(), 50, 1);
}

TEST(Player, DaysOfActivityAreTheLastThirty) {
    struct Case {
        const char* stored;
        int todaysStatus;
    };
    // Today is 22 December 2026. Days that can't be read, are older than the thirty or lie in the
    // future are dropped, and today begins with status 1. Only a stored entry for today itself
    // keeps its status, here 3.
    for (const Case& c : {Case{"", 1},
                          {R"({"statusDays":[]})", 1},
                          {R"({"statusDays":[{"dayActive":"rubbish"}]})", 1},
                          {R"({"statusDays":[{"dayActive":"11/07/2026","status":1}]})", 1},
                          {R"({"statusDays":[{"dayActive":"12/22/2027","status":3}]})", 1},
                          {R"({"statusDays":[{"dayActive":"12/22/2026","status":3}]})", 3}}) {
        SCOPED_TRACE(c.stored);
        TestStage stage;
        CPlayerPrefs::SetString("HistoryUser", c.stored);
        UserDetectController::CheckHistoryUser();
        const auto days = CUtils::GetHistoryUser().statusDays;
        EXPECT_EQ(days.back().dayActive, "12/22/2026");
        EXPECT_EQ(days.back().status, c.todaysStatus);
        if (c.todaysStatus == 1) {
            EXPECT_EQ(days.size(), 30u);
            // Eight days of November, from the 23rd, and 22 of December make thirty with today.
            EXPECT_EQ(days.front().dayActive, "11/23/2026");
        }
    }
}

TEST(Player, ExitsWithoutResponseCountOnce) {
    TestStage stage;
    FakePhone phone;
    constexpr int kDidNotRespond = 6;
    const DateTime now = Clock::UtcNow();
    // Of the three only yesterday's counts: the first is too long ago, and the last ended for
    // another reason.
    phone.exits = {{kDidNotRespond, now.AddDays(-40)},
                   {kDidNotRespond, now.AddDays(-1)},
                   {1, now.AddDays(-2)}};
    // The system reports the same exits at each start, so the second must not add them again.
    for (int start = 0; start < 2; ++start) {
        UserDetectController::CheckHistoryUser();
        EXPECT_EQ(Prefs::AnrCountUser.Get(), 1);
    }
    const auto days = CUtils::GetHistoryUser().statusDays;
    // Today is the last of thirty, at 29, so yesterday is at 28.
    EXPECT_EQ(days[28].status, 1);
    EXPECT_EQ(days[28].lastTimeAnr, now.AddDays(-1).UnixSeconds() * 1000);
}

TEST(Player, CountryIsAskedForUntilItIsKnown) {
    std::string country;
    LoopbackServer server([&](const std::string&) {
        // The JSON is left open on purpose: `country` brings the value and the closing brace, so
        // it can also leave them out.
        return LoopbackServer::Answer("200 OK", R"({"status":"success","countryCode":)" + country);
    });
    TestStage stage;
    FakePhone phone;
    phone.region = "CH";
    UserDetectController::GetCountry();   // No server is set: the phone's own.
    EXPECT_EQ(CUtils::GetCountry(), "CH");
    // Forgotten again, or the server would not be asked.
    CUtils::SetCountry("");
    Files::Write("settings.json", R"({"countryServer": ")" + server.Url("") + "\"}");
    // In turn: cut off, empty, with characters of a path, in small letters, a number, and three
    // letters. None may be stored, and each leaves the question open for the next round.
    for (const char* wrong : {"", "\"\"}", "\"../x\"}", "\"de\"}", "7}", "\"DEU\"}"}) {
        country = wrong;
        UserDetectController::GetCountry();
        stage.Step(0.1f);
        EXPECT_EQ(CUtils::GetCountry(), "") << wrong;
    }
    // The first is taken. The second would be "DE", but nobody asks any more.
    for (const char* answer : {"\"FR\"}", "\"DE\"}"}) {
        country = answer;
        UserDetectController::GetCountry();
        stage.Step(0.1f);
        EXPECT_EQ(CUtils::GetCountry(), "FR");
    }
    // Six wrong answers and "FR".
    EXPECT_EQ(server.Requests(), 7);
}

TEST(Player, BelongsToASegmentByTheAdsSeen) {
    using User = UserDetectController;
    using Name = User::SegmentName;
    struct Case {
        int level, ads;
        const char* stored;
        Name name, nameNow;
    };
    // `false` may keep the stored name where `true` judges anew: at level 45 with 8 ads a stored
    // default stays, though it would be low now. At level 51 both agree, on low with 16 ads and on
    // default with 17. 100 ads or level 200 make a player loyal, and a stored loyal stays so with
    // 99.
    for (const Case& c : {Case{40, 0, "SM_LOW", Name::SM_DEFAULT, Name::SM_DEFAULT},
                          {45, 8, "SM_DEFAULT", Name::SM_DEFAULT, Name::SM_LOW},
                          {45, 14, "SM_LOW", Name::SM_LOW, Name::SM_DEFAULT},
                          {51, 16, "SM_DEFAULT", Name::SM_LOW, Name::SM_LOW},
                          {51, 17, "SM_LOW", Name::SM_DEFAULT, Name::SM_DEFAULT},
                          {199, 99, "SM_DEFAULT", Name::SM_DEFAULT, Name::SM_DEFAULT},
                          {199, 99, "SM_LOYAL", Name::SM_LOYAL, Name::SM_LOYAL},
                          {199, 100, "SM_DEFAULT", Name::SM_LOYAL, Name::SM_LOYAL},
                          {200, 0, "SM_DEFAULT", Name::SM_LOYAL, Name::SM_LOYAL}}) {
        SCOPED_TRACE(Join(c.level, ' ', c.ads, ' ', c.stored));
        TestStage stage;
        ConfigController::SetLevelMaxReached(c.level - 1);
        User::TotalInterView = c.ads / 2;
        // The rest of the half: 17 ads are 8 and 9, so that the sum is right for odd numbers too.
        User::TotalViewReward = c.ads - c.ads / 2;
        User::SegmentNameUser = c.stored;
        EXPECT_EQ(User::GetSegmentName(false), c.name);
        EXPECT_EQ(User::GetSegmentName(true), c.nameNow);
    }
}
