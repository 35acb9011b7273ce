/*
 * Declares the garden's reports; callers pass the theme and any count or tier themselves, while
 * the puzzle and level are added on the way.
 */
#pragma once

#include "game/analytics/analytics.h"

// The butterfly garden. `theme` is the garden's number, from 1.
namespace FirebaseAnalyticsController {

void GardenOpen(int theme);
void ViewGarden(int theme);
void CompleteGarden(int theme);
void UpgradeGarden(int theme, int habitatLevel);

// The second number of these three is sent as the event's "progress".
void HatchCocoon(int theme, int butterfliesShown);
void MergeButterfly(int theme, int firstStageCollected);
void CollectButterfly(int theme, int secondStageCollected);

void ViewCollection(int theme);
void UnlockCollectionPrize(int theme, int tier);
void ClaimCollectionPrize(int theme, int tier);

}   // namespace FirebaseAnalyticsController
