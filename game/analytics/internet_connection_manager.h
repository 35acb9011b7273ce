#pragma once

#include "engine/core/service.h"

// Whether a way out is up. What needs one follows the signal:
//     Listen(InternetConnectionManager::OnInternetConnectionChanged, [this](bool isOnline) { ...
//     });
class InternetConnectionManager : public Service<InternetConnectionManager> {
public:
    static bool IsConnectedToInternet();   // Sends nothing.
    static inline Signal<bool> OnInternetConnectionChanged;

    void OnStart() override;

private:
    void CheckInternetConnection();

    bool wasConnected_ = false;
};
