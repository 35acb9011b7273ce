#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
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
    // UTC ticks; also its key. Its game gives it one, the shared world another, which ends alike:
    // so each knows it again.
    std::string id;
    std::string teamId;
    std::string ownerId;   // Who joined, left, asks or writes.
    TypeTeamLogWork typeLog = TypeTeamLogWork::JOIN_TEAM;
    std::string dateCreate;   // UTC, "MM/dd/yyyy HH:mm:ss".
    std::string message;
    RequestHintModel requestHint;   // Every entry has one; it only counts for REQUEST_HINT.
    JSON_FIELDS(id, teamId, ownerId, typeLog, dateCreate, message, requestHint)

    static DateTime TimeOf(std::string_view id);   // DateTime{} when it is none.
    void Date(DateTime utc);
    void DateFrom(DateTime utc);   // From then on the first moment that ends like its own.
    bool EndsLike(std::string_view id) const;
    bool IsSameAs(const TeamLogworkModel& other) const;   // Before or after the world has dated it.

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
