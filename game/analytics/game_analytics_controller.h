#pragma once

#include <string>

#include "game/state/cutils_install.h"

// Starts the reports and counts what they tell apart. Nothing is reported yet.
class GameAnalyticsController {
public:
    static void Init() {}
    static std::string GetAfUserId() { return CUtils::GetAfUserId(); }
    static void CheckSendEventRewardCount() {}
};
