#pragma once

// Moves the player on from a main level, once for each solved one. A full board is noted in the
// frame in which its progress goes; the position follows when its last square has been seen, or
// when the game starts again after a kill in between.
class SolvedLevel {
public:
    static void Note();      // The board of the current position is full.
    static void Advance();   // Nothing happens without a note.
};
