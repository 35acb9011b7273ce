#pragma once

#include "game/online/user_model.h"
#include "game/teams/tabs/team_tab.h"
#include "game/teams/team_model.h"

// The player's own team: its members, or for the owner those who ask to join.
class TeamMyTeamTab : public TeamTab {
public:
    Ref<TeamFacts> facts;
    Ref<Button> editButton;
    Ref<Component> tabMember;
    Ref<RecycleList> contentMembers;
    Ref<Component> tabJoinRequest;
    Ref<RecycleList> contentJoinRequest;

    void OnStart() override;
    void Enter() override;

    void EditTeam();
    void ShowDialogConfirmLeaveTeam();

private:
    void InitMyTeamData();
    void UpdateScore();
    void ShowTabKick(const UserModel& member);

    std::vector<UserModel> users_;
    std::string owner_;
};

// The best teams.
class TeamWorldTab : public TeamTab {
public:
    Ref<Component> groups;
    Ref<RecycleList> contentLeaderBoard;

    void OnStart() override;
    void Enter() override;

private:
    std::vector<TeamModel> teams_;
};
