/*
 * Asks every two seconds whether the network can be reached and signals only a change.
 */
#include "game/analytics/internet_connection_manager.h"

#include "engine/core/scene_class.h"
#include "engine/net/http.h"
#include "platform/services.h"

SCENE_CLASS(InternetConnectionManager, Component)

namespace {

constexpr float kPeriod = 2;   // Seconds.

}   // namespace

bool InternetConnectionManager::IsConnectedToInternet() {
    return !Http::offline && platform::services.network->Reachable();
}

void InternetConnectionManager::OnStart() {
    CheckInternetConnection();
    CallEvery("CheckInternetConnection", kPeriod, kPeriod, [this] { CheckInternetConnection(); });
}

void InternetConnectionManager::CheckInternetConnection() {
    const bool isConnected = IsConnectedToInternet();
    // wasConnected_ begins as false, so a start while online signals true at once and a start
    // while offline signals nothing.
    if (std::exchange(wasConnected_, isConnected) != isConnected)
        OnInternetConnectionChanged(isConnected);
}
