/*
 * Closes like any dialog, then calls the controller's `onDialogsClosed` from here itself.
 */
#include "game/shell/settings/no_internet_connection_dialog.h"

#include "engine/core/scene_class.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(NoInternetConnectionDialog, Dialog)

void NoInternetConnectionDialog::Close() {
    Dialog::Close();
    DialogController::instance->onDialogsClosed();
}
