#pragma once

#include <array>
#include <map>
#include <optional>
#include <set>

#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog.h"
#include "game/teams/team_model.h"

class PlayerItem;
class RecycleList;
class TeamItem;
class Toggle;

// The best players and teams of the world and of the player's country, and the player's own place.
class LeaderBoardDialog : public Dialog {
public:
    static constexpr int kMaxChildInView = 200;   // Players or teams listed.

    Ref<Component> pages;
    Ref<Toggle> ButtonPlayers;
    Ref<Toggle> ButtonTeams;
    Ref<Component> headers;
    Ref<Toggle> ButtonPlayerGlobal;
    Ref<Toggle> ButtonPlayerLocal;
    Ref<Component> groupPlayers;
    Ref<RecycleList> list;
    Ref<Component> noTeams;          // What stands there before somebody has founded one.
    Ref<PlayerItem> playerItemTop;   // The own row, while it has been scrolled out on that side.
    Ref<PlayerItem> playerItemBot;
    Ref<TeamItem> teamItemTop;   // The same for the own team.
    Ref<TeamItem> teamItemBot;
    Ref<Component> LoadingOverlay;
    Ref<Component> noInterNetObj;

    void OnStart() override;
    void OnFrame() override;
    void Show(bool hasAnim) override;

    // Where a player stands who isn't among those listed: an estimate by the scores.
    static int EstimatedRank(const LeaderboardModel& players, int score);

private:
    void InitData();
    void InitDataPlayer(bool isLocal);
    void InitDataTeams(bool isLocal);
    void FillPlayer(PlayerItem& row, int index);
    void FillPins();
    std::optional<TeamModel> TeamOf(const UserModel& user);
    void ShowPlayerLeaderboard(const LeaderboardModel& players);
    void ShowTeamLeaderboard();
    void ShowPins();
    void ShowLoading(bool isLoading);
    void TryLater();
    void CheckInternetConnection();

    std::array<std::optional<LeaderboardModel>, 2> models_;   // Global and local, once read.
    const LeaderboardModel* shown_ = nullptr;
    std::map<std::string, TeamModel> playersTeams_;   // By id, as far as they have been read.
    std::set<std::string> teamsAsked_;
    bool areRowsOld_ = false;        // A team has come in, or the player has joined one.
    std::vector<TeamModel> teams_;   // And the own one, if it isn't among them.
    int myRow_ = 0;                  // -1: none.
    int myRank_ = 0;
    bool isTeams_ = false;
    bool isLocal_ = false;
    bool isOnline_ = false;
    bool isLoading_ = false;
    bool hasFailed_ = false;   // The list can't be read, and is asked for again.
};
