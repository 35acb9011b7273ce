#include "game/teams/dialogs/team_info_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "engine/ui/recycle_list.h"
#include "game/shell/dialog_controller.h"
#include "game/teams/dialogs/edit_team_dialog.h"
#include "game/teams/dialogs/team_question.h"
#include "game/teams/rows/player_in_team_item.h"
#include "game/teams/rows/team_facts.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamInfoDialog, Dialog, facts, members, buttonJoin, buttonPending, buttonLeave,
            btnEditTeam, btnFull, JoinTeam, CancelJoin, ShowDialogConfirmLeaveTeam, EditTeamClick)

void TeamInfoDialog::Open(const TeamModel& team) {
    chosen_ = team;
    DialogController::instance->ShowDialog(DialogType::TeamInfoDialog, DialogShow::OVER_CURRENT);
}

void TeamInfoDialog::OnStart() {
    Dialog::OnStart();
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
                                           std::ranges::stable_sort(users, std::greater(),
                                                                    &UserModel::score);
                                           users_ = std::move(users);
                                           members->SetCount(static_cast<int>(users_.size()));
                                       }));
}

void TeamInfoDialog::ShowButtons() {
    const TeamClient& me = TeamClient::Own();
    const bool isOwn = me.HasTeam() && me.User().teamId == team_.id;
    const bool isFree = !me.HasTeam() && me.User().level >= team_.requiredLevel;
    const bool isPending = team_.IsPendingAccept(me.User().id);
    buttonLeave->SetActive(isOwn);
    btnEditTeam->SetActive(isOwn && me.IsOwner());
    btnFull->SetActive(isFree && team_.IsFull());
    buttonPending->SetActive(isFree && !team_.IsFull() && isPending);
    buttonJoin->SetActive(isFree && !team_.IsFull() && !isPending);
}

void TeamInfoDialog::JoinTeam() {
    buttonJoin->interactable = false;
    TeamClient::Own().JoinTeam(team_.id, IfAlive([this](const TeamClient::ResponseMessage& answer) {
                                   buttonJoin->interactable = true;
                                   Toast::ShowMessage(answer.message);
                                   if (answer.joined != TeamClient::Joined::Refused) Close();
                               }));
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
    buttonLeave->interactable = false;
    TeamClient::Own().LeaveTeam(IfAlive([this](bool ok) {
        buttonLeave->interactable = true;
        Toast::ShowMessage(Text::Key(ok ? "toast_leave_team_success" : "toast_leave_team_error"));
        if (ok) Close();
    }));
}

void TeamInfoDialog::EditTeamClick() {
    EditTeamDialog::Open(IfAlive([this] {
        if (const auto& team = TeamClient::Own().Team()) InitData(*team);
    }));
}
