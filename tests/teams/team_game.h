/*
 * Puts two players into one team for tests: the game's own, reached through Me(), and Bob, a guest
 * who founds the team. Both work on one LocalWorld held in memory. Requests are answered through
 * callbacks while the stage runs its frames, so a test asks, lets some frames pass, and looks at
 * the outcome afterwards.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/program.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/world/local_world.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_online.h"
#include "game/teams/team_client.h"
#include "platform/services.h"
#include "tests/online/guest.h"
#include "tests/test_stage.h"

struct TeamGuest : Guest {
    template <class World>
    TeamGuest(World& world, const std::string& id) : Guest(world, id, id + "'s"), teams(client) {
        client.SynDataUSerModel();
    }
    TeamClient teams;
};

// The game's own player, and Bob with a game of his own. He leads a team, which both belong to.
class TeamGame : public testing::Test {
protected:
    TeamGame() {
        CPlayerPrefs::Open();
        ConfigController::SetLevelMaxReached(60);
        CUtils::SetAfUserId("1");
        Prefs::UserName = "Ann";
        Prefs::IsShowProfileSettingOnFirstTeamDaily = true;
        platform::services.db = db.get();
        RealtimeDBController::InitRealtimeDB();
        stage.Frames(10);
        bob.teams.CreateTeam({.name = "Owls"}, [](const auto&) {});
        stage.Frames(10);
        Me().JoinTeam(TeamId(), [](const auto&) {});
        stage.Frames(20);
        EXPECT_TRUE(Me().HasTeam());
    }
    ~TeamGame() override {
        Program::onEnd();
        // The fixture's db dies right after this body, so the game is ended first and the global
        // pointer turned away from it.
        platform::services.db = &platform::LocalDb();
    }

    static TeamClient& Me() { return TeamClient::Own(); }
    const std::string& TeamId() const { return bob.client.user.teamId; }
    TeamClient::Log Log() {
        std::optional<TeamClient::Log> log;
        bob.teams.GetTeamLogWork([&log](const auto& found) { log = found; });
        stage.Frames(5);
        return log.value_or(TeamClient::Log());
    }

    // The player asks for a hint, and gets all the help that it takes.
    void BeHelped() {
        Me().RequestHint([](bool ok) { EXPECT_TRUE(ok); });
        stage.Frames(10);
        // Kept by its id, because back() names another entry as soon as the log grows.
        const std::string request = Log().back().id;
        for (const char* id : {"11", "12", "13"}) {
            TeamGuest helper{*world, id};
            stage.Frames(3);
            helper.teams.JoinTeam(TeamId(), [](const auto&) {});
            stage.Frames(20);
            helper.teams.HelpHint(request, [](const auto& entry) { EXPECT_TRUE(entry); });
            stage.Frames(5);
        }
    }

    // Members are built in this order and destroyed in reverse: the stage clears the player's
    // files before anything uses them, and bob and db go before the world they came from.
    const NoPrompts quiet;
    TestStage stage;
    std::shared_ptr<LocalWorld> world = LocalWorld::Open(":memory:");
    std::unique_ptr<platform::HostedDb> db = world->Connect({"release", "own"});
    TeamGuest bob{*world, "2"};
};
