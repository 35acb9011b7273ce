/*
 * Fits the settings to the scene they are opened in and handles the ways out of them, to the home
 * scene or to the language choice.
 */
#include "game/shell/setting_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/ui/button.h"
#include "game/locale/language_control.h"
#include "game/play/board_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/ui/backgrounds/back_ground_controller.h"

SCENE_CLASS(SettingDialog, Dialog, language, home, OnBackHome, OnshowDialogSelectLanguage)

void SettingDialog::OnCreate() {
    Dialog::OnCreate();
    if (Scenes::Current() != Const::INDEX_SCENE_HOME) return;
    home->Hide();
    // The panel gives up the room of the hidden button, which has nowhere to lead from here.
    panel->size.y -= home->size.y + 24;
}

void SettingDialog::InitTextByLanguage() {
    language->SetSign(LanguageControl::GetFlag(idLanguage));
    language->SetAmount(LanguageControl::GetNameLanguage(idLanguage));
}

void SettingDialog::OnBackHome() {
    auto goHome = [] { CUtils::LoadScene(Const::INDEX_SCENE_HOME); };
    // While a board is in play its interface fades first, and the fade is handed the load. goHome
    // captures nothing, so it doesn't depend on this dialog, which closes right away.
    if (BoardBase::current) {
        BackGroundController::instance->FadeUI(goHome);
    } else {
        goHome();
    }
    Close();
}

void SettingDialog::OnshowDialogSelectLanguage() {
    Close();
    DialogController::instance->ShowDialog(DialogType::SelectLanguageDialog,
                                           DialogShow::REPLACE_CURRENT);
}
