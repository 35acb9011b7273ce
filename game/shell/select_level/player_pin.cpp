#include "game/shell/select_level/player_pin.h"

#include "engine/core/scene_class.h"

SCENE_CLASS(PlayerPin, Component, portrait)

namespace {

constexpr float kSteep = 60;   // Where the road turns, the next level is no further to the side.
constexpr float kLean = 25;    // Degrees, which keep the pin off it.

}   // namespace

void PlayerPin::StandAt(Vec2 place, float nextAcross) {
    position = place;
    const float across = nextAcross - place.x;
    rotation = std::abs(across) < kSteep ? std::copysign(kLean, across) : 0;
    portrait->rotation = -rotation;
}
