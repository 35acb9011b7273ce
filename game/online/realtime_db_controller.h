#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/online/player_client.h"
#include "game/state/config_controller.h"

struct DeviceCrashConfig;

// The game's own player in the shared world. Several players in one process: `PlayerClient`.
class RealtimeDBController {
public:
    static void InitRealtimeDB();   // At each start. Waits for no answer.
    static PlayerClient& Player();
    // Whether the shared database answers. What is played with others asks only this.
    static bool IsOnline() { return Player().Db().IsOnline(); }
    static void LookAgain() { Player().Db().LookAgain(); }   // A dialog needs it, and it isn't.

    static void InitGroup();   // Of a returning player; a new one has just drawn it.
    static void SetABTestGroup(ABTestGroup group);
    static ABTestGroup GetABTestGroup() { return group_; }
    static bool IsGroupResolved() { return isGroupResolved_; }

    // None when it can't be read.
    static void GetListDeviceCrash(std::function<void(const DeviceCrashConfig*)> done);

    // After each new level.
    static void PostLevelMaxProfileToDB();        // What the makers learn.
    static void PostUserSaveGame();               // After what mustn't be lost with the device.
    static void CheckGameDataHasBeenInServer();   // Saves the game there, unless it is further.
    // At which level the first of them came.
    static void CallPostLevelFunnelHint();
    static void CallPostLevelFunnelIAP();
    static void SynDataUSerModel();   // Its places on the lists.

    // The best of the world, or of the player's country.
    static void GetPLayerLeaderboard(bool isLocal, int limit,
                                     std::function<void(const LeaderboardModel&)> done);

    // On a world of one machine only: its neighbours, and a way in as one of them.
    static bool HasNeighbours();
    static std::unique_ptr<platform::HostedDb> ConnectAs(const std::string& neighbour);

    static bool HasTeam() { return Player().HasTeam(); }
    static void FetchTeamPending(std::function<void(const TeamRequestModel&)> done);
    static void FetchMyTeam(std::function<void(std::optional<TeamModel>)> done);

    static inline bool isShowHintRequestNoti = false;   // Help for the player has come in.

private:
    static inline ABTestGroup group_ = ABTestGroup::NONE;
    static inline bool isGroupResolved_ = false;
};
