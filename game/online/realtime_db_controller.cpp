#include "game/online/realtime_db_controller.h"

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/program.h"
#include "game/analytics/device_crash_config.h"
#include "game/locale/language_control.h"
#include "game/online/own_player.h"
#include "game/online/world/local_world.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"REALTIME_DB"};

constexpr const char* kLanguages[] = {"en", "fr", "de"};

// Of this run.
struct Connection {
    std::string root;
    std::shared_ptr<LocalWorld> world;   // None when the database is another service's.
    std::unique_ptr<platform::HostedDb> db;
    bool hasNeighbours = false;
};
Connection connection;
OwnPlayer ownPlayer;
std::unique_ptr<PlayerClient> player;

void Connect() {
    connection.root = ConfigController::instance.finalTestMode ? "debug" : "release";
    if (platform::services.db != &platform::LocalDb()) return;
    const auto& file = Program::Options().world;
    connection.world = LocalWorld::Open(file.empty() ? ":memory:" : file);
    connection.db = connection.world->Connect({connection.root, OwnPlayer::Token()});
    platform::services.db = connection.db.get();
}

// They speak the player's language, which a new player has yet to choose.
void InviteNeighbours() {
    if (!connection.world || connection.hasNeighbours || !CUtils::IsLanguageChosen()) return;
    connection.hasNeighbours = true;
    connection.world->Sow(connection.root,
                          kLanguages[static_cast<int>(LanguageControl::instance.Current())],
                          CUtils::GetCountry(), Clock::UtcNow());
}

void Disconnect() {
    player.reset();
    if (connection.db) platform::services.db = &platform::LocalDb();
    connection = {};
}

[[maybe_unused]] const int kEnding = Program::onEnd.Connect(Disconnect);
[[maybe_unused]] const int kLoading = Scenes::onLoaded.Connect([](int) { InviteNeighbours(); });

}   // namespace

void RealtimeDBController::InitRealtimeDB() {
    player.reset();
    if (!connection.db) Connect();
    PostLevelMaxProfileToDB();
    Player().SynDataUSerModel();
}

PlayerClient& RealtimeDBController::Player() {
    if (!player) player = std::make_unique<PlayerClient>(*platform::services.db, ownPlayer);
    return *player;
}

void RealtimeDBController::GetListDeviceCrash(std::function<void(const DeviceCrashConfig*)> done) {
    Player().Db().Get({"remote_device_crash"}, [done](const platform::DbAnswer<Json>& answer) {
        DeviceCrashConfig lists;
        if (!answer.Ok()) kLog.Info("the lists of devices can't be read: ", answer.message);
        done(answer.value.Read(lists) ? &lists : nullptr);
    });
}
