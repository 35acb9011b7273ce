#pragma once

#include "game/ui/backgrounds/effects/effect_background.h"

class Flock;

// One flock after another, each time one by chance.
class BirdEffectController : public EffectBackground {
public:
    std::vector<Ref<Flock>> birdParticles;

    void OnEnable() override;

private:
    void StartFlock();
};
