/*
 * Both buttons share one path: the callback of the choice runs first, if set, and closing comes
 * last.
 */
#include "game/shell/yes_no_dialog.h"

#include "engine/core/scene_class.h"

SCENE_CLASS(YesNoDialog, Dialog, OnYesClick, OnNoClick)

void YesNoDialog::OnYesClick() {
    Answer(onYesClick);
}
void YesNoDialog::OnNoClick() {
    Answer(onNoClick);
}

void YesNoDialog::Answer(const std::function<void()>& action) {
    if (action) action();
    PlayButton();
    Close();
}
