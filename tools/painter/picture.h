#pragma once

#include <cstdint>
#include <vector>

#include "tools/painter/colour.h"
#include "tools/painter/path.h"

namespace Painting {

// What a shape is filled with. Places are pixels.
struct Paint {
    enum Kind { Plain, Slant, Down, Round };
    struct Stop {
        float at;   // Pixels from the top.
        Colour colour;
        float opacity = 1;
    };

    Kind kind = Plain;
    Colour colour;
    float opacity = 1;

    Colour second;   // Slant: reached where x * slopeX + y * slopeY + offset is 1.
    float slopeX = 0, slopeY = 0, offset = 0;
    Point centre;   // Round: fades out towards `radius`.
    float radius = 0;
    std::vector<Stop> stops;   // Down: from top to bottom.
};

enum class Blend { Normal, Screen, SoftLight };

// A drawing that remembers its shapes and paints them at the end, strip by strip, so that the
// strip stays in the processor's cache. Soft things (mist, shadows, light) are painted at a
// quarter of the size, which nobody can tell.
class Picture {
public:
    Picture(int width, int height) : width_(width), height_(height) {}

    using Outline = std::vector<std::vector<Point>>;   // Closed by themselves.

    // `within` leaves only what lies inside it too.
    void Fill(const Outline& shape, Paint paint, Blend blend = Blend::Normal,
              const Outline* within = nullptr);
    void FillSoft(const Outline& shape, float sigma, Colour colour, float opacity,
                  Blend blend = Blend::Normal);

    // A soft veil over all that is drawn, before and after. It ends within `edge`, corners round.
    struct Mist {
        float left, top, right, bottom;
        float corner, edge;
        float thickness;   // What is much narrower can't be seen any more.
    };
    void Lay(const Mist& mist) { mists_.push_back(mist); }

    int width() const { return width_; }
    int height() const { return height_; }

    std::vector<uint8_t> Render(float grain) const;   // Red, green, blue for each pixel.

private:
    struct Edge {
        Point from, to;
    };
    struct Shape {
        int begin = 0, end = 0;   // In `edges_`.
        int left = 0, top = 0, right = 0, bottom = 0;
    };
    struct Mark {
        Shape shape, within;
        int soft = -1;   // In `softs_`, instead of a shape.
        bool clipped = false;
        Blend blend = Blend::Normal;
        Paint paint;
    };
    struct Strip;
    Shape AddShape(const Outline& outline, int width, int height);
    void Cover(const Shape& shape, int left, int top, int right, int bottom,
               std::vector<float>& cover) const;
    void CoverSoft(const Mark& mark, int y, int columns, float* cover) const;
    void PaintMark(const Mark& mark, Strip& strip) const;
    void PaintMist(const Mist& mist, float grain, std::vector<uint8_t>& pixels) const;

    int width_, height_;
    std::vector<Edge> edges_;
    std::vector<Mark> marks_;
    std::vector<Mist> mists_;
    std::vector<std::vector<float>> softs_;   // Coverage at a quarter of the size.
};

}   // namespace Painting
