/*
 * Builds outlines from text or drawing calls and turns them into point lists that can be filled or
 * stroked. The calls append pieces in the caller's own units, and each one starts where the piece
 * before it ended, so their order is the shape. Flatten then sends the points through a matrix and
 * splits curves into straight lines there, in pixels. The ready-made shapes, from ellipse to road,
 * are put together from the same few calls.
 */
#include "tools/painter/path.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>

namespace Painting {

// The columns of m go through this matrix, and its shift is then added, so the result applies m
// first. Swapping the factors gives another transform.
Matrix Matrix::operator*(const Matrix& m) const {
    return {a * m.a + c * m.b, b * m.a + d * m.b,     a * m.c + c * m.d,
            b * m.c + d * m.d, a * m.e + c * m.f + e, b * m.e + d * m.f + f};
}

// Root of the area factor: the scales 2 and 8 give 4. Mirroring makes the determinant negative,
// hence the abs.
float Matrix::Scale() const {
    return std::sqrt(std::abs(a * d - b * c));
}

// Scales first, then turns, then moves. As y points down, positive degrees turn clockwise: at 90
// the x axis points down the screen.
Matrix Matrix::Place(Point at, float scaleX, float scaleY, float degrees) {
    float angle = degrees * 3.14159265f / 180;
    float cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * scaleX, sine * scaleX, -sine * scaleY, cosine * scaleY, at.x, at.y};
}

Path::Path(std::string_view svg) {
    std::string text(svg);   // strtof needs an end.
    const char* at = text.c_str();
    char command = 'M';
    auto number = [&at] {
        while (*at == ' ' || *at == ',')
            ++at;
        char* end = nullptr;
        float value = std::strtof(at, &end);
        // At the end of the text it stays on the closing zero, so numbers that are missing there
        // read as 0.
        at = end > at ? end : at + (*at != 0);   // A stray letter is skipped, not read for ever.
        return value;
    };
    auto point = [&number] {
        // x is read in a statement of its own, because the text has it before y.
        float x = number();
        return Point{x, number()};
    };
    while (true) {
        while (*at == ' ')
            ++at;
        if (*at == 0) return;
        // Without a new letter the last command goes on: "L 1 2 3 4" draws two lines, while
        // further pairs after an M are further moves.
        if (*at >= 'A' && *at <= 'Z') command = *at++;
        switch (command) {
            case 'M':
                Move(point());
                break;
            case 'L':
                Line(point());
                break;
            case 'H':
                Line({number(), last_.y});
                break;
            case 'V':
                Line({last_.x, number()});
                break;
            case 'Q': {
                // Named first, since the order in which a call's arguments are evaluated isn't
                // fixed.
                Point control = point();
                Quad(control, point());
                break;
            }
            case 'C': {
                Point control1 = point(), control2 = point();
                Curve(control1, control2, point());
                break;
            }
            case 'A': {
                float radius = number();
                Arc(radius, point());
                break;
            }
            default:
                // Closing reads no text. If the command stayed, a number after the Z would never
                // be consumed and the loop would not end.
                Close(), command = 'M';
                break;
        }
    }
}

Path& Path::Move(Point to) {
    pieces_.push_back({'M', {}, {}, to});
    start_ = last_ = to;
    return *this;
}

Path& Path::Line(Point to) {
    pieces_.push_back({'L', {}, {}, to});
    last_ = to;
    return *this;
}

Path& Path::Quad(Point control, Point to) {
    // The cubic with exactly the same shape: its controls lie two thirds of the way to the single
    // one. From (0, 0) over (30, 60) to (60, 0) they are (20, 40) and (40, 40).
    return Curve(last_ + (control - last_) * (2 / 3.0f), to + (control - to) * (2 / 3.0f), to);
}

Path& Path::Curve(Point control1, Point control2, Point to) {
    pieces_.push_back({'C', control1, control2, to});
    last_ = to;
    return *this;
}

Path& Path::Arc(float radius, Point to) {
    Point chord = to - last_;
    float half = std::hypot(chord.x, chord.y) / 2;
    // No chord, no direction: an arc to the same point adds nothing. Box relies on this for sharp
    // corners.
    if (half <= 0) return *this;
    // A radius too small to span the chord grows to a half circle.
    radius = std::max(radius, half);
    float toCentre = std::sqrt(radius * radius - half * half) / (2 * half);
    // The centre lies on the chord's perpendicular through its middle. From (0, 0) to (10, 10)
    // with radius 10, half is 7.07 and toCentre 0.5, which gives (0, 10).
    Point centre = (last_ + to) * 0.5f + Point{-chord.y, chord.x} * toCentre;
    float turn = 2 * std::asin(std::min(1.0f, half / radius));
    // One cubic is close enough for a quarter turn, 1.57; up to a half turn takes two.
    int parts = turn > 1.6f ? 2 : 1;
    float step = turn / parts, reach = 4 / 3.0f * std::tan(step / 4);
    float cosine = std::cos(step), sine = std::sin(step);
    Point spoke = last_ - centre;
    for (int i = 0; i < parts; ++i) {
        Point next{spoke.x * cosine - spoke.y * sine, spoke.x * sine + spoke.y * cosine};
        Curve(centre + spoke + Point{-spoke.y, spoke.x} * reach,
              centre + next - Point{-next.y, next.x} * reach, centre + next);
        spoke = next;
    }
    return *this;
}

