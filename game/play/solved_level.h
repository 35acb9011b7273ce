#pragma once

#include "engine/core/signal.h"
#include "game/state/level_numbers.h"

// Moves the player on from a main level, once for each solved one. A full board is noted in the
// frame in which its progress goes; the position follows when its last square has been seen, or
// when the player leaves before that, or when the game starts again after a kill in between.
class SolvedLevel {
public:
    static void Note();      // The board of the current position is full.
    static void Advance();   // Nothing happens without a note.

    // The position has just moved on from this one. What the level pays is owed in this step.
    static inline Signal<Position, bool> onAdvanced;   // And whether it was the newest level.
};
