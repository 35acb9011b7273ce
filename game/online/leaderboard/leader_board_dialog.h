#pragma once

#include <array>
#include <optional>

#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog.h"

class PlayerItem;
class RecycleList;
class Toggle;

// The best players and teams, of the world and of the player's country, and the player's own place.
class LeaderBoardDialog : public Dialog {
public:
    static constexpr int kMaxChildInView = 200;   // Players listed.

    Ref<Component> headers;
    Ref<Toggle> ButtonPlayerGlobal;
    Ref<Toggle> ButtonPlayerLocal;
    Ref<Component> kinds;
    Ref<Toggle> ButtonTeams;
    Ref<RecycleList> groupTeams;
    Ref<Component> groupPlayers;
    Ref<RecycleList> list;
    Ref<PlayerItem> playerItemTop;   // The own row, while it has been scrolled out on that side.
    Ref<PlayerItem> playerItemBot;
    Ref<Component> LoadingOverlay;
    Ref<Component> noInterNetObj;

    void OnStart() override;
    void OnFrame() override;

    // Where a player stands who isn't among those listed: an estimate by the scores.
    static int EstimatedRank(const LeaderboardModel& players, int score);

private:
    void ShowList(bool isLocal);   // Of players or of teams.
    void InitDataPlayer(bool isLocal);
    void InitDataTeam(bool isLocal);
    void ShowPlayerLeaderboard(const LeaderboardModel& players);
    void ShowLoading(bool isLoading);
    void CheckInternetConnection();

    std::array<std::optional<LeaderboardModel>, 2> models_;   // Global and local, once read.
    const LeaderboardModel* shown_ = nullptr;
    std::vector<TeamModel> teams_;
    int myRow_ = 0;
    bool isLocal_ = false;
    bool isOnline_ = false;
    bool isLoading_ = false;
};
