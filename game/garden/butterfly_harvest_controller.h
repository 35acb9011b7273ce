#pragma once

#include <vector>

#include "engine/core/signal.h"

// The garden's daily harvest. It isn't open yet.
class ButterflyHarvestController {
public:
    static void ResetButterflyHarvestTimer() {}
    static int GetButterflyWordHarvested() { return 0; }

    static inline std::vector<int> gardenCanHarvest;
    static inline Signal<int, bool> OnButterflyHarvestable;   // A garden; whether words wait in it.
    static inline Signal<int> OnButterflyHarvestClick;
};
