#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "engine/core/random.h"

// The game's random numbers as level making draws them: other draws would give other levels.
class DeterministicRandom {
public:
    explicit DeterministicRandom(int64_t seed) : random_(static_cast<uint64_t>(seed)) {}

    uint64_t NextUInt64() { return random_.Next(); }
    int Next(int maxExclusive) {
        return static_cast<int>(NextUInt64() % static_cast<uint64_t>(maxExclusive));
    }
    template <class T>
    void Shuffle(std::vector<T>& items) {
        for (int n = static_cast<int>(items.size()); n > 1; --n) {
            std::swap(items[n - 1], items[Next(n)]);
        }
    }

private:
    Random random_;
};
