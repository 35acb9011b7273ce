/*
 * Supplies the shapes of motion as plain functions without state. Eased turns a share of time into
 * a share of the way, which the animator uses to blend between two keys. SmoothPath lays a curve
 * through a few points, and PathLength adds up the straight stretches between points.
 */
#include "engine/anim/curves.h"

#include <numbers>

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

}   // namespace

float Eased(Ease ease, float t, float overshoot) {
    // The ends are exact, which formulas such as the exponential one wouldn't give by themselves:
    // it still has 1/1024 near 0.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    // In-and-out curves are the in-curve at double speed and then its mirror image.
    auto inOut = [t](auto in) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; };
    auto power = [](int n) {
        return [n](float x) {
            float result = x;
            for (int i = 1; i < n; ++i)
                result *= x;
            return result;
        };
    };
    auto sine = [](float x) { return 1 - std::cos(x * kPi / 2); };
    auto expo = [](float x) { return x <= 0 ? 0 : std::exp2(10 * x - 10); };
    // Dips below 0 before it rises: with the default overshoot, 0.5 gives about -0.088.
    auto back = [](float s) { return [s](float x) { return x * x * ((s + 1) * x - s); }; };
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InQuad:
            return power(2)(t);
        case Ease::OutQuad:
            // Out-curves are the in-curve turned around: at 0.5 this gives 1 - 0.25 = 0.75.
            return 1 - power(2)(1 - t);
        case Ease::InOutQuad:
            return inOut(power(2));
        case Ease::InCubic:
            return power(3)(t);
        case Ease::OutCubic:
            return 1 - power(3)(1 - t);
        case Ease::InOutCubic:
            return inOut(power(3));
        case Ease::InQuart:
            return power(4)(t);
        case Ease::OutQuart:
            return 1 - power(4)(1 - t);
        case Ease::InOutQuart:
            return inOut(power(4));
        case Ease::InSine:
            return sine(t);
        case Ease::OutSine:
            return 1 - sine(1 - t);
        case Ease::InOutSine:
            return inOut(sine);
        case Ease::InExpo:
            return expo(t);
        case Ease::OutExpo:
            return 1 - expo(1 - t);
        case Ease::InBack:
            return back(overshoot)(t);
        case Ease::OutBack:
            return 1 - back(overshoot)(1 - t);
        case Ease::InOutBack:
            // Halving the in-curve also halves its dip; the larger overshoot deepens it again.
            return inOut(back(overshoot * 1.525f));
        case Ease::OutElastic:
            // Swings around 1 and dies down: at 0.15 it stands at about 1.35.
            return 1 + std::exp2(-10 * t) * std::sin((t * 10 - 0.75f) * kPi / 1.5f);
        case Ease::OutBounce: {
            // Four parabolas: where each touches the ground, and how high the ball stays under 1.
            constexpr float kSteep = 7.5625f;
            struct Hop {
                float until, middle, rest;
            };
            for (Hop hop : {Hop{1 / 2.75f, 0, 0}, Hop{2 / 2.75f, 1.5f / 2.75f, 0.75f},
                            Hop{2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}}) {
                // The first hop that ends after `t` applies. At 0.5 that is the second, which
                // gives 0.015625 + 0.75.
                if (t < hop.until) return kSteep * (t - hop.middle) * (t - hop.middle) + hop.rest;
            }
            float x = t - 2.625f / 2.75f;
            return kSteep * x * x + 0.984375f;
        }
    }
    return t;
}

std::vector<Vec2> SmoothPath(std::span<const Vec2> points, int perPoint) {
    size_t count = points.size();
    if (count == 0 || perPoint <= 0) return {};
    // One more point on each side gives the curve its direction at the ends.
    std::vector<Vec2> knots(count + 2, points[0]);
    std::ranges::copy(points, knots.begin() + 1);
    if (count > 1) {
        bool closed = points.front() == points.back();
        // A closed curve takes its neighbour from across the seam, skipping the repeated point. An
        // open one is extended straight on: 10 and 14 put 6 in front.
        knots.front() = closed ? points[count - 2] : points[0] * 2 - points[1];
        knots.back() = closed ? points[1] : points[count - 1] * 2 - points[count - 2];
    }

    size_t total = (count + 2) * static_cast<size_t>(perPoint);
    size_t pieces = std::max<size_t>(1, count - 1);
    std::vector<Vec2> path(total, points[0]);
    if (count == 1) return path;
    for (size_t i = 1; i <= total; ++i) {
        float along = static_cast<float>(i * pieces) / static_cast<float>(total);
        // The last step lands exactly on `pieces`, one too far; kept in the last piece, it has `t`
        // 1 and gives the end point. With 3 points and `perPoint` 2, step 5 of 10 meets the middle
        // one.
        size_t piece = std::min(static_cast<size_t>(along), pieces - 1);
        float t = along - static_cast<float>(piece);
        Vec2 a = knots[piece], b = knots[piece + 1], c = knots[piece + 2], d = knots[piece + 3];
        path[i - 1] = (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                       (b * 3 - a - c * 3 + d) * (t * t * t)) *
                      0.5f;
    }
    return path;
}

float PathLength(std::span<const Vec2> points) {
    // Fewer than two points give 0. The result of SmoothPath lacks its start, so the stretch up to
    // its first point isn't counted.
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i)
        length += Distance(points[i - 1], points[i]);
    return length;
}
