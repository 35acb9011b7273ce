#pragma once

// The garden's daily harvest. It isn't open yet.
class ButterflyHarvestController {
public:
    static void ResetButterflyHarvestTimer() {}
};
