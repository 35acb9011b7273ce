#include "game/shell/settings/no_internet_connection_dialog.h"

#include "engine/core/scene_class.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(NoInternetConnectionDialog, Dialog)

void NoInternetConnectionDialog::OnStart() {
    Dialog::OnStart();
    RealtimeDBController::LookAgain();
}

void NoInternetConnectionDialog::Close() {
    Dialog::Close();
    DialogController::instance->onDialogsClosed();
}
