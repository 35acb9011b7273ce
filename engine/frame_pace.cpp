#include "engine/frame_pace.h"

namespace {

constexpr double kFrame = 1.0 / 60;
constexpr int kUsualRate = 60;
constexpr int kFastInARow = 10;   // The driver takes the first few pictures without waiting.

}   // namespace

void FramePace::Begin(int picturesPerSecond) {
    shortest_ = 0.8 / (picturesPerSecond > 0 ? picturesPerSecond : kUsualRate);
    fast_ = 0;
}

double FramePace::Rest(double now) {
    const double took = now - std::exchange(last_, now);
    if (fast_ < kFastInARow) {
        fast_ = took < shortest_ ? fast_ + 1 : 0;
        next_ = now;
        return 0;
    }
    next_ = std::max(next_ + kFrame, now);   // A late frame isn't made up for.
    return next_ - now;
}
