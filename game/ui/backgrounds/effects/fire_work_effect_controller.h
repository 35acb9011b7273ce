#pragma once

#include "game/ui/backgrounds/effects/effect_background.h"

class Particles;

// One firework after another, somewhere in the boxes that its layout gives.
class FireWorkEffectController : public EffectBackground {
public:
    std::vector<Ref<Component>> places;
    Ref<Particles> burst;

    void OnEnable() override;

private:
    void Launch();
};
