/*
 * Moves each cloud a little every frame and wraps it round at the left.
 */
#include "game/ui/backgrounds/effects/cloud_effect.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(CloudEffect, EffectBackground, clouds)

namespace {

constexpr float kCrossing[] = {200, 250, 300, 450};   // Seconds over the whole screen.

}   // namespace

void CloudEffect::OnFrame() {
    for (size_t i = 0; i < clouds.size(); ++i) {
        Component& cloud = *clouds[i];
        // From just outside one edge to just outside the other: 1200 for a screen of 1000 and a
        // cloud of 200, so the first cloud drifts 6 units a second.
        const float way = Size().x + cloud.Size().x;
        cloud.position.x -= way / kCrossing[i % std::size(kCrossing)] * Clock::Delta();
        if (cloud.position.x < -way / 2) cloud.position.x += way;
    }
}
