#pragma once

#include "game/ui/backgrounds/backdrop.h"
#include "game/ui/backgrounds/effects/effect_background.h"

// The landscape's water ripples: that part of the picture is drawn once more, in waves.
class WaterEffectController : public EffectBackground {
public:
    float top = 0;   // Where the water lies, in parts of the picture's height from below.
    float bottom = 0;
    Vec2 boat{-1, -1};          // Stays in shape: its place, in parts of the picture.
    float magnitude = 0.004f;   // The waves' reach, in parts of the picture's width.

    void Draw(Canvas& canvas) override;

    void OnEffect(float time) override;

private:
    Sprite picture_;    // The landscape may change before the water has gone.
    float swell_ = 0;   // From still water (0) to the full waves (1).
};
