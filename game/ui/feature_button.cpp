#include "game/ui/feature_button.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"

SCENE_CLASS(FeatureButton, Button, tag, lock, offline, badge)

namespace {

constexpr float kPale = 0.45f;   // The picture of what can't be entered.
constexpr float kDot = 0.6f;     // As large as a badge with a number.

}   // namespace

void FeatureButton::SetState(State state) {
    state_ = state;
    lock->SetActive(state == State::Closed);
    offline->SetActive(state == State::Offline);
    if (icon) icon->color.a = state == State::Open ? 1 : kPale;
}

void FeatureButton::ShowNews(bool any, Text count) {
    badge->SetActive(any);
    const float size = count == Text() ? kDot : 1;
    badge->scale = {size, size};
    badge->SetText(std::move(count));
}

void FeatureButton::OnCreate() {
    Button::OnCreate();
    if (icon) icon->SetSiblingIndex(0);   // Below the badge and whatever a layout puts on it.
}

void FeatureButton::Arrange() {
    tag->SetActive(label->GetText() != Text());
    Plate::Arrange();
}
