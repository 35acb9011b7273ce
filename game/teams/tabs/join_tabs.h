#pragma once

#include "game/teams/tabs/team_tab.h"
#include "game/teams/team_model.h"

// Teams that a player without one may join: some by chance, or those of a name.
class TeamJoinTab : public TeamTab {
public:
    Ref<TextField> ifdValueSearch;
    Ref<RecycleList> contentTeamJoin;
    Ref<Label> nothingFound;

    void OnStart() override;
    void Enter() override;
    void Return() override;

    void SearchTeam();
    void ShowGuideTeam();

private:
    void ShowTeams(const std::optional<std::vector<TeamModel>>& teams);
    void LookForAnswers();
    bool MarkAsked();

    std::vector<TeamModel> teams_;
    std::string viewed_;   // The team whose page was opened last.
};

// Founds a team.
class TeamCreateTab : public TeamTab {
public:
    Ref<TeamForm> form;
    Ref<Button> btnCreateTeam;

    void OnStart() override;
    void Enter() override;
    void CreateTeams();

private:
    Routine Create(TeamModel team);
};
