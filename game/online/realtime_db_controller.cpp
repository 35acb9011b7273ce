/*
 * Links the game to the shared world: it picks the database and the saved games, and owns them for
 * the run. InitRealtimeDB connects if need be, writes the player and their team, and lets an
 * unsaved purchase be saved. Requests about the player go through the one PlayerClient, which is
 * made when first asked for. When a write fails for want of a network, a repeating call waits for
 * it and then writes everything again. Disconnect undoes the links at the program's end.
 */
#include "game/online/realtime_db_controller.h"

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/program.h"
#include "game/analytics/device_crash_config.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/locale/language_control.h"
#include "game/online/own_player.h"
#include "game/online/profile/user_profile.h"
#include "game/online/saves/cloud_save.h"
#include "game/online/world/local_world.h"
#include "game/online/world/neighbours.h"
#include "game/online/world/remote_world.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/teams/team_client.h"
#include "game/teams/team_help.h"
#include "platform/services.h"
#include "platform/settings.h"

namespace {

constexpr Log kLog{"REALTIME_DB"};

constexpr float kLooksAgain = 2;   // Seconds, for the network.

// Of this run.
struct Connection {
    std::string root;
    std::shared_ptr<LocalWorld> world;   // None when all players meet on a server.
    std::unique_ptr<platform::HostedDb> db;
    std::unique_ptr<platform::SavedGames> saves;
    bool hasNeighbours = false;
};
// Owns what platform::services only points to, so it has to outlast those pointers.
Connection connection;
OwnPlayer ownPlayer;
// Bound to the database in use when it was made. It has to be reset whenever another one takes
// that place.
std::unique_ptr<PlayerClient> player;

void Connect() {
    connection.root = ConfigController::instance.finalTestMode ? "debug" : "release";
    if (platform::services.db != &platform::LocalDb()) return;
    const ProgramOptions& options = Program::Options();
    // A server named in the options counts only in a program that isn't for players.
    const std::string server =
        options.IsForPlayers() ? platform::OnlineServer() : platform::OnlineServer(options.server);
    if (!server.empty()) {
        const RemoteWorld world(server, connection.root, OwnPlayer::Token());
        connection.db = world.Connect();
        connection.saves = world.ConnectSaves();
    } else {
        // Without a server all players live in a world inside this process; one that the options
        // don't name is opened as ":memory:".
        connection.world = LocalWorld::Open(options.world.empty() ? ":memory:" : options.world);
        const SharedWorld::Asker asker{connection.root, OwnPlayer::Token()};
        connection.db = connection.world->Connect(asker);
        connection.saves = connection.world->ConnectSaves(asker);
    }
    platform::services.db = connection.db.get();
    platform::services.saves = connection.saves.get();
}

// They speak the player's language, which a new player has yet to choose.
void InviteNeighbours() {
    // Runs after each loaded scene, since the language may be chosen at any time, but sows once
    // per connection. On a server there is no local world to sow.
    if (!connection.world || connection.hasNeighbours || !CUtils::IsLanguageChosen()) return;
    connection.hasNeighbours = true;
    connection.world->Sow(
        connection.root,
        std::string(LanguageControl::GetCode(LanguageControl::instance.idLanguage)),
        CUtils::GetCountry(), Clock::UtcNow());
}

// Needed ahead of its body: WritePlayer starts the waiting, and the waiting calls WritePlayer.
void WriteWhenOnline();

// The player as they stand now, then their team.
void WritePlayer() {
    RealtimeDBController::PostLevelMaxProfileToDB();
    RealtimeDBController::Player().SynDataUSerModel([](bool ok) {
        // Only a failure without a network is tried again. One that comes while online doesn't
        // hold up the team below.
        if (!ok && !RealtimeDBController::IsOnline()) return WriteWhenOnline();
        TeamClient::Own().FindMyTeam([](const std::optional<TeamModel>& team) {
            if (!team) return;
            TeamHelp::Begin();
            TeamClient::Own().UpdateScoreTeam();
        });
    });
}

// Who starts or plays on without a network is known to the others once it is there.
void WriteWhenOnline() {
    constexpr std::string_view kWaiting = "WriteWhenOnline";
    Component& clock = Scenes::Persistent();
    // One wait is enough however many writes have failed, since it ends by writing the player as
    // they are then.
    if (clock.HasCall(kWaiting)) return;
    clock.CallEvery(kWaiting, kLooksAgain, kLooksAgain, [&clock, kWaiting] {
        if (!RealtimeDBController::IsOnline()) return;
        // Has to go before WritePlayer: if that fails again at once, the call still listed under
        // this name would keep a new wait from starting.
        clock.CancelCalls(kWaiting);
        WritePlayer();
        // The game may have gone further than its saved copy while there was no network.
        RealtimeDBController::CheckGameDataHasBeenInServer();
    });
}

void Disconnect() {
    // The client uses the database that is freed below, so it goes first.
    player.reset();
    // Only what Connect put in place is taken back, and before the connection is emptied, or the
    // services would point to freed objects.
    if (connection.db) {
        platform::services.db = &platform::LocalDb();
        platform::services.saves = &platform::LocalSavedGames();
    }
    connection = {};
}

// These three exist for their initialisers, which sign up the handlers before the game starts.
[[maybe_unused]] const int kEnding = Program::onEnd.Connect(Disconnect);
[[maybe_unused]] const int kDrawing =
    ConfigController::onABGroup.Connect(RealtimeDBController::SetABTestGroup);
[[maybe_unused]] const int kLoading = Scenes::onLoaded.Connect([](int) { InviteNeighbours(); });

}   // namespace

