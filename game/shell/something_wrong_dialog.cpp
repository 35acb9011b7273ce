/*
 * Closes like other dialogs, then loads the home scene, whoever asked for the closing.
 */
#include "game/shell/something_wrong_dialog.h"

#include "engine/core/scene_class.h"
#include "game/state/const.h"
#include "game/state/cutils.h"

SCENE_CLASS(SomethingWrongDialog, Dialog)

void SomethingWrongDialog::Close() {
    Dialog::Close();
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}
