#pragma once

#include <string>

#include "platform/services.h"

// What the device can bear. No list of blocked players is fetched yet.
class MemoryManager {
public:
    static bool IsDeviceLevelLow() { return platform::services.device->TotalMemoryMb() <= 2048; }
    static bool IsUserBlockAll(const std::string& /*userId*/) { return false; }

    // No list of devices that crash is fetched yet.
    static bool ActiveRemoteDeviceCrash() { return false; }
    static bool IsDeviceCash() { return false; }

    static inline bool onLowMemory = false;
};
