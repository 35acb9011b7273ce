#pragma once

#include "game/state/level_numbers.h"

// The player's place in the packs: the puzzle being played, and the newest one reached. Indexes
// count from 0 through all packs.
class VipPuzzleController {
public:
    static bool IsOpen();   // For everybody from a level on, for members at once.

    static Position Current();
    static void SetCurrent(Position position);
    static bool IsVeryLast(Position position);

    // Coins for this puzzle, the first time that it is solved. 0 for most.
    static int CoinsOf(Position position);

    // The current puzzle is solved: in this step the player moves on, and owns what it pays.
    static void Advance();
    static inline int ticket = 0;   // For those coins; 0 for none.

    // How many new puzzles a day brings. The number is kept, but every puzzle is open.
    static void CheckForNewDayByStartOrPause();   // Brings them, once a day.
    static bool CheckForNewDayVip();              // The stored day has come.
    static void SetNewDayUnlock();
};
