#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"

// What everybody may know of a player.
struct UserModel {
    std::string id;
    std::string name;
    std::string teamId;    // "" without a team,
    std::string country;   // and while it isn't known: "FR".
    int avatar = 0;
    int level = 0;   // The furthest main level, counted from 1.
    int score = 0;
    int tournamentScore = 0;      // Butterflies of this week.
    int highestRank = -1;         // The best place in a tournament; -1: none.
    std::string timeUnlockRank;   // Since when: "2026-12-22".
    JSON_FIELDS(id, name, teamId, country, avatar, level, score, tournamentScore, highestRank,
                timeUnlockRank)

    bool operator==(const UserModel&) const = default;
};

// A ranking, the highest score first.
struct LeaderboardModel {
    std::vector<UserModel> data;
    std::string error;   // "" when it could be read.
};
