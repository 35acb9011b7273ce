#pragma once

#include <cstdint>
#include <utility>
#include <vector>

// SplitMix64: the same seed gives the same numbers on every machine.
class DeterministicRandom {
public:
    explicit DeterministicRandom(int64_t seed) : state_(static_cast<uint64_t>(seed)) {}

    uint64_t NextUInt64() {
        state_ += 0x9E3779B97F4A7C15;
        uint64_t z = state_;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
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
    uint64_t state_;
};
