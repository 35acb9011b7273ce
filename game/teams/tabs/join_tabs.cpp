/*
 * Serves players without a team: one page lists teams to join, the other founds one. In the first,
 * Enter and SearchTeam both lead to ShowTeams, which fills teams_, the source of the rows, while a
 * repeated look at the player's requests moves on to the chat once a team has accepted. Return
 * keeps the list and reads only the team that was viewed. The second page runs as a coroutine,
 * since it may have to wait for the profile dialog before it creates the team.
 */
#include "game/teams/tabs/join_tabs.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/text_field.h"
#include "game/shell/dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_online.h"
#include "game/teams/rows/team_form.h"
#include "game/teams/rows/team_item.h"
#include "game/teams/team_client.h"
#include "game/teams/team_requests.h"
#include "game/teams/teams_dialog.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamJoinTab, Component, hasMainButton, ifdValueSearch, contentTeamJoin, nothingFound,
            SearchTeam, ShowGuideTeam)
SCENE_CLASS(TeamCreateTab, Component, hasMainButton, form, btnCreateTeam, CreateTeams)

namespace {

// The most teams asked for at once, by chance or by name.
constexpr int kTeams = 50;
constexpr float kAnswers = 5;   // Seconds between looks whether a team has accepted.
constexpr AvataTeam kFirstBadge{.bage = 1, .label1 = 2, .color1 = 3, .label2 = 4, .color2 = 5};

}   // namespace

void TeamJoinTab::OnStart() {
    contentTeamJoin->fillRow = [this](Component& row, int index) {
        auto& team = static_cast<TeamItemInTeamDL&>(row);
        // Remembered for Return, which reads just this team again.
        team.onViewed = [this](const std::string& id) { viewed_ = id; };
        team.Init(teams_[index]);
    };
    Listen(ifdValueSearch->submitted, [this](const std::string&) { SearchTeam(); });
    // Starts without delay and runs on as long as the tab exists, but asks only while it is
    // active.
    CallEvery("LookForAnswers", 0, kAnswers, [this] {
        if (Active()) LookForAnswers();
    });
}

void TeamJoinTab::LookForAnswers() {
    TeamClient::Own().FetchTeamPending(IfAlive([this](const TeamRequestModel& requests) {
        if (!requests.acceptJoins.empty()) return Host().Open(TeamsDialog::Chat);
        // The rows are drawn anew only if a mark has changed.
        if (MarkAsked()) contentTeamJoin->Refresh();   // One has declined.
    }));
}

void TeamJoinTab::Enter() {
    if (TeamClient::Own().TakeLostTeam()) Toast::ShowMessage(Text::Key("toast_team_lost"));
    TeamClient::Own().FindMyTeam(IfAlive([this](const std::optional<TeamModel>& team) {
        if (team) Host().Follow();   // They have come into it on another device.
    }));
    // A name in the field is searched again instead of showing teams by chance. SearchTeam hands a
    // blank field back to Enter. Both trim the text alike, so they can't call each other
    // endlessly.
    if (!Letters::Trimmed(ifdValueSearch->GetText()).empty()) return SearchTeam();
    TeamClient::Own().GetTeamToJoin(
        kTeams,
        IfAlive([this](const std::optional<TeamClient::Teams>& teams) { ShowTeams(teams); }));
}

// The same teams. Only the one that was looked at is read anew.
void TeamJoinTab::Return() {
    // Without a list to keep, it is the same as coming in for the first time.
    if (teams_.empty()) return Enter();
    MarkAsked();
    contentTeamJoin->Refresh();
    if (viewed_.empty()) return;
    // Takes its own copy of the id, because viewed_ is emptied below. The team is looked up again
    // when the answer comes, as teams_ may have been replaced by then.
    const auto show = [this, id = viewed_](bool ok, const std::optional<TeamModel>& now) {
        const auto team = std::ranges::find(teams_, id, &TeamModel::id);
        // A failed reading leaves the row as it was. A reading that succeeds without a team means
        // that it is gone, and its row goes, too.
        if (!ok || team == teams_.end()) return;
        if (now)
            *team = *now;
        else
            teams_.erase(team);
        nothingFound->SetActive(teams_.empty());
        contentTeamJoin->SetCount(static_cast<int>(teams_.size()));
    };
    // Emptied on the way, so that the next Return doesn't read the same team again.
    TeamClient::Own().GetTeam(std::exchange(viewed_, {}), IfAlive(show));
}

