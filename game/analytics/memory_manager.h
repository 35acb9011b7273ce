#pragma once

#include <string>

#include "platform/services.h"

// What the device can bear. No list of blocked players is fetched yet.
class MemoryManager {
public:
    static void Init() {}

    static int GetTotalMemory() { return platform::services.device->TotalMemoryMb(); }
    static bool IsDeviceLevelLow() { return GetTotalMemory() <= 2048; }
    static bool IsDeviceOSAndroid10() { return false; }
    static bool IsDeviceRemoteLockInitAds() {
        return false;
    }   // Too small for ads, unless it pays.
    static bool IsTablet() { return false; }

    // Lists of the server: players who may not play, devices on which ads crash. Ads stay off
    // while both of the latter hold.
    static bool IsUserBlockAll(const std::string& /*userId*/) { return false; }
    static bool ActiveRemoteDeviceCrash() { return false; }
    static bool IsDeviceCash() { return false; }

    static inline bool onLowMemory = false;   // It has warned within the last minute.
};
