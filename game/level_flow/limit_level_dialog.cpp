#include "game/level_flow/limit_level_dialog.h"

#include "engine/core/scene_class.h"
#include "game/play/play_mode.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(LimitLevelDialog, Dialog)

void LimitLevelDialog::OnStart() {
    Dialog::OnStart();
    // English goes on counting in the middle of a world: its last level stays the newest one. Packs
    // end here, too.
    if (CUtils::GetIDLanguage() == 0 && ConfigController::instance.playMode == PlayMode::MAIN)
        ConfigController::SetLevelMaxReached(Const::TotalLevelEn - 1);
}

void LimitLevelDialog::Close() {
    Dialog::Close();
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}
