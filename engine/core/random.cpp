#include "engine/core/random.h"

#include <random>

Random Random::shared{1};

uint64_t Random::Next() {   // SplitMix64
    uint64_t z = state_ += 0x9E3779B97F4A7C15u;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
    return z ^ (z >> 31);
}

int Random::Int(int from, int to) {
    if (to <= from) return from;
    auto span = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    return static_cast<int>(from + static_cast<int64_t>((Next() >> 32) * span >> 32));
}

float Random::Float(float from, float to) {
    return from + (to - from) * static_cast<float>(Next() >> 40) / static_cast<float>(1 << 24);
}

void Random::SeedFromDevice() {
    std::random_device device;
    Seed((static_cast<uint64_t>(device()) << 32) | device());
}