Path& Path::Close() {
    // Filling joins the ends anyway, but a stroked outline gets its last side only through this
    // piece.
    pieces_.push_back({'Z', {}, {}, start_});
    last_ = start_;
    return *this;
}

std::vector<std::vector<Point>> Path::Flatten(const Matrix& to) const {
    constexpr float kTolerance = 0.12f;   // Pixels.
    std::vector<std::vector<Point>> parts;
    for (const Piece& piece : pieces_) {
        // Moved to pixels before splitting, so the tolerance holds at whatever scale the shape is
        // drawn.
        Point end = to(piece.end);
        if (piece.kind == 'M' || parts.empty()) {
            parts.push_back({end});
            continue;
        }
        std::vector<Point>& part = parts.back();
        if (piece.kind == 'C') {
            Point p0 = part.back(), p1 = to(piece.control1), p2 = to(piece.control2);
            Point bend1 = p0 - p1 * 2 + p2, bend2 = p1 - p2 * 2 + end;
            float bend = std::max(std::hypot(bend1.x, bend1.y), std::hypot(bend2.x, bend2.y));
            // A cubic cut into n pieces strays from them by at most 0.75 * bend / n². A bend of 5
            // pixels gives a root of 5.6 and so 6 steps; a straight one gets 1.
            int steps = std::clamp(int(std::sqrt(bend * 0.75f / kTolerance)) + 1, 1, 60);
            for (int i = 1; i < steps; ++i) {
                float t = float(i) / steps, u = 1 - t;
                part.push_back(p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) +
                               end * (t * t * t));
            }
        }
        part.push_back(end);
    }
    return parts;
}

Path Path::Ellipse(Point c, float rx, float ry) {
    constexpr float k = 0.5523f;   // Four curves with this reach look like a circle.
    Path path;
    path.Move({c.x - rx, c.y});
    path.Curve({c.x - rx, c.y - ry * k}, {c.x - rx * k, c.y - ry}, {c.x, c.y - ry});
    path.Curve({c.x + rx * k, c.y - ry}, {c.x + rx, c.y - ry * k}, {c.x + rx, c.y});
    path.Curve({c.x + rx, c.y + ry * k}, {c.x + rx * k, c.y + ry}, {c.x, c.y + ry});
    path.Curve({c.x - rx * k, c.y + ry}, {c.x - rx, c.y + ry * k}, {c.x - rx, c.y});
    return path;
}

Path Path::Box(float x, float y, float w, float h, float corner) {
    // A corner can't take more than half of the shorter side.
    float r = std::min({corner, w / 2, h / 2});
    Path path;
    path.Move({x + r, y}).Line({x + w - r, y}).Arc(r, {x + w, y + r}).Line({x + w, y + h - r});
    path.Arc(r, {x + w - r, y + h}).Line({x + r, y + h}).Arc(r, {x, y + h - r});
    return path.Line({x, y + r}).Arc(r, {x + r, y});
}

void Path::Follow(std::span<const Point> points) {
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        // At both ends the missing neighbour is replaced by the end point itself.
        Point before = points[i ? i - 1 : 0], from = points[i], to = points[i + 1];
        Point after = points[std::min(i + 2, points.size() - 1)];
        // The direction at a point is that from its neighbour before to the one after, so two
        // curves meet there without a kink. For (0, 0), (60, 0), (120, 60) the controls around the
        // middle point are (40, -10) and (80, 10), on one line with it.
        Curve(from + (to - before) * (1 / 6.0f), to - (after - from) * (1 / 6.0f), to);
    }
}

Path Path::Smooth(std::span<const Point> points) {
    Path path;
    // There must be at least one point.
    path.Move(points.front()).Follow(points);
    return path;
}

Path Path::Between(std::span<const Point> upper, std::span<const Point> lower) {
    Path path = Smooth(upper);
    // Both lines are given in the same direction; the lower one is walked backwards so that the
    // outline goes round without crossing itself.
    std::vector<Point> back(lower.rbegin(), lower.rend());
    path.Line(back.front()).Follow(back);
    return path.Close();
}

Path Path::Ribbon(std::span<const Step> steps) {
    std::vector<Point> left, right;
    for (const Step& step : steps) {
        // The breadth is laid out level, whichever way the steps lead.
        left.push_back({step.x - step.width / 2, step.y});
        right.push_back({step.x + step.width / 2, step.y});
    }
    return Between(left, right);
}

Path Path::Bend(std::span<const Step> steps, float broader) {
    constexpr float kFlat = 0.62f;   // The ground is seen from the side.
    std::vector<Point> left, right;
    for (size_t i = 0; i < steps.size(); ++i) {
        const Step &before = steps[i ? i - 1 : 0],
                   &after = steps[std::min(i + 1, steps.size() - 1)];
        // The way's direction as on the ground, with the flattening of y undone.
        Point along{after.x - before.x, (after.y - before.y) / kFlat};
        // The lower bound keeps a step whose neighbours coincide from dividing by zero.
        float half = steps[i].width * broader / 2 / std::max(1.0f, std::hypot(along.x, along.y));
        // At right angles on the ground, then flattened again. A width of 40 stays 40 where the
        // way leads straight down, and is 24.8 high where it runs sideways.
        Point at{steps[i].x, steps[i].y}, aside{along.y * half, -along.x * half * kFlat};
        left.push_back(at - aside), right.push_back(at + aside);
    }
    return Between(left, right);
}

}   // namespace Painting
