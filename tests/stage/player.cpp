#include "tests/stage/player.h"

#include "engine/core/screen.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/developer/hand.h"
#include "game/monetization/ads_controller.h"
#include "game/play/board_base.h"
#include "game/play/drawer_base.h"
#include "game/shell/dialog_controller.h"

namespace {

// Few have no button for it; on some the back key does nothing.
void LeaveDialog(Stage& stage) {
    const Ref<Button> close = DialogController::instance->current->closeButton;
    if (close && Input::IsOpenToTouch(*close))
        stage.Touch({Screen::ToPixels(close->WorldPosition())});
    else
        stage.Do("back");
}

}   // namespace

void AnswerGuides(Stage& stage) {
    constexpr int kPatience = 30;
    for (int i = 0; i < kPatience && !BoardBase::current->LevelComplete(); ++i) {
        if (AdsController::IsAdOpen()) {
            stage.Wait(0.5f);   // A guide had asked for it.
        } else if (DialogController::instance->IsDialogShowing()) {
            LeaveDialog(stage);
        } else if (const Component* asked = Hand::Asked()) {
            stage.Touch({Screen::ToPixels(asked->WorldArea().Middle())});
        } else if (DrawerBase::current->IsOpen()) {
            return;
        }
        stage.Wait(0.5f);
    }
}

void LeavePrompts(Stage& stage) {
    constexpr int kMost = 5;
    for (int i = 0; i < kMost; ++i) {
        if (DialogController::instance->IsDialogShowing()) {
            LeaveDialog(stage);
        } else if (Hand::Asked()) {
            stage.Touch({Screen::ToPixels({0, 0})});
        } else {
            return;
        }
        stage.Wait(0.8f);
    }
}
