/*
 * Scales the upper bits of Next to a range, and seeds the shared source from the device.
 */
#include "engine/core/random.h"

#include <random>

Random Random::shared{1};

int Random::Int(int from, int to) {
    if (to <= from) return from;
    auto span = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    // The product shifted down stays below span: with a span of 6, a draw of 0x80000000 gives 3.
    return static_cast<int>(from + static_cast<int64_t>((Next() >> 32) * span >> 32));
}

float Random::Float(float from, float to) {
    return from + (to - from) * static_cast<float>(Next() >> 40) / static_cast<float>(1 << 24);
}

void Random::SeedFromDevice() {
    std::random_device device;
    Seed((static_cast<uint64_t>(device()) << 32) | device());
}
