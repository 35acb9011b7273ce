#pragma once

#include <span>
#include <string_view>
#include <vector>

namespace Painting {

struct Point {
    float x = 0, y = 0;
};

constexpr Point operator+(Point a, Point b) {
    return {a.x + b.x, a.y + b.y};
}
constexpr Point operator-(Point a, Point b) {
    return {a.x - b.x, a.y - b.y};
}
constexpr Point operator*(Point a, float k) {
    return {a.x * k, a.y * k};
}

// Moves, turns and scales: x' = a x + c y + e, y' = b x + d y + f.
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
    Matrix operator*(const Matrix& first) const;   // `first`, then this one.
    float Scale() const;

    static Matrix Place(Point at, float scaleX, float scaleY, float degrees);
};

// An outline of lines and curves, y downwards.
class Path {
public:
    Path() = default;
    Path(std::string_view svg);   // Absolute M L H V C Q A Z; an A is a plain arc, "A radius x y".
    Path(const char* svg) : Path(std::string_view(svg)) {}

    Path& Move(Point to);
    Path& Line(Point to);
    Path& Quad(Point control, Point to);
    Path& Curve(Point control1, Point control2, Point to);
    Path& Arc(float radius, Point to);   // The short way, clockwise.
    Path& Close();

    // Straight pieces, one list for each part, near enough to the curves for the scale of `to`.
    std::vector<std::vector<Point>> Flatten(const Matrix& to) const;

    static Path Ellipse(Point centre, float radiusX, float radiusY);
    static Path Circle(Point centre, float radius) { return Ellipse(centre, radius, radius); }
    static Path Box(float x, float y, float width, float height, float corner = 0);
    static Path Smooth(std::span<const Point> points);   // A soft open line through all points.
    static Path Between(std::span<const Point> upper, std::span<const Point> lower);
    // What lies flat on the ground and leads away, such as a road: each step has its breadth.
    struct Step {
        float x, y, width;
    };
    static Path Ribbon(std::span<const Step> steps);
    // The same where the way also turns aside: as broad across as it runs.
    static Path Bend(std::span<const Step> steps, float broader = 1);

private:
    void Follow(std::span<const Point> points);   // From the first one, where the path stands.

    struct Piece {
        char kind;   // M, L, C or Z.
        Point control1, control2, end;
    };
    std::vector<Piece> pieces_;
    Point start_, last_;
};

}   // namespace Painting
