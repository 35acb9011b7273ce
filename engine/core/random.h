#pragma once

#include <cstdint>
#include <span>
#include <utility>

// All chance in the game: SplitMix64. The same seed gives the same draws on every machine.
class Random {
public:
    explicit Random(uint64_t seed) : state_(seed) {}

    uint64_t Next() {
        uint64_t z = state_ += 0x9E3779B97F4A7C15u;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
        return z ^ (z >> 31);
    }
    int Int(int from, int to);   // From `from` up to, but not with, `to`.
    float Float(float from, float to);
    template <class T>
    void Shuffle(std::span<T> items) {
        for (int i = static_cast<int>(items.size()) - 1; i > 0; --i) {
            std::swap(items[i], items[Int(0, i + 1)]);
        }
    }

    // The game's one source.
    static int Range(int from, int to) { return shared.Int(from, to); }
    static float Range(float from, float to) { return shared.Float(from, to); }
    static float Value() { return shared.Float(0, 1); }
    static void Seed(uint64_t seed) { shared = Random(seed); }
    static void SeedFromDevice();

    static Random shared;

private:
    uint64_t state_;
};
