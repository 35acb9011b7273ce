#pragma once

#include "game/ui/backgrounds/effects/effect_background.h"

// Rays of light that swell and fade, never together.
class GodRayController : public EffectBackground {
public:
    std::vector<Ref<Component>> rays;

    void OnFrame() override;
};
