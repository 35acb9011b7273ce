#pragma once

#include "game/shell/dialog.h"
#include "game/teams/team_client.h"

class Plate;
class RecycleList;
class TeamFacts;

// All about one team, and the way into it, or out.
class TeamInfoDialog : public Dialog {
public:
    Ref<TeamFacts> facts;
    Ref<RecycleList> members;
    Ref<Button> buttonJoin;
    Ref<Button> buttonPending;   // Takes the request back.
    Ref<Button> buttonLeave;
    Ref<Button> btnEditTeam;
    Ref<Component> btnFull;
    Ref<Plate> txtRequireLevel;

    static void Open(const TeamModel& team);

    void OnStart() override;

    void JoinTeam();
    void CancelJoin();
    void ShowDialogConfirmLeaveTeam();
    void EditTeamClick();

private:
    void InitData(const TeamModel& team);
    void ShowButtons();
    void LeaveTeam();

    static inline TeamModel chosen_;   // By the row that opened it.
    TeamModel team_;
    TeamClient::Users users_;
};
