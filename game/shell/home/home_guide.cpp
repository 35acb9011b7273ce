#include "game/shell/home/home_guide.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"

SCENE_CLASS(HomeGuide, GuideVeil)

namespace {

constexpr float kMessage = 150;   // Above the button.
constexpr float kMargin = 12;     // To the screen's edges.

}   // namespace

void HomeGuide::Point(Button& button, Text text) {
    AskFor(button, std::move(text));
}

void HomeGuide::OnStart() {
    Listen(touchedBeside, [this] { Close(); });
}

void HomeGuide::Arrange() {
    GuideVeil::Arrange();
    if (IsOpen() && (!Asked() || !Asked()->Active())) Close();   // Its event has ended.
    const float reach = (Size().x - message->size.x) / 2 - kMargin;
    message->anchor = {0.5f, 0.5f};
    message->position = {std::clamp(glow->position.x, -reach, reach), glow->position.y + kMessage};
}
