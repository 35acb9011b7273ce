#pragma once

#include <string>

#include "engine/core/service.h"

// Starts the reports, and keeps what they tell players apart by: id, install, sessions.
class GameAnalyticsController : public Service<GameAnalyticsController> {
public:
    static void Init();   // Once a run, from the loading scene.

    static std::string GetAfUserId();          // Who the player is for all servers.
    static void SaveTotalSessionTime();        // Adds the time played since it was last called.
    static void CheckSendEventRewardCount();   // A rewarded video has been paid.
    static std::string GetOneLink();           // To share.

    void OnPause() override;
    void OnResume() override;
};
