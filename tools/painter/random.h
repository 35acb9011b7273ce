/*
 * A seeded generator that steps a 64-bit counter and scrambles it, with the other draws built on
 * Unit, one step for each.
 */
#pragma once

#include <array>
#include <cstdint>

namespace Painting {

// The same numbers on every machine, which the standard library's distributions don't promise.
class Random {
public:
    explicit Random(uint64_t seed) : state_(seed * 0x9E3779B97F4A7C15 + 0x632BE59BD9B4E019) {}

    float Unit() {   // From 0 to below 1.
        state_ += 0x9E3779B97F4A7C15;
        uint64_t x = state_;
        x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
        x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
        // The top 24 bits fit a float exactly, so the largest result is 1 - 1/2^24 and never
        // rounds up to 1.
        return float((x ^ (x >> 31)) >> 40) / (1 << 24);
    }
    float Between(float from, float to) { return from + (to - from) * Unit(); }
    float Around(float middle, float off) { return Between(middle - off, middle + off); }
    int Below(int count) { return int(Unit() * count); }
    bool Chance(float part) { return Unit() < part; }

    template <typename List>
    const auto& Pick(const List& list) {
        // The list must not be empty, as Below(0) gives 0 and would read past its end.
        return list[Below(int(std::size(list)))];
    }

private:
    uint64_t state_;
};

}   // namespace Painting
