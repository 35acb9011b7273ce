/*
 * Keeps a team's two lists of players, members and requests, by linear search and in the order in
 * which they came; that order decides who inherits the team and whose request is dropped.
 */
#include "game/teams/team_model.h"

namespace {

constexpr size_t kMostRequests = 200;   // More may not fit into the record, whatever their ids.

bool Holds(const std::vector<std::string>& players, const std::string& player) {
    return std::ranges::find(players, player) != players.end();
}

void AddOnce(std::vector<std::string>& players, const std::string& player) {
    if (!Holds(players, player)) players.push_back(player);
}

}   // namespace

bool TeamModel::ExistUser(const std::string& player) const {
    return Holds(userIds, player);
}
bool TeamModel::IsPendingAccept(const std::string& player) const {
    return Holds(userIdRequestJoin, player);
}

void TeamModel::AddMember(const std::string& player) {
    AddOnce(userIds, player);
}
void TeamModel::RemoveMember(const std::string& player) {
    std::erase(userIds, player);
    // This has to follow the erase, or the owner could inherit from themselves. An empty team
    // keeps its old ownerId.
    if (ownerId == player && !userIds.empty()) ownerId = userIds[0];
}
void TeamModel::AddUserPendingJoin(const std::string& player) {
    // Checked first, so that a player asking twice pushes nobody out of a full list.
    if (Holds(userIdRequestJoin, player)) return;
    while (userIdRequestJoin.size() >= kMostRequests)
        userIdRequestJoin.erase(userIdRequestJoin.begin());
    userIdRequestJoin.push_back(player);
}
void TeamModel::AcceptJoin(const std::string& player) {
    DeclineJoin(player);
    AddMember(player);
}
void TeamModel::DeclineJoin(const std::string& player) {
    std::erase(userIdRequestJoin, player);
}
bool TeamModel::CancelRequestJoin(const std::string& player) {
    return std::erase(userIdRequestJoin, player) > 0;
}
