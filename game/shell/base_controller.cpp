#include "game/shell/base_controller.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(BaseController, Component, mainCanvasGroup, OnLoadScene)

BaseController* BaseController::Live() {
    return dynamic_cast<BaseController*>(Scenes::Root());
}

void BaseController::OnCreate() {
    DonotDestroyOnLoad::Create();
}

void BaseController::OnStart() {}

void BaseController::OnFrame() {
    auto& dialogs = DialogController::instance;
    if (!Input::BackPressed() || IsWinPanelOpen() || dialogs->IsDialogShowing()) return;
    switch (Scenes::Current()) {
        case 3:
        case 7:
            CUtils::LoadScene(1);
            break;
        case 1:
            dialogs->ShowDialog(DialogType::QuitGame, DialogShow::REPLACE_CURRENT);
            break;
        default:
            if (CUtils::GetIsShowGuideLevelOne()) {
                dialogs->ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
            }
    }
}

void BaseController::OnDestroy() {}

void BaseController::ShowMainCanvas() {
    if (mainCanvasGroup) mainCanvasGroup->alpha = 1;
}

void BaseController::OnLoadScene(int scene) {
    CUtils::LoadScene(scene);
}
