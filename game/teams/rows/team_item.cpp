/*
 * Fills two kinds of row for a team: one in a list of teams to join, which shows whether the
 * player can get in, and one in a ranking. Both keep a copy of the team and open TeamInfoDialog
 * with it when tapped. The first also reports the team's id through onViewed before that, so
 * onViewed has to be set.
 */
#include "game/teams/rows/team_item.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/online/leaderboard/player_item.h"
#include "game/teams/badge_item.h"
#include "game/teams/dialogs/team_info_dialog.h"
#include "game/teams/team_client.h"
#include "game/ui/colors.h"
#include "game/ui/show_name.h"

SCENE_CLASS(TeamItemInTeamDL, Component, badgeItem, teamName, numMemberInTeam, joinButton,
            fullButton, pendingButton, requireBlock, requireText, OnViewTeamButtonClick)
SCENE_CLASS(TeamItem, Component, paper, textRank, imageIconRank, badgeItem, teamName,
            numMemberInTeam, teamScore, OnViewTeamButtonClick)

namespace {

constexpr int kMedals = 3;

std::string Members(const TeamModel& team) {
    return Join(team.GetNumUser(), '/', team.maxMember);
}

}   // namespace

void TeamItemInTeamDL::Init(const TeamModel& team) {
    team_ = team;
    badgeItem->Init(team.avata, team.joinType != 0);
    ShowName(*teamName, ShownName(team.name, "team"));
    numMemberInTeam->SetText(Members(team));
    const UserModel& player = TeamClient::Own().User();
    // Exactly one of the four states shows, tested in the order level, full, pending, join. A
    // player at level 40 sees only the requirement of a team that asks for 50, even if that team
    // is full. TeamInfoDialog puts full before level instead.
    const bool isAhead = player.level < team.requiredLevel;
    const bool isPending = team.IsPendingAccept(player.id);
    requireBlock->SetActive(isAhead);
    requireText->SetText(Join(DataMultiLanguage::Get("team_if_require"), ' ', team.requiredLevel));
    fullButton->SetActive(!isAhead && team.IsFull());
    pendingButton->SetActive(!isAhead && !team.IsFull() && isPending);
    joinButton->SetActive(!isAhead && !team.IsFull() && !isPending);
}

void TeamItemInTeamDL::OnViewTeamButtonClick() {
    onViewed(team_.id);
    TeamInfoDialog::Open(team_);
}

void TeamItem::Init(const TeamModel& team, int rank) {
    team_ = team;
    const bool isOwn = team.id == TeamClient::Own().User().teamId;
    const bool hasMedal = rank <= kMedals;
    // A medal's paper goes before the player's own: the own team at rank 2 gets ui/row_2, at rank
    // 5 ui/row_own. The text colour below marks it in both cases.
    paper->SetPicture(hasMedal ? Join("ui/row_", rank) : isOwn ? "ui/row_own" : "ui/row");
    textRank->SetActive(!hasMedal);
    textRank->SetText(PlayerItem::FormatNumber(rank));
    imageIconRank->SetActive(hasMedal);
    if (hasMedal) imageIconRank->SetPicture(Join("icons/medal_", rank));
    badgeItem->Init(team.avata, false);
    ShowName(*teamName, ShownName(team.name, "team"));
    numMemberInTeam->SetText(Members(team));
    teamScore->SetText(Join(team.score));
    for (auto& label : {textRank, teamName, teamScore})
        label->color = isOwn ? Colors::Own : Colors::Ink;
}

void TeamItem::OnViewTeamButtonClick() {
    TeamInfoDialog::Open(team_);
}
