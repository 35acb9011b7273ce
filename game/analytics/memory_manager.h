#pragma once

#include <string>

#include "engine/core/service.h"

// What the device can bear, and the lists of devices and players that a server keeps ads or the
// game from. They are fetched once a run and hold from the next start on.
class MemoryManager : public Service<MemoryManager> {
public:
    static int GetAPILevel();   // Of a phone's system; 0 when it is unknown.
    static bool IsDeviceOSAndroid10() { return GetAPILevel() == 29; }
    static int GetTotalMemory();   // Megabytes.
    static bool IsDeviceLevelLow() { return GetTotalMemory() <= 2048; }
    static bool IsDeviceRemoteLockInitAds();   // Too small for ads, unless its player has paid.
    static bool IsTablet();

    // Ads stay off while both hold. `IsDeviceCash`: too old, too small, or on a list, as its player
    // may be.
    static bool ActiveRemoteDeviceCrash();
    static bool IsDeviceCash() { return isDeviceCash_; }

    static bool IsUserBlockAll(const std::string& userId);   // May not play.
    static void FetchDeviceCrash();

    static inline bool onLowMemory = false;   // The system has warned within the last minute.

    void OnCreate() override;

private:
    void Init();
    void LowMemMory();

    static inline bool isDeviceCash_ = false;
};
