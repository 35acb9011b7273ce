#pragma once

// The puzzle packs. There are none yet.
class VipPuzzleController {
public:
    static void CheckForNewDayByStartOrPause() {}
};
