#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"

enum class TypeTeamLogWork { JOIN_TEAM, LEAVE_TEAM, REQUEST_HINT, CHAT };

// A member asks for a hint: so many others make one.
struct RequestHintModel {
    int numMember = 0;
    std::vector<std::string> userSupport;   // Who has helped.
    bool isClaim = false;
    bool isSentTracking = false;   // That it is full has been reported.
    JSON_FIELDS(numMember, userSupport, isClaim, isSentTracking)

    bool IsDoneHelpHint() const { return std::ssize(userSupport) >= numMember; }
};

// One entry of a team's log.
struct TeamLogworkModel {
    std::string id;   // UTC ticks; also its key.
    std::string teamId;
    std::string ownerId;   // Who joined, left, asks or writes.
    TypeTeamLogWork typeLog = TypeTeamLogWork::JOIN_TEAM;
    std::string dateCreate;   // UTC, "MM/dd/yyyy HH:mm:ss".
    std::string message;
    RequestHintModel requestHint;   // Every entry has one; it only counts for REQUEST_HINT.
    JSON_FIELDS(id, teamId, ownerId, typeLog, dateCreate, message, requestHint)

    bool AddSupportHint(const std::string& player) {   // False when they have helped already.
        auto& helpers = requestHint.userSupport;
        if (std::ranges::find(helpers, player) != helpers.end()) return false;
        helpers.push_back(player);
        return true;
    }
    bool IsDoneHelpHint() const {
        return typeLog == TypeTeamLogWork::REQUEST_HINT && requestHint.IsDoneHelpHint();
    }
};
