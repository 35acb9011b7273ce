#pragma once

#include <span>
#include <vector>

#include "engine/core/math.h"

// Turns the finger's way over the wheel into letters.
class SwipePath {
public:
    enum class Step { None, Added, Removed };

    std::vector<Vec2> slots;   // Middles of the letters' places.
    float radius = 0;          // A letter is caught strictly inside it.

    // One point of the finger's way. Going back to the letter before the last drops the last.
    Step MoveTo(Vec2 finger);
    void Clear() { selected_.clear(); }

    const std::vector<int>& Selected() const { return selected_; }   // Slots, each once.
    std::vector<Vec2> Line(bool tailWithAllLetters) const;   // Through the letters to the finger.

    static int Nearest(Vec2 point, std::span<const Vec2> places);   // -1 for no places.

private:
    std::vector<int> selected_;
    Vec2 finger_;
};
