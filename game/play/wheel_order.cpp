/*
 * Gives the order of the letters from what was stored or, if that doesn't fit, from a shuffle
 * seeded with the level's index.
 */
#include "game/play/wheel_order.h"

#include <algorithm>
#include <numeric>

#include "game/ui/plugin_extension.h"

std::vector<int> WheelOrder::For(const std::vector<int>& stored, int letters, int levelInChapter) {
    if (Fits(stored, letters)) return stored;
    std::vector<int> order(letters);
    std::iota(order.begin(), order.end(), 0);
    PluginExtension::Shuffle(order, levelInChapter);
    return order;
}

bool WheelOrder::Fits(const std::vector<int>& order, int letters) {
    // Sorted, a fitting order reads 0, 1, 2...: {2, 0, 1} fits three letters, {0, 0, 1} fails at
    // its second place.
    std::vector<int> sorted = order;
    std::ranges::sort(sorted);
    for (int i = 0; i < static_cast<int>(sorted.size()); ++i) {
        if (sorted[i] != i) return false;
    }
    return static_cast<int>(sorted.size()) == letters;
}

std::vector<int> WheelOrder::Shuffled(const std::vector<int>& order) {
    std::vector<int> shuffled = order;
    while (order.size() > 1 && shuffled == order)
        PluginExtension::Shuffle(shuffled);
    return shuffled;
}
