#include "tests/stage/player.h"

#include "engine/core/screen.h"
#include "game/developer/hand.h"
#include "game/play/board_base.h"
#include "game/play/drawer_base.h"
#include "game/shell/dialog_controller.h"

void AnswerGuides(Stage& stage) {
    constexpr int kPatience = 30;
    for (int i = 0; i < kPatience && !BoardBase::current->LevelComplete(); ++i) {
        if (DialogController::instance->IsDialogShowing()) {
            stage.Do("back");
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
            stage.Do("back");
        } else if (Hand::Asked()) {
            stage.Touch({Screen::ToPixels({0, 0})});
        } else {
            return;
        }
        stage.Wait(0.8f);
    }
}
