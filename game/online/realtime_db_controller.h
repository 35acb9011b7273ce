#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/teams/team_model.h"

struct DeviceCrashConfig;

struct UserModel {
    std::string id;
    int avatar = 0;
    std::string teamId;
};

// The player's record in the hosted database. There is none yet.
class RealtimeDBController {
public:
    static void InitRealtimeDB() {}   // At each start.
    static void InitGroup() {}        // Of a returning player's test group,
    static bool IsGroupResolved() { return false; }   // which is known by now.

    static void GetListDeviceCrash(const std::function<void(const DeviceCrashConfig*)>& done) {
        done(nullptr);
    }

    // After each new level.
    static void PostLevelMaxProfileToDB() {}
    static void CheckGameDataHasBeenInServer() {}   // Saves the game there, unless it is further.
    static void CallPostLevelFunnelIAP() {}         // At which level the first purchase came.
    static void SynDataUSerModel() {}               // Its places on the leaderboards.

    static bool HasTeam() { return !userModel.teamId.empty(); }
    static void FetchTeamPending(std::function<void(const TeamRequestModel&)> done) { done({}); }
    static void FetchMyTeam(std::function<void(std::optional<TeamModel>)> /*done*/) {}

    static inline UserModel userModel;
    static inline std::optional<TeamModel> teamModel;
    static inline bool isShowHintRequestNoti = false;   // Help for the player has come in.
};
