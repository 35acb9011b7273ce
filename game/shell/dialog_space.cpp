#include "game/shell/dialog_space.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "game/ui/free_area.h"

SCENE_CLASS(DialogSpace, Component)

namespace {

constexpr float kFoot = 75;      // Dialogs leave it free themselves.
constexpr float kApart = 24;     // From what lies below them.
constexpr float kRising = 120;   // A second, when a banner comes or goes.

float Raised() {
    const float taken = FreeArea::Taken().bottom;
    return taken > 0 ? std::max(0.0f, taken + kApart - kFoot) : 0;
}

}   // namespace

Component& DialogSpace::Get() {
    Component& scene = Scenes::Root() ? *Scenes::Root() : Scenes::Persistent();
    const auto children = scene.Children();
    const auto found = std::ranges::find_if(
        children, [](Component* child) { return dynamic_cast<DialogSpace*>(child); });
    Component& space = found != children.end() ? **found : scene.Add<DialogSpace>("dialogs");
    space.SetSiblingIndex(scene.ChildCount() - 1);   // Over all that has come since.
    return space;
}

void DialogSpace::OnCreate() {
    raised_ = Raised();
    Arrange();
}

void DialogSpace::Arrange() {
    const float step = kRising * Clock::Delta();
    raised_ = std::clamp(Raised(), raised_ - step, raised_ + step);
    const Sides taken = FreeArea::Taken();
    const Vec2 free = Screen::Size() - Vec2{taken.left + taken.right, taken.top + raised_};
    const float fits =
        std::min({1.0f, free.x / Screen::kReference.x, free.y / Screen::kReference.y});
    scale = {fits, fits};
    size = free / fits;
    position = {(taken.left - taken.right) / 2, (raised_ - taken.top) / 2};
}
