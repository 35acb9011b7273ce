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

// The same picture after picture, for a window: only what differs from the last one is drawn.
class ChangingPicture {
public:
    struct Area {
        int left, top, right, bottom;
    };
    // What has changed. All of it when the size has.
    const std::vector<Area>& Draw(std::span<const TriangleRun> runs, int width, int height);
    const uint32_t* Row(int y) const { return &pixels_[static_cast<size_t>(y) * width_]; }

private:
    void Note(std::span<const TriangleRun> runs);

    int width_ = 0;
    int height_ = 0;
    std::vector<uint32_t> pixels_;
    std::vector<uint64_t> tiles_;   // What each shows, as a number.
    std::vector<uint64_t> before_;
    std::vector<Area> changed_;
};
