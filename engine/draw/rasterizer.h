#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/sheet.h"

// A corner of a triangle on its way to the screen.
struct Corner {
    float x, y;       // Pixels from the upper left.
    uint32_t color;   // Premultiplied; red in the lowest byte.
    float u, v;       // Fractions of the sheet.
};

// Triangles that take their colours from one sheet.
struct TriangleRun {
    std::shared_ptr<Sheet> sheet;
    std::span<const Corner> corners;
    std::span<const int> indices;
};

// Draws in memory what a graphics card would, for machines without one and for pictures of the
// stage: pixels between four neighbours are mixed, places hold to fractions of a pixel. SDL's own
// software renderer does neither.
void Rasterize(std::span<const TriangleRun> runs, uint32_t* pixels, int width, int height);
