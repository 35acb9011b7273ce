#include "engine/draw/ribbon.h"

#include <numbers>

#include "engine/draw/canvas.h"

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

Vec2 Left(Vec2 direction) {
    return {-direction.y, direction.x};
}

Vec2 Turned(Vec2 v, float angle) {
    float c = std::cos(angle), s = std::sin(angle);
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}

// A band is a row of cuts across it. Each has four corners: the left edge's fade, its core, and
// the same on the right.
class Band {
public:
    Band(Canvas& canvas) : canvas_(canvas), half_(0.5f / canvas.PixelsPerUnit()) {}

    // `left` and `right` lead from the point to the edges, for a band of half-width 1.
    void Cut(const RibbonPoint& point, Vec2 left, Vec2 right, Vec2 along = {}) {
        float core = std::max(0.0f, point.width / 2 - half_), whole = point.width / 2 + half_;
        Color strong = point.color, none = point.color.WithAlpha(0);
        strong.a *= std::min(1.0f, point.width / (2 * half_));   // Thinner than a pixel: paler.
        vertices_.push_back({point.at + (left + along) * whole, none});
        vertices_.push_back({point.at + (left + along) * core, strong});
        vertices_.push_back({point.at + (right + along) * core, strong});
        vertices_.push_back({point.at + (right + along) * whole, none});
        int at = static_cast<int>(vertices_.size()) - 8;
        if (at < 0) return;
        for (int i = at; i < at + 3; ++i) {
            indices_.insert(indices_.end(), {i, i + 1, i + 5, i, i + 5, i + 4});
        }
    }

    // A half circle, from the tip to the band or from the band to the tip.
    void End(const RibbonPoint& point, Vec2 direction, bool start) {
        int steps = Steps(point, kPi / 2);
        Vec2 outwards = start ? -direction : direction;
        for (int i = 0; i <= steps; ++i) {
            float angle =
                kPi / 2 * static_cast<float>(start ? i : steps - i) / static_cast<float>(steps);
            Vec2 side = Left(direction) * std::sin(angle);
            Cut(point, side, -side, outwards * std::cos(angle));
        }
    }

    int Steps(const RibbonPoint& point, float angle) const {
        float pixels = point.width / 2 * canvas_.PixelsPerUnit();
        return std::clamp(static_cast<int>(std::abs(angle) * std::sqrt(pixels) * 1.2f) + 1, 1, 24);
    }

    void Draw() {
        canvas_.Mesh(vertices_, indices_);
        vertices_.clear();
        indices_.clear();
    }

private:
    Canvas& canvas_;
    float half_;
    std::vector<Vertex> vertices_;
    std::vector<int> indices_;
};

}   // namespace

void DrawRibbon(Canvas& canvas, std::span<const RibbonPoint> given, bool roundEnds) {
    std::vector<RibbonPoint> points;
    for (const RibbonPoint& point : given) {
        if (points.empty() || Distance(points.back().at, point.at) > 0.01f) points.push_back(point);
    }
    if (points.size() < 2) return;
    Band band(canvas);
    auto direction = [&](size_t from) {
        Vec2 step = points[from + 1].at - points[from].at;
        return step / step.Length();
    };
    Vec2 before = direction(0);
    if (roundEnds) {
        band.End(points[0], before, true);
    } else {
        band.Cut(points[0], Left(before), -Left(before));
    }
    for (size_t i = 1; i + 1 < points.size(); ++i) {
        const RibbonPoint& point = points[i];
        Vec2 after = direction(i);
        float turn = std::atan2(before.x * after.y - before.y * after.x,
                                before.x * after.x + before.y * after.y);
        // The inner edges meet at one point, as long as that lies beside both stretches.
        float reach = std::abs(std::tan(turn / 2)) * point.width / 2;
        float shorter =
            std::min(Distance(points[i - 1].at, point.at), Distance(point.at, points[i + 1].at));
        if (reach > shorter) {   // Sharper: two bands, one over the other.
            band.End(point, before, false);
            band.Draw();
            band.End(point, after, true);
        } else {
            Vec2 inner = Turned(Left(before), turn / 2) / std::cos(turn / 2);
            int steps = band.Steps(point, turn);
            for (int k = 0; k <= steps; ++k) {
                Vec2 side =
                    Turned(Left(before), turn * static_cast<float>(k) / static_cast<float>(steps));
                if (turn > 0) {
                    band.Cut(point, inner, -side);
                } else {
                    band.Cut(point, side, -inner);
                }
            }
        }
        before = after;
    }
    if (roundEnds) {
        band.End(points.back(), before, false);
    } else {
        band.Cut(points.back(), Left(before), -Left(before));
    }
    band.Draw();
}
