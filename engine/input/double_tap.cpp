/*
 * Remembers the last tap and what lay under it. Each frame PassFrame adds to the time since,
 * EndsAt compares a new touch with that tap, and Follow then takes in the phase.
 */
#include "engine/input/double_tap.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"

namespace {

constexpr double kLongestFrame = 0.1;   // While a scene loads, nobody sees what they tap.

}   // namespace

void DoubleTap::PassFrame() {
    // A frame of 2 seconds counts as 0.1.
    since_ += std::min(Clock::RealTime() - lastFrame_, kLongestFrame);
    lastFrame_ = Clock::RealTime();
}

void DoubleTap::Follow(TouchPhase phase, Vec2 position) {
    if (phase == TouchPhase::Began) {
        Component* touched = Input::TopAt(position);
        now_ = Tap{.position = position, .touched = touched, .onNothing = !touched};
    } else if (phase == TouchPhase::Ended) {
        // A finger that strayed has emptied `now_`, so a drag leaves no tap behind.
        last_ = std::exchange(now_, std::nullopt);
        since_ = 0;
    } else if (phase == TouchPhase::Cancelled ||
               (now_ && (position - now_->position).Length() > kPlace)) {
        now_.reset();
    }
}

void DoubleTap::Forget() {
    last_.reset();
}

bool DoubleTap::EndsAt(Vec2 position) const {
    // Both places must have changed: two quick taps on one lasting button both count.
    return last_ && since_ < kSeconds && (position - last_->position).Length() <= kPlace &&
           !IsStillAt(position, *last_) && !IsStillAt(last_->position, *last_);
}

bool DoubleTap::IsStillAt(Vec2 position, const Tap& tap) {
    const Component* top = Input::TopAt(position);
    return tap.onNothing ? !top : top && tap.touched == top;
}
