/*
 * Shows the player's own team and the ranking of teams. In the first, Enter fetches the team, then
 * InitMyTeamData decides whether members or join requests are listed, loads those users into
 * users_ and sets the count of the matching list. Kicking and editing come back to InitMyTeamData,
 * while an answered request goes through Enter. The ranking reads its teams on entering and
 * whenever another group is chosen.
 */
#include "game/teams/tabs/team_tabs.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/draw/text_block.h"
#include "engine/ui/button.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/toggle.h"
#include "game/locale/data_multi_language.h"
#include "game/teams/dialogs/edit_team_dialog.h"
#include "game/teams/dialogs/team_question.h"
#include "game/teams/rows/player_in_team_item.h"
#include "game/teams/rows/team_facts.h"
#include "game/teams/rows/team_item.h"
#include "game/teams/team_client.h"
#include "game/teams/teams_dialog.h"
#include "game/ui/show_name.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamMyTeamTab, Component, facts, editButton, tabMember, contentMembers, tabJoinRequest,
            contentJoinRequest, EditTeam, ShowDialogConfirmLeaveTeam)
SCENE_CLASS(TeamWorldTab, Component, groups, contentLeaderBoard)

namespace {

constexpr int kTeams = 200;

}   // namespace

void TeamMyTeamTab::OnStart() {
    contentMembers->fillRow = [this](Component& row, int index) {
        auto& member = static_cast<PlayerInTeamItem&>(row);
        member.onKick = [this](const UserModel& user) { ShowTabKick(user); };
        // The list is sorted by score, so the row's index gives the rank, from 1 on.
        member.Init(users_[index], index + 1, owner_);
    };
    contentJoinRequest->fillRow = [this](Component& row, int index) {
        auto& request = static_cast<RequestJoinItem&>(row);
        // Reads the team anew. Once the last request is answered, the page turns to the members.
        request.onAnswered = [this] { Enter(); };
        request.Init(users_[index]);
    };
}

void TeamMyTeamTab::Enter() {
    TeamClient::Own().FetchMyTeam(IfAlive([this](const std::optional<TeamModel>& team) {
        // The client still has a team, so this was only a failed reading: it is tried again after
        // two seconds, with the loading sign left on.
        if (!team && TeamClient::Own().HasTeam()) return EnterAgain();
        Host().HideLoading();
        if (!team) return Host().Open(TeamsDialog::Join);
        InitMyTeamData();
    }));
}

void TeamMyTeamTab::InitMyTeamData() {
    TeamClient& me = TeamClient::Own();
    // Works on the team that the client holds and fetches none itself. It is called after edits
    // and kicks, too, so the team may be gone by now.
    if (!me.Team()) return Host().Open(TeamsDialog::Join);
    const TeamModel& team = *me.Team();
    owner_ = team.ownerId;
    // An owner sees open requests first, and the members only when none is left. Others always see
    // the members.
    const bool isAsked = me.IsOwner() && !team.userIdRequestJoin.empty();
    facts->Init(team);
    editButton->SetActive(me.IsOwner());
    tabMember->SetActive(!isAsked);
    tabJoinRequest->SetActive(isAsked);
    const auto& players = isAsked ? team.userIdRequestJoin : team.userIds;
    // Copies the ids: the client's team may have changed by the time the users arrive.
    const auto show = [this, isAsked, players](TeamClient::Users users) {
        // Who is no longer there can't be answered.
        for (const std::string& player : players)
            if (isAsked && std::ranges::find(users, player, &UserModel::id) == users.end())
                TeamClient::Own().DeclineJoinMyTeam(player, [](bool) {});
        // Best score first. Stable, so members with equal scores keep the order in which they
        // came.
        if (!isAsked) std::ranges::stable_sort(users, std::greater(), &UserModel::score);
        // Before SetCount, because the rows are filled from users_.
        users_ = std::move(users);
        (isAsked ? contentJoinRequest : contentMembers)->SetCount(static_cast<int>(users_.size()));
        // Not for requests: those who ask are no members, and their scores don't belong to the
        // team.
        if (!isAsked) UpdateScore();
    };
    me.GetListUserModel(players, IfAlive(show));
}

// Who has come or gone changes it, too.
void TeamMyTeamTab::UpdateScore() {
    TeamClient& me = TeamClient::Own();
    // Kept to see whether the score has changed. If it is the same afterwards, the facts aren't
    // drawn again.
    const int before = me.Team() ? me.Team()->score : 0;
    me.UpdateScoreTeam(users_, IfAlive([this, &me, before](bool) {
                           if (me.Team() && me.Team()->score != before) facts->Init(*me.Team());
                       }));
}

void TeamMyTeamTab::EditTeam() {
    EditTeamDialog::Open(IfAlive([this] { InitMyTeamData(); }));
}

void TeamMyTeamTab::ShowTabKick(const UserModel& member) {
    // Copies the id, since users_ may be replaced while the question is open and the reference
    // would dangle.
    const auto kick = [this, id = member.id] {
        TeamClient::Own().KickUser(
            id, IfAlive([this](bool ok) {
                Toast::ShowMessage(Text::Key(ok ? "toast_kick_success" : "toast_kick_error"));
                // After a failure as well, so that the list shows what the client holds.
                InitMyTeamData();
            }));
    };
    Host()
        .Spawn<TeamQuestion>("team_question")
        .Ask(DataMultiLanguage::Get("kick_team_message_0", WithoutTags(ShownName(member.name))),
             kick);
}

void TeamMyTeamTab::ShowDialogConfirmLeaveTeam() {
    const auto left = [this](bool ok) {
        Toast::ShowMessage(Text::Key(ok ? "toast_leave_team_success" : "toast_leave_team_error"));
        if (ok) Host().Open(TeamsDialog::Join);
    };
    // Takes the id when the question is put, so the answer concerns the team that was shown then,
    // even if the facts change meanwhile.
    const auto leave = [team = facts->ShownId(), left = IfAlive(left)] {
        TeamClient::Own().LeaveTeam(team, left);
    };
    Host().Spawn<TeamQuestion>("team_question").Ask(Text::Key("leave_team_message"), leave);
}

void TeamWorldTab::OnStart() {
    contentLeaderBoard->fillRow = [this](Component& row, int index) {
        static_cast<TeamItem&>(row).Init(teams_[index], index + 1);
    };
    // Another group means another list, so everything is read again.
    Listen(groups->Get<ToggleGroup>()->changed, [this](int) { Enter(); });
}

void TeamWorldTab::Enter() {
    // The toggle with index 1 stands for local teams, any other for all.
    const bool isLocal = groups->Get<ToggleGroup>()->Chosen() == 1;
    TeamClient::Own().GetAllTeamTop(
        isLocal, kTeams, IfAlive([this](std::optional<TeamClient::Teams> teams) {
            // Tried again after two seconds. The old rows stay until then.
            if (!teams) return EnterAgain();
            Host().HideLoading();
            teams_ = std::move(*teams);
            contentLeaderBoard->SetCount(static_cast<int>(teams_.size()));
            // A new list begins with the best team, wherever the old one was scrolled to.
            contentLeaderBoard->ScrollToTop();
        }));
}
