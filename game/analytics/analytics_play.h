#pragma once

#include "game/analytics/analytics.h"

// Levels from start to end, and the time that was played.
namespace FirebaseAnalyticsController {

void LevelStart();
void LevelEnd(int level, int attempts, int answers, int swipes);
void LevelEnd(int level, int attempts);   // Trivia, whose time isn't measured.
void LevelUp(bool replay);                // The player goes on from the panel of a won level.
void SendStartLevel(int level);           // A milestone.
void ReturnHome(int level);

// Play time counts from the start of the newest level, without the time in the background. It is
// kept when the game pauses or the scene ends, and goes on with the next start.
void SetOnPlay();
void SaveDurationPlayLevel();

void GameDataError(const std::string& key);    // A stored value can't be read.
void DetectAnr(const std::string& dateTime);   // An earlier run ended because it did not respond.

}   // namespace FirebaseAnalyticsController
