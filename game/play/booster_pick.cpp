/*
 * Picks the rocket's squares by shuffling the hidden ones and keeping the front of the list.
 */
#include "game/play/booster_pick.h"

#include <algorithm>

#include "engine/core/random.h"

std::vector<int> BoosterPick::Rocket(std::vector<int> hidden, Random& random) {
    const int count = static_cast<int>(hidden.size());
    if (count < 4) return hidden;
    random.Shuffle(std::span(hidden));
    // The upper bound is exclusive: four hidden squares give 3, ten give 3 to 5.
    hidden.resize(random.Int(3, std::min(count, 6)));
    return hidden;
}
