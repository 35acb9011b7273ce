#pragma once

#include <span>
#include <vector>

#include "engine/core/math.h"

// Turns the finger's way over the wheel into letters.
class SwipePath {
public:
    struct Step {
        int slot;
        bool added;     // Else it has left the line again.
        int selected;   // How many letters the line had before.
    };

    std::vector<Vec2> slots;   // Middles of the letters' places.
    float radius = 0;          // A letter is caught strictly inside it.

    void Begin(Vec2 finger);   // It came down here; letters are caught once it moves.
    // Straight on to this point. What lies on the way is caught however fast the finger is. Going
    // back to the letter before the last drops the last.
    std::vector<Step> MoveTo(Vec2 finger);

    int Caught(Vec2 point) const;   // The letter that reaches there; -1 for none.

    void Clear() { selected_.clear(); }

    const std::vector<int>& Selected() const { return selected_; }   // Slots, each once.
    // The line through the letters to the finger.
    std::vector<Vec2> BuildPoints(bool tailWithAllLetters) const;

    static int GetNearestPosition(Vec2 point, std::span<const Vec2> places);   // -1 for no places.

private:
    void Pass(Vec2 point, std::vector<Step>& steps);

    std::vector<int> selected_;
    Vec2 finger_;
};
