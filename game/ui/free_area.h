#pragma once

#include "engine/core/math.h"

// What the screen leaves free. Whoever places something at its edges asks here, in each `Arrange`.
class FreeArea {
public:
    static Sides Taken();   // From each edge, in canvas units: the banner lies at the bottom.
};
