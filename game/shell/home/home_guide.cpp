#include "game/shell/home/home_guide.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"

SCENE_CLASS(HomeGuide, GuideVeil)

namespace {

// Where the message stands, seen from the button: between the columns, above the large button in
// the lower half, or below what stands in the upper one.
constexpr float kBeside = -14;
constexpr float kAbove = 286;
constexpr float kBelow = -190;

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
    const bool isAtSide = std::abs(glow->position.x) > message->size.x / 2;
    const float away = isAtSide ? kBeside : glow->position.y > 0 ? kBelow : kAbove;
    message->position = {0, glow->position.y + away};
}
