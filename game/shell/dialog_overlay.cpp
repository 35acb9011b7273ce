/*
 * Fades the dimming in or out whenever dialogs open or close, asking DialogController each time
 * whether it is needed. A newly loaded scene starts with it hidden at once, without a fade.
 */
#include "game/shell/dialog_overlay.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/picture.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(DialogOverlay, Component, overlay)

void DialogOverlay::OnStart() {
    Listen(DialogController::instance->onDialogsOpened, [this] { Follow(); });
    Listen(DialogController::instance->onDialogsClosed, [this] { Follow(); });
    Listen(Scenes::onLoaded, [this](int) {
        KillTweens(*overlay);
        overlay->color.a = 0;
        overlay->Hide();
    });
}

void DialogOverlay::OpenOverlay() {
    // A closing fade still under way would hide the overlay at its end, so it is stopped first.
    KillTweens(*overlay);
    overlay->Show();
    ColorAlphaTo(*overlay, Dialog::kDimming, 0.3f);
}

void DialogOverlay::CloseOverlay() {
    KillTweens(*overlay);
    ColorAlphaTo(*overlay, 0, 0.25f).Then([this] { overlay->Hide(); });
}

void DialogOverlay::Follow() {
    DialogController::instance->NeedsOverlay() ? OpenOverlay() : CloseOverlay();
}
