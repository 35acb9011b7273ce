#pragma once

#include "game/analytics/analytics.h"

// Levels from start to end, and the time that was played.
namespace FirebaseAnalyticsController {

// `PlayController` tells these for all modes. Time and attempts are those of the newest level.
void LevelStart(bool isNewest);
void CountSwipe();   // Of two letters or more.
void LevelComplete(int level);
void LevelEnd(int level, int answers);

void LevelUp(bool replay);        // The player goes on from the panel of a won level.
void SendStartLevel(int level);   // A milestone.
void ReturnHome(int level);

// Play time counts from the start of the newest level, without the time in the background. It is
// kept when the game pauses or the scene ends, and goes on with the next start.
void SaveDurationPlayLevel();

void GameDataError(const std::string& key);    // A stored value can't be read.
void DetectAnr(const std::string& dateTime);   // An earlier run ended because it did not respond.

}   // namespace FirebaseAnalyticsController
