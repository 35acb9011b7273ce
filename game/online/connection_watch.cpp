/*
 * Has the shared database looked for again when the game resumes, when a network appears, and
 * every ten seconds while a LooksForServer runs.
 */
#include "game/online/connection_watch.h"

#include <utility>

#include "engine/core/scene_class.h"
#include "game/online/realtime_db_controller.h"
#include "platform/services.h"

SCENE_CLASS(ConnectionWatch, Component)
SCENE_CLASS(LooksForServer, Behaviour)

namespace {

constexpr float kLooksAgain = 10;   // Seconds.

}   // namespace

void ConnectionWatch::OnStart() {
    CallEvery("Network", 1, 1, [this] {
        // The exchange gives the answer of a second ago, so only the change from no network to
        // network asks.
        const bool hadNetwork = std::exchange(hasNetwork_, platform::services.network->Reachable());
        if (hasNetwork_ && !hadNetwork) RealtimeDBController::LookAgain();
    });
}

void ConnectionWatch::OnResume() {
    RealtimeDBController::LookAgain();
}

Routine LooksForServer::Look() {
    for (;;) {
        RealtimeDBController::LookAgain();
        co_await Seconds(kLooksAgain);
    }
}
