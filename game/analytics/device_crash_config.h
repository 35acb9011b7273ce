#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"

// A device as the lists below name it.
struct DeviceCrash {
    std::string deviceModel;
    int apiLv = 0;
    int memory = 0;   // Megabytes.
    JSON_FIELDS(deviceModel, apiLv, memory)
};

// What the shared database says of devices on which ads crash, and of players without ads or game.
struct DeviceCrashConfig {
    bool enable = false;
    std::vector<DeviceCrash> devices;
    std::vector<std::string> userBlockAds, userBlockAll;   // Players' ids.
    JSON_FIELDS(enable, devices, userBlockAds, userBlockAll)
};
