/*
 * Shows one team with its members and the buttons that fit the player's relation to it. Open
 * leaves the team in a static for OnStart, which sets the row filler and calls InitData. That
 * draws the facts and buttons at once and fills the member list when the users arrive. Joining and
 * leaving close the dialog once they succeed, whereas an edit draws it anew.
 */
#include "game/teams/dialogs/team_info_dialog.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "engine/ui/recycle_list.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/teams/dialogs/edit_team_dialog.h"
#include "game/teams/dialogs/team_question.h"
#include "game/teams/rows/player_in_team_item.h"
#include "game/teams/rows/team_facts.h"
#include "game/teams/teams_dialog.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamInfoDialog, Dialog, facts, members, buttonJoin, buttonPending, buttonLeave,
            btnEditTeam, btnFull, txtRequireLevel, JoinTeam, CancelJoin, ShowDialogConfirmLeaveTeam,
            EditTeamClick)

void TeamInfoDialog::Open(const TeamModel& team) {
    chosen_ = team;
    DialogController::instance->ShowDialog(DialogType::TeamInfoDialog, DialogShow::OVER_CURRENT);
}

void TeamInfoDialog::OnStart() {
    Dialog::OnStart();
    // Reads users_ and team_ when a row is filled, so it can be set before either is loaded.
    // Indexes count from 0 and ranks from 1.
    members->fillRow = [this](Component& row, int index) {
        static_cast<PlayerInTeamItem&>(row).Init(users_[index], index + 1, team_.ownerId);
    };
    InitData(chosen_);
}

void TeamInfoDialog::InitData(const TeamModel& team) {
    team_ = team;
    facts->Init(team);
    ShowButtons();
    TeamClient::Own().GetListUserModel(team.userIds, IfAlive([this](TeamClient::Users users) {
                                           // Highest score first. The sort is stable, so members
                                           // with equal scores keep the order they came in.
                                           std::ranges::stable_sort(users, std::greater(),
                                                                    &UserModel::score);
                                           users_ = std::move(users);
                                           // Set after users_ is replaced, because the filler
                                           // indexes users_ by row.
                                           members->SetCount(static_cast<int>(users_.size()));
                                       }));
}

// At most one of join, pending, full and the level text shows, and none of them to a player who
// has a team. Full goes before level, and level before pending: at level 40, a team with room that
// requires 50 shows only the level text, even if a request is waiting.
void TeamInfoDialog::ShowButtons() {
    const TeamClient& me = TeamClient::Own();
    const bool isOwn = me.HasTeam() && me.User().teamId == team_.id;
    const bool hasRoom = !me.HasTeam() && !team_.IsFull();
    const bool isAhead = me.User().level < team_.requiredLevel;
    const bool isPending = team_.IsPendingAccept(me.User().id);
    buttonLeave->SetActive(isOwn);
    btnEditTeam->SetActive(isOwn && me.IsOwner());
    btnFull->SetActive(!me.HasTeam() && team_.IsFull());
    txtRequireLevel->SetActive(hasRoom && isAhead);
    std::string require = DataMultiLanguage::Get("team_if_require");   // Of two lines in the rows.
    std::ranges::replace(require, '\n', ' ');
    txtRequireLevel->SetText(Join(require, ' ', team_.requiredLevel));
    buttonPending->SetActive(hasRoom && !isAhead && isPending);
    buttonJoin->SetActive(hasRoom && !isAhead && !isPending);
}

void TeamInfoDialog::JoinTeam() {
    buttonJoin->interactable = false;
    // The toast and the call to Follow are also due when the dialog has gone, so the lambda checks
    // self by hand instead of being wrapped in IfAlive.
    const auto answered = [self = Ref<TeamInfoDialog>(*this)](const auto& answer) {
        Toast::ShowMessage(answer.message);
        if (self && self->IsShowing()) {
            self->buttonJoin->interactable = true;
            if (answer.joined != TeamClient::Joined::Failed) self->Close();
        } else if (TeamsDialog::instance) {   // Closed meanwhile: what lies below follows.
            TeamsDialog::instance->Follow();
        }
    };
    TeamClient::Own().JoinTeam(team_.id, answered);
}

void TeamInfoDialog::CancelJoin() {
    TeamClient::Own().CancelJoinPendingTeam(team_.id, IfAlive([this](bool) { Close(); }));
}

void TeamInfoDialog::ShowDialogConfirmLeaveTeam() {
    Spawn<TeamQuestion>("team_question").Ask(Text::Key("leave_team_message"), [this] {
        LeaveTeam();
    });
}

void TeamInfoDialog::LeaveTeam() {
    // Unlocked again on either answer, so that a failed attempt can be repeated.
    buttonLeave->interactable = false;
    const auto left = [this](bool ok) {
        buttonLeave->interactable = true;
        Toast::ShowMessage(Text::Key(ok ? "toast_leave_team_success" : "toast_leave_team_error"));
        if (ok) Close();
    };
    TeamClient::Own().LeaveTeam(team_.id, IfAlive(left));
}

void TeamInfoDialog::EditTeamClick() {
    EditTeamDialog::Open(IfAlive([this] {
        // team_ is a copy from before the edit, so the dialog is redrawn from the client's team.
        if (const auto& team = TeamClient::Own().Team()) InitData(*team);
    }));
}
