/*
 * Plays one particle system again and again, each time moved to a random point in a random box of
 * `places`. Every launch sets the timer for the next.
 */
#include "game/ui/backgrounds/effects/fire_work_effect_controller.h"

#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/particles.h"

SCENE_CLASS(FireWorkEffectController, EffectBackground, places, burst)

void FireWorkEffectController::OnEnable() {
    After(Random::Range(1.0f, 3.0f), [this] { Launch(); });
}

void FireWorkEffectController::Launch() {
    // Needs at least one entry in `places`.
    const Component& place = *places[Random::Range(0, static_cast<int>(places.size()))];
    const Rect box = place.Area();
    burst->SetWorldPosition(place.ToWorld().Apply(
        {Random::Range(box.x, box.Right()), Random::Range(box.y, box.Top())}));
    burst->Play();
    After(Random::Range(3.0f, 7.0f), [this] { Launch(); });
}
