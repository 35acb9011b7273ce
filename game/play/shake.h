#pragma once

#include "engine/anim/tween.h"

// "No": to one side, to the other, half back, and home. Letters, squares and the bubble do it.
struct ShakeWay {
    Vec2 by;               // Of the first swing; the others follow from it.
    float tilt = 0;        // Degrees.
    float edge = 0.05f;    // Seconds of the first and the last part,
    float middle = 0.1f;   // and of the two between them.
};

// `home` is where it ends, also when it is shaken again meanwhile.
Tween Shake(Component& target, Vec2 home, const ShakeWay& way);