// As the player has asked them. Whether that has changed.
bool TeamJoinTab::MarkAsked() {
    const std::string& player = TeamClient::Own().User().id;
    const auto requests = TeamRequests::GetTeamIdRequestJoins();
    bool hasChanged = false;
    for (TeamModel& team : teams_) {
        const bool isAsked =
            std::ranges::find(requests, team.id, &TeamRequests::RequestJoinModel::id) !=
            requests.end();
        // The mark in the list already agrees with the requests.
        if (isAsked == team.IsPendingAccept(player)) continue;
        hasChanged = true;
        // Works on the copies in teams_. A team that was asked but isn't marked gets the player as
        // pending. One that is marked but no longer among the requests loses them.
        isAsked ? team.AddUserPendingJoin(player) : team.DeclineJoin(player);
    }
    return hasChanged;
}

void TeamJoinTab::SearchTeam() {
    const std::string name(Letters::Trimmed(ifdValueSearch->GetText()));
    if (name.empty()) return Enter();
    TeamClient::Own().SearchTeam(
        name, kTeams,
        IfAlive([this](const std::optional<TeamClient::Teams>& teams) { ShowTeams(teams); }));
}

void TeamJoinTab::ShowTeams(const std::optional<std::vector<TeamModel>>& teams) {
    // The loading sign stays, and Enter runs again after two seconds. It looks at the field
    // itself, so a search is repeated as a search.
    if (!teams) return EnterAgain();
    Host().HideLoading();
    // Has to be in place before SetCount, since fillRow reads teams_ by index.
    teams_ = *teams;
    nothingFound->SetActive(teams_.empty());
    nothingFound->SetKey(ifdValueSearch->GetText().empty() ? "team_none_yet"
                                                           : "team_nothing_found");
    contentTeamJoin->SetCount(static_cast<int>(teams_.size()));
    contentTeamJoin->ScrollToTop();
}

void TeamJoinTab::ShowGuideTeam() {
    Host().Spawn("team_guide");
}

void TeamCreateTab::OnStart() {
    form->Fill({.avata = kFirstBadge});
}

void TeamCreateTab::Enter() {
    Host().HideLoading();
}

void TeamCreateTab::CreateTeams() {
    // If the form yields no team, nothing is started.
    if (const auto team = form->Read()) Run(Create(*team));
}

// Who founds the first one is asked for a name and a portrait before.
Routine TeamCreateTab::Create(TeamModel team) {
    // Locked until the answer, also while the dialog is open. The team comes by value because the
    // coroutine goes on after CreateTeams has returned and its own copy is gone.
    btnCreateTeam->interactable = false;
    if (!Prefs::IsShowProfileSettingOnFirstTeamDaily) {
        // Set before the wait, so the question comes only once, whatever the player does in the
        // dialog.
        Prefs::IsShowProfileSettingOnFirstTeamDaily = true;
        co_await Gone(DialogController::instance->ShowDialog(DialogType::ProfileSettingDialog,
                                                             DialogShow::OVER_CURRENT));
    }
    // The name is kept to compare it with the answer: who wanted "Owls" and gets "Foxes" already
    // had a team and is told so. Either way the chat opens. Without an answer the form stays, and
    // the button works again.
    TeamClient::Own().CreateTeam(
        team, IfAlive([this, name = team.name](const std::optional<TeamModel>& founded) {
            btnCreateTeam->interactable = true;
            // Another one: the player has founded it on another device.
            Toast::ShowMessage(Text::Key(!founded                ? "toast_create_team_error"
                                         : founded->name != name ? "toast_have_team"
                                                                 : "toast_create_team_success"));
            if (founded) Host().Open(TeamsDialog::Chat);
        }));
}
