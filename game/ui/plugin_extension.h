#pragma once

#include <optional>
#include <span>

#include "engine/core/component.h"
#include "engine/core/random.h"
#include "engine/core/subtractive_random.h"

// Small helpers that many screens share.
namespace PluginExtension {

// The same seed always gives the same order for the same length: levels rely on it.
template <class List>
void Shuffle(List& list, std::optional<int> seed = std::nullopt) {
    if (seed) {
        SubtractiveRandom(*seed).Shuffle(std::span(list));
    } else {
        Random::shared.Shuffle(std::span(list));
    }
}

// Given, but nothing uses them. The first one turns the component's upper edge towards a point of
// the world, `angle` degrees further left.
void LookAt2D(Component& component, Vec2 target, float angle = 0);
inline float Delta(float number, float delta) {   // So much more or less at most, by chance.
    return number + Random::Range(-delta, delta);
}
inline float DeltaPercent(float number, float percent) {
    return Delta(number, number * percent);
}

}   // namespace PluginExtension
