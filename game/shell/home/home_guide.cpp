#include "game/shell/home/home_guide.h"

#include "engine/core/scene_class.h"
#include "engine/input/touch.h"
#include "engine/ui/plate.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(HomeGuide, GuideVeil)

namespace {

constexpr float kMessage = 150;   // Above the button.
constexpr float kMargin = 12;     // To the screen's edges.

}   // namespace

void HomeGuide::Point(Component& button, Text text) {
    Shine(button);
    Touch(button);
    Say(std::move(text));
    Open();
}

void HomeGuide::OnFrame() {
    if (Touch::Began() && !DialogController::instance->IsDialogShowing()) Close();
}

void HomeGuide::Arrange() {
    GuideVeil::Arrange();
    const float reach = (Size().x - message->size.x) / 2 - kMargin;
    message->anchor = {0.5f, 0.5f};
    message->position = {std::clamp(glow->position.x, -reach, reach), glow->position.y + kMessage};
}
