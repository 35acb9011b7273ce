/*
 * Reports progress in the butterfly garden through SendPlayEvent, so each event carries the puzzle
 * and level last played or on screen ahead of the garden's own number.
 */
#include "game/analytics/analytics_garden.h"

namespace FirebaseAnalyticsController {

void GardenOpen(int theme) {
    SendPlayEvent("garden_open", {{"theme_no", theme}});
}
void ViewGarden(int theme) {
    SendPlayEvent("view_garden", {{"theme_no", theme}});
}
void CompleteGarden(int theme) {
    SendPlayEvent("complete_garden", {{"theme_no", theme}});
}
void UpgradeGarden(int theme, int habitatLevel) {
    // The key "progress" carries a different count in each event: here the habitat's level, below
    // the butterflies shown or collected. Its values can be compared only within one event name.
    SendPlayEvent("upgrade_garden", {{"theme_no", theme}, {"progress", habitatLevel}});
}

void HatchCocoon(int theme, int butterfliesShown) {
    SendPlayEvent("hatch_cocoon", {{"theme_no", theme}, {"progress", butterfliesShown}});
}
void MergeButterfly(int theme, int firstStageCollected) {
    SendPlayEvent("merge_butterfly", {{"theme_no", theme}, {"progress", firstStageCollected}});
}
void CollectButterfly(int theme, int secondStageCollected) {
    SendPlayEvent("collect_butterfly", {{"theme_no", theme}, {"progress", secondStageCollected}});
}

void ViewCollection(int theme) {
    SendPlayEvent("view_collection", {{"theme_no", theme}});
}
void UnlockCollectionPrize(int theme, int tier) {
    // A prize is told apart by theme and tier together; both are passed on unchecked, as the
    // caller gives them.
    SendPlayEvent("unlock_collection_prize", {{"theme_no", theme}, {"tier", tier}});
}
void ClaimCollectionPrize(int theme, int tier) {
    SendPlayEvent("claim_collection_prize", {{"theme_no", theme}, {"tier", tier}});
}

}   // namespace FirebaseAnalyticsController
