#pragma once

// The puzzle packs. There are none yet.
class VipPuzzleController {
public:
    static void CheckForNewDayByStartOrPause() {}
    static bool CheckForNewDayVip() { return false; }   // The stored day is over.
    static void SetNewDayUnlock() {}                    // Opens the new day's puzzles.
};
