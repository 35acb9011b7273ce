/*
 * Builds the edge of a rounded box or an ellipse as a ring of points, each of which can be moved
 * inwards or outwards along its own direction. The drawing methods differ only in the rings they
 * ask for: how far each is moved and how opaque it is there. Rings joins neighbouring rings by
 * triangles, so that the blending between their corners makes the soft edge, and can close the
 * innermost with a fan. Widths of one pixel are worked out from the canvas, so an outline should
 * be drawn at the scale it was built for.
 */
#include "engine/draw/outline.h"

#include <numbers>

#include "engine/draw/canvas.h"

namespace {

// Steps of a quarter circle that no eye sees.
int StepsFor(const Canvas& canvas, float radius) {
    // The gap between a chord and its arc grows with the radius and shrinks with the square of the
    // steps, so the root keeps it about even: a radius of 100 pixels gets 19 steps.
    float pixels = radius * canvas.PixelsPerUnit();
    return std::clamp(static_cast<int>(std::sqrt(std::max(0.0f, pixels)) * 1.8f) + 1, 2, 40);
}

Vec2 Direction(float turns) {
    float angle = turns * 2 * std::numbers::pi_v<float>;
    return {std::cos(angle), std::sin(angle)};
}

}   // namespace

// Moved inwards by more than its radius, a round corner becomes a sharp one.
Vec2 Outline::Point::Grown(float by) const {
    // With a radius of 10, moving by -14 leaves -4: all points of that quarter then meet 4 units
    // further in on both axes. An ellipse has no `corner`, but Rings never moves its points past
    // their centre.
    float now = radius + by;
    return center + (now >= 0 ? outwards : corner) * now;
}

Outline Outline::Rounded(const Canvas& canvas, const Rect& area, float corner) {
    Outline outline;
    outline.depth_ = std::min(area.width, area.height) / 2;
    // No more than half the short side, or the quarters would overlap: a corner of 18 in a box 20
    // high becomes 10.
    float radius = std::clamp(corner, 0.0f, outline.depth_);
    int steps = StepsFor(canvas, radius);
    Rect inner = area.Grown(-radius);
    for (int quarter = 0; quarter < 4; ++quarter) {
        Vec2 way{quarter == 0 || quarter == 3 ? 1.0f : -1.0f, quarter < 2 ? 1.0f : -1.0f};
        Vec2 center{way.x > 0 ? inner.Right() : inner.x, way.y > 0 ? inner.Top() : inner.y};
        // Both ends of the quarter are included; the straight sides come from joining its last
        // point to the first of the next.
        for (int i = 0; i <= steps; ++i) {
            float part =
                static_cast<float>(quarter) + static_cast<float>(i) / static_cast<float>(steps);
            outline.points_.push_back({center, radius, Direction(part / 4), way});
        }
    }
    return outline;
}

Outline Outline::Ellipse(const Canvas& canvas, const Rect& area) {
    Outline outline;
    outline.depth_ = std::min(area.width, area.height) / 2;
    int steps = StepsFor(canvas, std::max(area.width, area.height) / 2) * 4;
    // For an area of 100 by 40 the depth is 20: the centres run along the middle line up to 30 to
    // each side, and 20 outwards from there reaches 50 and 20.
    for (int i = 0; i < steps; ++i) {
        Vec2 way = Direction(static_cast<float>(i) / static_cast<float>(steps));
        // Grown along the radius, as along the edge's normal a flat one would cross itself.
        Vec2 center =
            area.Middle() + way * (area.Size() / 2 - Vec2{outline.depth_, outline.depth_});
        outline.points_.push_back({center, outline.depth_, way, {}});
    }
    return outline;
}

void Outline::Rings(Canvas& canvas, std::span<const Ring> rings, bool filled, const Paint& paint,
                    Texture* texture, const Rect& box) const {
    // Kept between calls to reuse their memory, so `paint` must not draw another outline itself.
    static std::vector<Vertex> vertices;
    static std::vector<int> indices;
    vertices.clear();
    indices.clear();
    auto add = [&](Vec2 at, float alpha) {
        Color color = paint(at);
        color.a *= alpha;
        Vec2 uv =
            texture ? Vec2{(at.x - box.x) / box.width, (box.Top() - at.y) / box.height} : Vec2{};
        vertices.push_back({at, color, uv});
    };
    const int count = static_cast<int>(points_.size());
    // Vertices lie ring after ring, `count` in each, which the indices below rely on. No ring goes
    // in further than the depth, where the shape has shrunk to its middle.
    for (const Ring& ring : rings) {
        for (const Point& point : points_)
            add(point.Grown(std::max(ring.grown, -depth_)), ring.alpha);
    }
    for (int ring = 1; ring < static_cast<int>(rings.size()); ++ring) {
        for (int i = 0; i < count; ++i) {
            int a = (ring - 1) * count + i, b = (ring - 1) * count + (i + 1) % count;
            indices.insert(indices.end(), {a, b, b + count, a, b + count, a + count});
        }
    }
    // The fan uses vertices 0 to `count` - 1, so the innermost ring must come first in `rings`. It
    // works because the shape is convex.
    if (filled) {
        Vec2 middle;
        for (const Point& point : points_)
            middle += point.Grown(0) / static_cast<float>(count);
        int center = static_cast<int>(vertices.size());
        add(middle, rings[0].alpha);
        for (int i = 0; i < count; ++i)
            indices.insert(indices.end(), {center, i, (i + 1) % count});
    }
    canvas.Mesh(vertices, indices, texture);
}

void Outline::Fill(Canvas& canvas, const Paint& paint) const {
    float half = 0.5f / canvas.PixelsPerUnit();
    // The fade runs from half a pixel inside the edge to half a pixel outside.
    Ring rings[] = {{-half, 1}, {half, 0}};
    Rings(canvas, rings, true, paint);
}

void Outline::Fill(Canvas& canvas, Texture& texture, const Rect& box, Color color) const {
    float half = 0.5f / canvas.PixelsPerUnit();
    Ring rings[] = {{-half, 1}, {half, 0}};
    Rings(
        canvas, rings, true, [color](Vec2) { return color; }, &texture, texture.WithPad(box));
}

void Outline::Frame(Canvas& canvas, float width, const Paint& paint) const {
    float half = 0.5f / canvas.PixelsPerUnit();
    // At one pixel per unit, a width of 4 gives a core of 3 and a fading pixel on each side, which
    // together count as 4. A width of 0.5 has no core and half the strength.
    float core = std::max(0.0f, width - 2 * half);
    float strength = std::min(1.0f, width / (2 * half));   // Thinner than a pixel: paler.
    Ring rings[] = {{-core - 3 * half, 0}, {-core - half, strength}, {-half, strength}, {half, 0}};
    Rings(canvas, rings, false, paint);
}

void Outline::Soft(Canvas& canvas, float blur, const Paint& paint) const {
    // Steps of the curve with which a blurred edge fades.
    Ring rings[9];
    for (int i = 0; i < 9; ++i) {
        float t = static_cast<float>(i) / 8;
        // Runs from opaque at half the blur inside, over one half at the edge itself, to nothing
        // at half the blur outside.
        rings[i] = {(t - 0.5f) * blur, 1 - t * t * (3 - 2 * t)};
    }
    Rings(canvas, rings, true, paint);
}
