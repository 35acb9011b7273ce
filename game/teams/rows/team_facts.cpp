/*
 * Fills the labels about a team from its model at once, then asks TeamClient how often its members
 * have helped and fills that label when the answer comes. The team's id is kept for ShownId.
 */
#include "game/teams/rows/team_facts.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/locale/data_multi_language.h"
#include "game/teams/badge_item.h"
#include "game/teams/team_client.h"
#include "game/ui/show_name.h"

SCENE_CLASS(TeamFacts, Component, badgeItem, teamName, teamDes, teamMembers, teamCalmness,
            teamHelps, teamRequireLevels, teamType, textTeamId)

void TeamFacts::Init(const TeamModel& team) {
    badgeItem->Init(team.avata, false);
    teamName->SetText(ShownName(team.name, "team"));
    teamDes->SetText(team.description);
    teamMembers->SetText(Join(team.GetNumUser(), '/', team.maxMember));
    teamCalmness->SetText(Join(team.score));
    teamRequireLevels->SetText(Join(team.requiredLevel));
    // With joinType 0 anyone can enter; any other value means that the owner is asked first.
    teamType->SetText(
        Text::Key(team.joinType ? "join_team_type_request" : "join_team_type_anyone"));
    textTeamId->SetText(DataMultiLanguage::Get("team_if_id", team.id));
    id_ = team.id;
    TeamClient::Own().GetNumHelp(team.id,
                                 IfAlive([this](int helps) { teamHelps->SetText(Join(helps)); }));
}
