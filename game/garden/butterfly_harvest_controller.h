#pragma once

#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/service.h"

// The harvest of all gardens in which butterflies live: wisdom every half hour, or words for the
// tournament every other hour while both that and a garden's week run.
//
// A garden that can be harvested is announced once and stays so until it is; never while a level is
// played.
class ButterflyHarvestController : public Service<ButterflyHarvestController> {
public:
    static inline std::vector<int> gardenCanHarvest;          // In the order of their turn.
    static inline Signal<int, bool> OnButterflyHarvestable;   // A garden; whether words wait in it.
    static inline Signal<int> OnButterflyHarvestClick;        // It is harvested.

    static bool CanHarvest(int garden);
    static bool CanClaimButterflyWord();   // Words now; else wisdom.
    static void CheckHarvest();            // Each minute.
    // Adds what the garden has brought, and tells how much. Offline it says so, and adds nothing.
    static int OnHarvestClick(int garden);

    static int GetButterflyCalmnessHarvested(int garden);   // Wisdom of today.
    static int GetButterflyWordHarvested();                 // Of today, in all gardens.
    static void SetLastCollectTime(int garden);             // From now on it grows anew.
    static void ResetButterflyHarvestTimer();               // A new day.

    void OnCreate() override;
    void OnStart() override;
};
