/*
 * Adds degrees by the time passed, to the rotation or to an angle whose cosine squeezes the scale.
 */
#include "game/ui/widgets/spin.h"

#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(Spin, Behaviour, axis, speed)

void Spin::OnFrame() {
    const float step = Clock::Delta() * 20 * speed;
    if (axis.empty() || axis == "Z" || axis == "z") {
        Owner().rotation += step;
        return;
    }
    angle_ = std::fmod(angle_ + step, 360.0f);
    // 1 at 0 degrees, 0.5 at 60, negative beyond 90: mirrored.
    const float seen = std::cos(angle_ * std::numbers::pi_v<float> / 180);
    const bool overX = axis == "X" || axis == "x";
    Owner().scale = size_ * (overX ? Vec2{1, seen} : Vec2{seen, 1});
}
