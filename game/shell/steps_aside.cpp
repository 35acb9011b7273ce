#include "game/shell/steps_aside.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(StepsAside, Behaviour)

namespace {

constexpr float kFades = 0.2f;   // Seconds, as are the next ones.
constexpr float kDialogLeaves = 0.1f;
constexpr float kComes = 0.3f;

}   // namespace

void StepsAside::OnStart() {
    comesUntil_ = Clock::Time() + kComes;
}

void StepsAside::OnFrame() {
    const auto* scene = BaseController::Live();
    const auto& dialogs = DialogController::instance;
    if (!dialogs || (scene && scene->IsLeaving())) return;
    const bool steps = dialogs->IsAnySeen();
    if (std::exchange(isAside_, steps) == steps) return;
    KillTweens(Owner(), Tweened::Alpha);          // The way back ends later than this one.
    if (steps && Clock::Time() < comesUntil_) {   // A dialog comes in its place.
        Owner().alpha = 0;
    } else {
        FadeTo(Owner(), steps ? 0 : 1, kFades).After(steps ? 0 : kDialogLeaves);
    }
}
