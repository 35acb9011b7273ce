#pragma once

#include <functional>
#include <vector>

#include "engine/core/math.h"

class Canvas;
class Texture;

// The edge of a convex shape, drawn smoothly: the last pixel fades out.
class Outline {
public:
    using Paint = std::function<Color(Vec2)>;

    static Outline Rounded(const Canvas& canvas, const Rect& area, float corner);
    static Outline Ellipse(const Canvas& canvas, const Rect& area);

    void Fill(Canvas& canvas, const Paint& paint) const;
    // A picture that would fill `box`, cut to this shape.
    void Fill(Canvas& canvas, Texture& texture, const Rect& box, Color color) const;
    // Only a line along the inside of the edge.
    void Frame(Canvas& canvas, float width, const Paint& paint) const;
    // Fades out over `blur` units around the edge, as a shadow does.
    void Soft(Canvas& canvas, float blur, const Paint& paint) const;

private:
    struct Point {
        Vec2 center;   // Of the curve that it lies on.
        float radius;
        Vec2 outwards;   // Of length 1.
        Vec2 corner;     // Which way the curve's corner of the shape lies.

        Vec2 Grown(float by) const;
    };
    struct Ring {   // The outline moved outwards by `grown`.
        float grown;
        float alpha;
    };
    void Rings(Canvas& canvas, std::span<const Ring> rings, bool filled, const Paint& paint,
               Texture* texture = nullptr, const Rect& box = {}) const;

    std::vector<Point> points_;
    float depth_ = 0;   // From the edge to the middle.
};
