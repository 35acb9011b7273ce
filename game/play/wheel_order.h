#pragma once

#include <vector>

// The order of the letters on the wheel: entry s is the letter that lies on slot s.
class WheelOrder {
public:
    // The stored order, or the level's first one when the stored one doesn't fit: the same on all
    // devices, from the level's index in its chapter.
    static std::vector<int> For(const std::vector<int>& stored, int letters, int levelInChapter);
    static bool Fits(const std::vector<int>& order, int letters);
    // Another order than before; a single letter has none.
    static std::vector<int> Shuffled(const std::vector<int>& order);
};
