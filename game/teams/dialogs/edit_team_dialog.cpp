/*
 * Puts the player's own team into a form, hands what the form reads back to TeamClient, and on
 * success runs the callback given to Open before closing. That callback waits in a static, because
 * Open runs before the dialog's scene is there to hold it.
 */
#include "game/teams/dialogs/edit_team_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/teams/rows/team_form.h"
#include "game/teams/team_client.h"
#include "game/ui/toast.h"

SCENE_CLASS(EditTeamDialog, Dialog, form, saveButton, Save)

void EditTeamDialog::Open(std::function<void()> saved) {
    saved_ = std::move(saved);
    DialogController::instance->ShowDialog(DialogType::EditTeamDialog, DialogShow::OVER_CURRENT);
}

void EditTeamDialog::OnStart() {
    Dialog::OnStart();
    if (const auto& team = TeamClient::Own().Team()) form->Fill(*team);
}

void EditTeamDialog::Save() {
    const auto team = form->Read();
    if (!team) return;
    // Locked until the answer comes, so a second tap can't send the same change twice.
    saveButton->interactable = false;
    TeamClient::Own().ChangeTeamInfor(*team, IfAlive([this](bool ok) {
        saveButton->interactable = true;
        Toast::ShowMessage(Text::Key(ok ? "toast_edit_team_success" : "toast_edit_team_fail"));
        if (!ok) return;
        saved_();
        Close();
    }));
}
