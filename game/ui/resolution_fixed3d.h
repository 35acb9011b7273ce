#pragma once

#include "engine/core/math.h"
#include "engine/core/signal.h"

class Component;

// The class of the screen's shape. Layouts fit themselves by their anchors; this is for what must
// differ beyond that, and for measures that are given in world units.
class ResolutionFixed3D {
public:
    enum class Ratio { Ratio23, Ratio34, Ratio916, RatioIphoneX, Ratio58, RatioOthers, Ratio92 };

    static Ratio CurrRatio();
    static Ratio RatioOf(Vec2 pixels);
    static bool IsTall();        // More room above and below than a 9:16 screen has.
    static float GetSizeCam();   // World units from the middle to the upper edge.
    static float WorldUnit();    // In canvas units.

    // Puts the blocks at the left and right edges where this shape wants them.
    static void FixButton(Component& left, Component& right);
    static float Column();   // From the edge to the middle of their buttons.

    static inline Signal<> OnChangeSize;   // For what has measured the screen.
};
