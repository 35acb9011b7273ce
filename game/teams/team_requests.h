#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"

// The teams that the player has asked to join, as this device remembers them.
namespace TeamRequests {

struct RequestJoinModel {
    std::string id;         // The team's.
    DateTime timeRequest;   // UTC.

    int DaysWaited() const;
};

std::vector<RequestJoinModel> GetTeamIdRequestJoins();
void AddTeamIdRequestJoins(const std::string& team);   // Once.
void RemoveTeamIdRequestJoins(const std::string& team);
void ClearTeamIdRequestJoins();

}   // namespace TeamRequests
