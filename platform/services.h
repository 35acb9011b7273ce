#pragma once

#include "platform/ads.h"
#include "platform/analytics.h"
#include "platform/content_server.h"
#include "platform/definitions.h"
#include "platform/device.h"
#include "platform/gallery.h"
#include "platform/hosted_db.h"
#include "platform/launcher.h"
#include "platform/local_store.h"
#include "platform/network.h"
#include "platform/notifications.h"
#include "platform/remote_config.h"
#include "platform/saved_games.h"

namespace platform {

// The services of this run: `platform::services.ads->Ready(AdUnit::Rewarded)`. Quiet local ones
// stand here until a phone's build, the developer panel or a test puts others in their place.
struct Services {
    Device* device = &LocalDevice();
    Launcher* launcher = &LocalLauncher();
    Gallery* gallery = &LocalGallery();
    Network* network = &LocalNetwork();
    Ads* ads = &LocalAds();
    Purchases* purchases = &LocalPurchases();
    Analytics* analytics = &LocalAnalytics();
    GameStats* gameStats = &LocalGameStats();
    RemoteConfig* remoteConfig = &LocalRemoteConfig();
    Notifications* notifications = &LocalNotifications();
    HostedDb* db = &LocalDb();
    SavedGames* saves = &LocalSavedGames();
    ContentServer* content = &DefaultContent();
    ContentServer* definitions = &DefaultDefinitions();
};

inline Services services;

}   // namespace platform
