#include "game/shell/home/home_guide.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/input/touch.h"
#include "engine/ui/plate.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(HomeGuide, Component, glow, hand, message)

namespace {

constexpr Vec2 kHand{46, -34};    // From the button's middle: its finger touches the lower right.
constexpr float kMessage = 150;   // Above it.
constexpr float kMargin = 12;     // To the screen's edges.
constexpr float kFade = 0.3f;

}   // namespace

void HomeGuide::Point(Component& button, Text text) {
    if (button_) button_->PutBack();
    button_ = button;
    button.Raise(Layer::UI, 3);
    message->SetText(std::move(text));
    Show();
    FadeTo(*this, 0, kFade).From();
}

void HomeGuide::OnFrame() {
    if (!Touch::Began() || DialogController::instance->IsDialogShowing()) return;
    if (button_) button_->PutBack();
    Hide();
}

void HomeGuide::Arrange() {
    if (!button_) return;
    const Vec2 at = FromWorld(button_->WorldArea().Middle());
    const float reach = (Size().x - message->size.x) / 2 - kMargin;
    glow->position = at;
    hand->position = at + kHand;
    message->position = {std::clamp(at.x, -reach, reach), at.y + kMessage};
}
