#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"

// A team's badge: pictures and colours by number.
struct AvataTeam {
    int bage = 0;   // Colour of the badge.
    int label1 = 0;
    int color1 = 0;
    int label2 = 0;
    int color2 = 0;
    JSON_FIELDS(bage, label1, color1, label2, color2)

    bool operator==(const AvataTeam&) const = default;
};

// A team as it stands in the shared database. Its operations change this copy only.
struct TeamModel {
    std::string id;   // Six letters and digits.
    std::string name;
    std::string description;
    AvataTeam avata;
    int joinType = 0;   // 0: anybody joins at once; else the owner decides.
    std::string ownerId;
    std::string country;   // Where it was founded.
    int maxMember = 0;
    int requiredLevel = 0;
    std::vector<std::string> userIds;
    int score = 0;                                // Of all members.
    std::vector<std::string> userIdRequestJoin;   // Players who ask to join.
    int64_t dateTimeCreated = 0;                  // UTC ticks.
    JSON_FIELDS(id, name, description, avata, joinType, ownerId, country, maxMember, requiredLevel,
                userIds, score, userIdRequestJoin, dateTimeCreated)

    bool ExistUser(const std::string& player) const;
    bool IsPendingAccept(const std::string& player) const;
    bool IsFull() const { return GetNumUser() >= maxMember; }
    bool IsEmpty() const { return userIds.empty(); }
    int GetNumUser() const { return static_cast<int>(userIds.size()); }

    void AddMember(const std::string& player);      // Once.
    void RemoveMember(const std::string& player);   // An owner's place passes on to the next one.
    void AddUserPendingJoin(const std::string& player);   // When too many ask, the first one goes.
    void AcceptJoin(const std::string& player);           // Whether there is room, the caller asks.
    void DeclineJoin(const std::string& player);
    bool CancelRequestJoin(const std::string& player);   // False when there was none.
};

// What became of the player's own requests.
struct TeamRequestModel {
    std::vector<TeamModel> pendings;
    std::vector<TeamModel> acceptJoins;
};

struct TeamLeaderBoardModel {
    std::vector<TeamModel> data;
    int rank = -1;   // Of the player's team, from 0.
};
