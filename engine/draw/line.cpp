/*
 * Draws a band through its points and colours each by the distance covered up to it, not by its
 * number, so one pass sums up the whole length before a second fills the band.
 */
#include "engine/draw/line.h"

#include "engine/core/scene_class.h"
#include "engine/draw/ribbon.h"

SCENE_CLASS(Line, Component, width, fades, endColor, roundEnds)

void Line::Draw(Canvas& canvas) {
    float length = 0, passed = 0;
    for (size_t i = 1; i < points.size(); ++i)
        length += Distance(points[i - 1], points[i]);
    // Also keeps `passed / length` from dividing by zero when all points lie in one place.
    if (length <= 0) return;
    std::vector<RibbonPoint> band;
    for (size_t i = 0; i < points.size(); ++i) {
        if (i > 0) passed += Distance(points[i - 1], points[i]);
        band.push_back({points[i], width, fades ? Lerp(color, endColor, passed / length) : color});
    }
    DrawRibbon(canvas, band, roundEnds);
}
