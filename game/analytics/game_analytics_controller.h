#pragma once

#include <string>

#include "game/state/cutils_install.h"
#include "platform/settings.h"

// Starts the reports and counts what they tell apart: install, sessions, player id. Nothing is
// counted yet.
class GameAnalyticsController {
public:
    static void Init() {}
    static std::string GetAfUserId() { return CUtils::GetAfUserId(); }
    static void SaveTotalSessionTime() {}        // Adds the time played since it was last called.
    static void CheckSendEventRewardCount() {}   // A rewarded video has been paid.
    static std::string GetOneLink() { return platform::Setting("storePageAndroid"); }   // To share.
};