void RealtimeDBController::InitRealtimeDB() {
    // The next call of Player then binds to the database that Connect may put in place.
    player.reset();
    // A second start in the same run keeps the connection it has.
    if (!connection.db) Connect();
    WritePlayer();
    CloudSave::SavePurchase();
}

void RealtimeDBController::SynDataUSerModel() {
    Player().SynDataUSerModel([](bool ok) {
        if (!ok && !IsOnline()) WriteWhenOnline();
    });
}

bool RealtimeDBController::HasNeighbours() {
    return connection.hasNeighbours;
}
std::unique_ptr<platform::HostedDb> RealtimeDBController::ConnectAs(const std::string& neighbour) {
    // Needs a local world, so HasNeighbours has to be asked first: it is true only when there is
    // one. The caller owns the new connection, which acts as the neighbour.
    return connection.world->Connect({connection.root, NeighbourToken(neighbour)});
}

void RealtimeDBController::FetchTeamPending(std::function<void(const TeamRequestModel&)> done) {
    TeamClient::Own().FetchTeamPending(std::move(done));
}
void RealtimeDBController::FetchMyTeam(std::function<void(std::optional<TeamModel>)> done) {
    TeamClient::Own().FetchMyTeam(std::move(done));
}

// Made on the first call, with the database of that moment.
PlayerClient& RealtimeDBController::Player() {
    if (!player) player = std::make_unique<PlayerClient>(*platform::services.db, ownPlayer);
    return *player;
}

void RealtimeDBController::InitGroup() {
    auto group = static_cast<ABTestGroup>(CUtils::GetGroupABTest());
    // A stored A or B holds only while the installed version is eligible; otherwise NONE is stored
    // in its place for good.
    if (group == ABTestGroup::A || group == ABTestGroup::B) {
        if (!CUtils::IsEligibleForABTest(CUtils::GetVerInstallApp())) {
            group = ABTestGroup::NONE;
            CUtils::SetGroupABTest(static_cast<int>(group));
        }
    } else if (group != ABTestGroup::NONE) {
        // An unknown number, say 7, counts as NONE in this run. The stored one isn't touched, so
        // the next start reports it again.
        kLog.Error("InitGroup Error: unexpected group value ", static_cast<int>(group));
        group = ABTestGroup::NONE;
    }
    SetABTestGroup(group);
}

// Both a newly drawn group and a returning player's come through here. The flag tells a NONE that
// was decided from the one that stands before any decision.
void RealtimeDBController::SetABTestGroup(ABTestGroup group) {
    group_ = group;
    isGroupResolved_ = true;
}

void RealtimeDBController::PostLevelMaxProfileToDB() {
    // Goes out whole each time under the player's id, so a write that failed is made up for by the
    // next.
    const UserProfile profile = UserProfile::Of(GameAnalyticsController::GetAfUserId());
    Player().Db().Put({"and_users", profile.userId}, profile, [](const auto& answer) {
        if (!answer.Ok()) kLog.Warn("the profile can't be written: ", answer.message);
    });
}

void RealtimeDBController::PostUserSaveGame() {
    CloudSave::PostUserSaveGame();
}

void RealtimeDBController::CheckGameDataHasBeenInServer() {
    CloudSave::CheckGameDataHasBeenInServer();
}

void RealtimeDBController::CallPostLevelFunnelHint() {
    LevelFunnel::Post(LevelFunnel::FIRST_HINT);
}
void RealtimeDBController::CallPostLevelFunnelIAP() {
    LevelFunnel::Post(LevelFunnel::FIRST_IAP);
}

// The lists live only during the call of `done`, which has to copy what it wants to keep.
void RealtimeDBController::GetListDeviceCrash(std::function<void(const DeviceCrashConfig*)> done) {
    Player().Db().Get({"remote_device_crash"}, [done](const platform::DbAnswer<Json>& answer) {
        DeviceCrashConfig lists;
        if (!answer.Ok()) kLog.Info("the lists of devices can't be read: ", answer.message);
        done(answer.value.Read(lists) ? &lists : nullptr);
    });
}

void RealtimeDBController::GetPLayerLeaderboard(bool isLocal, int limit,
                                                std::function<void(const LeaderboardModel&)> done) {
    const std::string country = CUtils::GetCountry();
    // Answers before returning, with no players and no error: there is no list for an unknown
    // country.
    if (isLocal && country.empty()) return done({});
    const auto answered = [done](const platform::DbAnswer<std::vector<platform::DbChild>>& answer) {
        LeaderboardModel players;
        if (!answer.Ok()) {
            players.error = "Error load Leaderboard: " + answer.message;
            kLog.Warn(players.error);
        }
        // The database gives the highest scores in rising order. Of 10, 20 and 30 with a limit of
        // 2 come 20 and 30, and turned round the best is first.
        for (const platform::DbChild& child : std::views::reverse(answer.value)) {
            UserModel user;
            // An entry that can't be read is left out, so there may be fewer players than the
            // limit.
            if (child.value.Read(user)) players.data.push_back(std::move(user));
        }
        done(players);
    };
    Player().Db().List(
        isLocal ? platform::DbPath{"local_users", country} : platform::DbPath{"users"},
        {.orderBy = "score", .last = limit}, answered);
}
