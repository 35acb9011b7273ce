#pragma once

#include <span>

#include "engine/core/math.h"

enum class TouchPhase { None, Began, Moved, Stationary, Ended, Cancelled };

// One finger, or the mouse, as it is in this frame: one phase a frame, so that nobody misses
// a quick tap. Widgets don't stop it. Positions are canvas units from the middle of the screen.
class Touch {
public:
    static TouchPhase Phase();
    static bool Began() { return Phase() == TouchPhase::Began; }
    static bool Down();   // Began, Moved or Stationary.
    static Vec2 Position();

    // All points that the finger went through in this frame, `Position()` the last of them.
    static std::span<const Vec2> Path();
};
