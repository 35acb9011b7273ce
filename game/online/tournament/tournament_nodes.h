#pragma once

#include <string>

#include "game/online/world/nodes.h"
#include "platform/hosted_db.h"

// Where the tournament stands in the shared tree, and who may change it there.
namespace TournamentNodes {

platform::DbPath TotalUser(const std::string& week);   // How many have joined.
platform::DbPath GroupOf(const std::string& week, const std::string& player);   // Its number.
platform::DbPath Players(const std::string& week, int group);
platform::DbPath Player(const std::string& week, int group, const std::string& player);
platform::DbPath Bots();

std::string RefusesTotal(const Access& write);
std::string RefusesGroup(const Access& write);
std::string RefusesScore(const Access& write);
void SeedBots(Seeds& seeds);

}   // namespace TournamentNodes
