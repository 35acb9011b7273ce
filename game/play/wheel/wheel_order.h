#pragma once

#include <functional>
#include <vector>

// The order of the letters on the wheel: entry s is the letter that lies on slot s.
class WheelOrder {
public:
    // How much can be read in an order that nobody should read.
    using Dirt = std::function<int(const std::vector<int>& order)>;

    // The stored order, or the level's first one when the stored one doesn't fit: the same on all
    // devices, from the level's index in its chapter. Another one when it isn't clean.
    static std::vector<int> For(const std::vector<int>& stored, int letters, int levelInChapter,
                                const Dirt& dirt);
    static bool Fits(const std::vector<int>& order, int letters);
    // Another order than before; a single letter has none.
    static std::vector<int> Shuffled(const std::vector<int>& order, const Dirt& dirt);
    // The first clean one that `next` gives; when none comes, the cleanest.
    static std::vector<int> Cleanest(const std::function<std::vector<int>()>& next,
                                     const Dirt& dirt);
};
