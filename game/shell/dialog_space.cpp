/*
 * Finds or creates the component that dialogs stand in, and refits its scale and margins every
 * frame to what FreeArea leaves. The top and sides follow at once, while the foot glides by way of
 * raised_.
 */
#include "game/shell/dialog_space.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "game/ui/free_area.h"

SCENE_CLASS(DialogSpace, Behaviour)

namespace {

constexpr std::string_view kName = "dialogs";
constexpr float kFoot = 75;      // Dialogs leave it free themselves.
constexpr float kApart = 24;     // From what lies below them.
constexpr float kRising = 120;   // A second, when a banner comes or goes.

float Raised() {
    const float taken = FreeArea::Taken().bottom;
    // With 90 taken, dialogs rise by 90 + 24 - 75 = 39; with 40 the sum is negative and they stay.
    return taken > 0 ? std::max(0.0f, taken + kApart - kFoot) : 0;
}

}   // namespace

Component& DialogSpace::Get() {
    Component& scene = Scenes::Root() ? *Scenes::Root() : Scenes::Persistent();
    const auto children = scene.Children();
    const auto found = std::ranges::find(children, kName, &Component::name);
    Component& space = found != children.end() ? **found : scene.Add(kName);
    if (found == children.end()) {
        space.fill = Component::Fill::Both;
        space.Attach<DialogSpace>();
    }
    space.SetSiblingIndex(scene.ChildCount() - 1);   // Over all that has come since.
    return space;
}

void DialogSpace::OnCreate() {
    // Begins at its target, so a new space doesn't glide into place.
    raised_ = Raised();
    Fit();
}

void DialogSpace::OnFrame() {
    const float step = kRising * Clock::Delta();
    // Moves towards the target by at most one step: 2 units in a frame of 1/60 second.
    raised_ = std::clamp(Raised(), raised_ - step, raised_ + step);
    Fit();
}

void DialogSpace::Fit() {
    const Sides taken = FreeArea::Taken();
    const Vec2 free = Screen::Size() - Vec2{taken.left + taken.right, taken.top + raised_};
    const float fits =
        std::min({1.0f, free.x / Screen::kReference.x, free.y / Screen::kReference.y});
    // At a scale of 0.8, a free width of 800 gets 100 more on each side: 1000 * 0.8 fills the 800
    // again.
    const Vec2 wider = free * (1 / fits - 1) / 2;   // It shrinks to its middle.
    Owner().scale = {fits, fits};
    Owner().margins = {taken.left - wider.x, taken.top - wider.y, taken.right - wider.x,
                       raised_ - wider.y};
}
