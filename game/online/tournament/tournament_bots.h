#pragma once

#include <string>

#include "game/online/tournament/tournament_week.h"

// Those who fill a group up to a hundred. What one has by now follows from what a usual weekend
// brings it, the week and the clock: nobody writes it, and all players of a group see the same.
namespace TournamentBots {

inline constexpr int kCount = 100;

int UsualScore(int place);   // On Sunday night, from place 0 on.

// Of the bot with this number. Each week deals the usual scores anew among the bots.
int ScoreNow(int bot, const TournamentWeek& week, DateTime now);

}   // namespace TournamentBots
