/*
 * Finds an order of the letters in which as little as possible can be read. For and Shuffled each
 * make a source of orders, and Cleanest draws from it until one is clean or the tries run out.
 */
#include "game/play/wheel/wheel_order.h"

#include <algorithm>
#include <numeric>

#include "game/ui/plugin_extension.h"

namespace {

constexpr int kLevelsOfChapter = 10;
constexpr int kTries = 200;

}   // namespace

std::vector<int> WheelOrder::For(const std::vector<int>& stored, int letters, int levelInChapter,
                                 const Dirt& dirt) {
    bool isKept = Fits(stored, letters);
    int seed = levelInChapter;
    const auto next = [&] {
        // The stored order is offered once, as the first; after that come seeded ones. Level index
        // 3 uses the seeds 3, 13, 23, so indexes from 0 to 9 never share one.
        if (std::exchange(isKept, false)) return stored;
        std::vector<int> order(letters);
        std::iota(order.begin(), order.end(), 0);
        PluginExtension::Shuffle(order, seed);
        seed += kLevelsOfChapter;
        return order;
    };
    return Cleanest(next, dirt);
}

bool WheelOrder::Fits(const std::vector<int>& order, int letters) {
    std::vector<int> sorted = order;
    std::ranges::sort(sorted);
    for (int i = 0; i < static_cast<int>(sorted.size()); ++i) {
        if (sorted[i] != i) return false;
    }
    return static_cast<int>(sorted.size()) == letters;
}

std::vector<int> WheelOrder::Shuffled(const std::vector<int>& order, const Dirt& dirt) {
    const auto next = [&] {
        std::vector<int> shuffled = order;
        // A shuffle can give the same order again, so it is repeated. With one letter that would
        // never end, hence the size test.
        while (order.size() > 1 && shuffled == order)
            PluginExtension::Shuffle(shuffled);
        return shuffled;
    };
    return Cleanest(next, dirt);
}

std::vector<int> WheelOrder::Cleanest(const std::function<std::vector<int>()>& next,
                                      const Dirt& dirt) {
    std::vector<int> cleanest = next();
    int least = dirt(cleanest);
    for (int i = 0; i < kTries && least > 0; ++i) {
        std::vector<int> order = next();
        const int found = dirt(order);
        // An equal count doesn't replace the earlier order. At most 201 orders are looked at.
        if (found >= least) continue;
        least = found;
        cleanest = std::move(order);
    }
    return cleanest;
}
