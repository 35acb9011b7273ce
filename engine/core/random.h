#pragma once

#include <cstdint>
#include <span>
#include <utility>

// All chance in the game. The same seed gives the same draws on every machine.
class Random {
public:
    explicit Random(uint64_t seed) : state_(seed) {}

    uint64_t Next();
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
