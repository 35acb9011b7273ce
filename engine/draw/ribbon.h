#pragma once

#include <span>

#include "engine/core/math.h"

class Canvas;

struct RibbonPoint {
    Vec2 at;
    float width;
    Color color;
};

// A band through all points with smooth edges, round joins and, where asked for, round ends. It
// covers nothing twice, so it may be translucent.
void DrawRibbon(Canvas& canvas, std::span<const RibbonPoint> points, bool roundEnds);
