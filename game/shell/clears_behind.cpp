/*
 * Counts the dialogs that want a clear background and fades home's blocks and the dialog below to
 * match.
 */
#include "game/shell/clears_behind.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/home/home_controller.h"

SCENE_CLASS(ClearsBehind, Behaviour)

namespace {

constexpr float kFades = 0.2f;   // Seconds.

int seen = 0;   // One may take another's place, or lie over it.

}   // namespace

void ClearsBehind::OnStart() {
    if (auto* dialog = dynamic_cast<Dialog*>(&Owner()))
        Listen(dialog->onDialogClosed, [this](Dialog&) { Clear(false); });
}

void ClearsBehind::Clear(bool clears) {
    // Closing calls this by the signal and again by OnDisable; the second call ends here, or
    // `seen` would drop twice.
    if (std::exchange(clears_, clears) == clears) return;
    const auto& dialogs = DialogController::instance;
    if (clears && dialogs) below_ = dialogs->Below(Owner());
    if (below_) FadeTo(*below_, clears ? 0 : 1, kFades);
    seen += clears ? 1 : -1;
    auto& home = HomeController::instance;
    if (!home || home->IsLeaving()) return;
    // With two such dialogs open, closing one takes `seen` from 2 to 1 and home stays faded.
    for (auto& block : {home->titleGame, home->leftBlock, home->rightBlock, home->bottomBlock})
        if (block) FadeTo(*block, seen > 0 ? 0 : 1, kFades);
}
