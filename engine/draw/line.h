#pragma once

#include <vector>

#include "engine/core/component.h"

// A line through points, with round ends and corners. It shows the points that it has when the
// frame is drawn, so it never lags behind a finger. `color` is that of its start.
class Line : public Component {
public:
    std::vector<Vec2> points;   // Seen from the pivot. Fewer than two: nothing is drawn.
    float width = 20;
    bool fades = false;   // Its colour changes to `endColor` along the way.
    Color endColor;
    bool roundEnds = true;

    void Clear() { points.clear(); }

    void Draw(Canvas& canvas) override;
};
