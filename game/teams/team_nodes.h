#pragma once

#include <string>

#include "game/online/world/nodes.h"

// Who may do what with teams and their logs in the shared tree. Screens needn't check it again.
namespace TeamNodes {

constexpr int kMostMembers = 50;
constexpr size_t kLongestName = 20;   // In UTF-16 units.
constexpr size_t kLongestDescription = 120;
constexpr size_t kLongestMessage = 200;
constexpr int kMostScore = 1'000'000'000;

std::string RefusesTeam(const Access& write);
bool MayReadPlace(const Access& access);   // The team that a player has come into last.
bool MayReadLog(const Access& access);
std::string RefusesEntry(const Access& write);
std::string RefusesLog(const Access& write);   // Its removal as a whole.
// A new entry goes behind all others, by the world's clock. One that its game sends again, because
// the answer got lost, is there already.
std::string Enter(Json& entry, const std::vector<WorldStore::Row>& newest);

// What a clock that ran ahead has left in a world of one machine counts from now.
void DateLogs(SharedWorld& world, const std::string& root);

// The owner tells an accepted player's record its team, while it has none.
bool IsAcceptance(const Access& write);

}   // namespace TeamNodes
