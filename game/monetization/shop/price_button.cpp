/*
 * Remembers where a press began and drops the click once the touch's path strays too far.
 */
#include "game/monetization/shop/price_button.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/input/input.h"

SCENE_CLASS(PriceButton, Button)

namespace {

constexpr float kFingertip = 44;   // Canvas units: twice what an honest thumb wavers.

}   // namespace

void PriceButton::OnPress(const Pointer& pointer) {
    Button::OnPress(pointer);
    start_ = pointer.start;
}

void PriceButton::OnFrame() {
    if (!start_) return;
    const bool wanders = std::ranges::any_of(
        Touch::Path(), [this](Vec2 point) { return (point - *start_).Length() > kFingertip; });
    // Each point counts: a finger that went 50 units away and came back has lost its click.
    if (wanders) Input::ForgetClick();
    if (wanders || !Touch::Down()) start_.reset();
}
