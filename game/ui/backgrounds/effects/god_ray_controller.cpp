/*
 * Swings the alpha of each ray along a sine with its own speed and phase, between 0.1 and 1.
 */
#include "game/ui/backgrounds/effects/god_ray_controller.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(GodRayController, EffectBackground, rays)

void GodRayController::OnFrame() {
    for (size_t i = 0; i < rays.size(); ++i) {
        const double time = Clock::Time() * (0.5 + 0.11 * i) + 2.1 * i;
        rays[i]->alpha = 0.55f + 0.45f * static_cast<float>(std::sin(time));
    }
}
