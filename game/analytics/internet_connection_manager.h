#pragma once

#include "engine/core/signal.h"
#include "engine/net/http.h"
#include "platform/services.h"

// Whether a way out is up. Nobody watches for changes yet.
class InternetConnectionManager {
public:
    static bool IsConnectedToInternet() {
        return !Http::offline && platform::services.network->Reachable();
    }

    static inline Signal<bool> OnInternetConnectionChanged;
};
