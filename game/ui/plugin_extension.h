#pragma once

#include <optional>
#include <span>

#include "engine/core/component.h"
#include "engine/core/random.h"
#include "engine/core/subtractive_random.h"

// Small helpers that many screens share.
namespace PluginExtension {

// Turns the component's upper edge towards a point of the world, `angle` degrees further left.
void LookAt2D(Component& component, Vec2 target, float angle = 0);

// A number and up to so much more or less, by chance.
inline float Delta(float number, float delta) {
    return number + Random::Range(-delta, delta);
}
inline float DeltaPercent(float number, float percent) {
    return Delta(number, number * percent);
}

// The same seed always gives the same order for the same length: levels rely on it.
template <class List>
void Shuffle(List& list, std::optional<int> seed = std::nullopt) {
    if (seed) {
        SubtractiveRandom(*seed).Shuffle(std::span(list));
    } else {
        Random::shared.Shuffle(std::span(list));
    }
}

}   // namespace PluginExtension
