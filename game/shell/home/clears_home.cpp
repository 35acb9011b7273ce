/*
 * Fades home's title and button blocks out when its dialog is enabled, and back in when that
 * closes or is disabled.
 */
#include "game/shell/home/clears_home.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/shell/dialog.h"
#include "game/shell/home/home_controller.h"

SCENE_CLASS(ClearsHome, Behaviour)

namespace {

constexpr float kFades = 0.2f;   // Seconds.

}   // namespace

void ClearsHome::OnStart() {
    // Brings the blocks back on closing, without waiting for OnDisable; an owner that is no Dialog
    // has OnDisable alone.
    if (auto* dialog = dynamic_cast<Dialog*>(&Owner()))
        Listen(dialog->onDialogClosed, [](Dialog&) { ShowButtons(true); });
}

void ClearsHome::ShowButtons(bool shown) {
    auto& home = HomeController::instance;
    if (!home || home->IsLeaving()) return;
    for (auto& block : {home->titleGame, home->leftBlock, home->rightBlock, home->bottomBlock})
        if (block) FadeTo(*block, shown ? 1 : 0, kFades);
}
