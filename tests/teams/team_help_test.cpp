/*
 * Checks how help for hints is recorded and reported. One test keeps the disk from taking anything
 * and expects the help to stay unknown to others until it has been saved; the other starts the
 * reporting twice and expects one event for one full request.
 */
#include "game/teams/team_help.h"

#include <sys/resource.h>

#include <csignal>

#include "game/analytics/analytics.h"
#include "game/state/currency_controller.h"
#include "tests/teams/team_game.h"

using TeamHints = TeamGame;

// A kill may come between the two: then nobody would pay it.
TEST_F(TeamHints, AreNotedBeforeOthersKnowOfTheHelp) {
    bob.teams.RequestHint([](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(10);
    const auto helpers = [this] { return Log().back().requestHint.userSupport; };

    // A write past the size limit raises this signal, which would end the process; ignored, the
    // write merely fails.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit room{}, none{};
    getrlimit(RLIMIT_FSIZE, &room);
    // The hard limit stays as it was, since an ordinary process that lowers it can't raise it
    // again.
    none.rlim_max = room.rlim_max;
    setrlimit(RLIMIT_FSIZE, &none);   // Nothing can be noted.
    TeamHelp::Help(Log().back().id, {}, [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(20);
    EXPECT_TRUE(helpers().empty());
    setrlimit(RLIMIT_FSIZE, &room);
    CPlayerPrefs::SetInt("bee", 1);   // The next change takes along what is missing.
    CPlayerPrefs::SaveAndWait();
    stage.Frames(20);
    EXPECT_EQ(helpers(), std::vector<std::string>{"1"});
    CurrencyController::SettleAll();
    EXPECT_EQ(CurrencyController::GetBalance(), 202);
}

TEST_F(TeamHints, ReportAFullRequestOnce) {
    Analytics::Init();
    stage.Frames(2);
    BeHelped();
    for (int start = 0; start < 2; ++start) {
        TeamHelp::Begin();
        stage.Step(2);
    }
    EXPECT_TRUE(RealtimeDBController::isShowHintRequestNoti);
    const std::string events = Files::Read("events.log").value_or("");
    const size_t first = events.find("hint_fullfilled");
    EXPECT_NE(first, std::string::npos);
    // Searching from first + 1 finds a second event, if there is one.
    EXPECT_EQ(events.find("hint_fullfilled", first + 1), std::string::npos);
}
