/*
 * Leaves the program on `Quit`, and merely closes the dialog on `Continue`.
 */
#include "game/shell/quit_game_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/program.h"

SCENE_CLASS(QuitGameDialog, YesNoDialog, Quit, Continue)

void QuitGameDialog::Quit() {
    Program::Quit();
}
void QuitGameDialog::Continue() {
    Close();
}
