#pragma once

#include "game/ui/backgrounds/effects/effect_background.h"

// Clouds that drift to the left in minutes, each in its own time, and come back from the right.
// They stand where the layout puts them at first.
class CloudEffect : public EffectBackground {
public:
    std::vector<Ref<Component>> clouds;

    void OnFrame() override;
};
