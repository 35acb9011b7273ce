#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/online/player_client.h"

struct DeviceCrashConfig;

// The game's own player in the shared world. Several players in one process: `PlayerClient`.
class RealtimeDBController {
public:
    static void InitRealtimeDB();   // At each start. Waits for no answer.
    static PlayerClient& Player();
    // Whether the shared database answers. What is played with others asks only this.
    static bool IsOnline() { return Player().Db().IsOnline(); }

    static void InitGroup() {}                        // Of a returning player's test group,
    static bool IsGroupResolved() { return false; }   // which is known by now.

    // None when it can't be read.
    static void GetListDeviceCrash(std::function<void(const DeviceCrashConfig*)> done);

    // After each new level.
    static void PostLevelMaxProfileToDB() {}
    static void PostUserSaveGame() {}   // After what mustn't be lost with the device.
    static void CheckGameDataHasBeenInServer() {}   // Saves the game there, unless it is further.
    static void CallPostLevelFunnelIAP() {}         // At which level the first purchase came.
    static void SynDataUSerModel() { Player().SynDataUSerModel(); }   // Its places on the lists.

    static bool HasTeam() { return Player().HasTeam(); }
    static void FetchTeamPending(std::function<void(const TeamRequestModel&)> done) { done({}); }
    static void FetchMyTeam(std::function<void(std::optional<TeamModel>)> /*done*/) {}

    static inline bool isShowHintRequestNoti = false;   // Help for the player has come in.
};
