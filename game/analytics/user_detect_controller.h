#pragma once

#include "engine/store/pref.h"

// Tells groups of players apart. Nothing asks for them yet.
class UserDetectController {
public:
    static constexpr Pref<int> TotalViewReward{"total_view_reward"};   // Rewarded videos seen.
    static void SendSegment() {}
    static bool IsUserBuyIAP() { return false; }   // Has ever bought something.
};
