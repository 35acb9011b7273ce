#pragma once

#include <span>
#include <vector>

#include "engine/core/math.h"

// How a motion spreads over its time.
enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InBack,
    OutBack,
    InOutBack,
    OutElastic,
    OutBounce
};

// The part of the way that is done at part `t` of the time. Only the Back curves overshoot.
float Eased(Ease ease, float t, float overshoot = 1.70158f);

// Points of a smooth curve through `points`: (count + 2) x `perPoint` of them at even parameters,
// without its start. A curve that ends where it began is closed.
std::vector<Vec2> SmoothPath(std::span<const Vec2> points, int perPoint);
float PathLength(std::span<const Vec2> points);
