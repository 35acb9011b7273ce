#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/online/tournament_controller.h"
#include "game/online/user_model.h"

// As all players of a group see it.
struct TournamentRanking {
    std::vector<UserModel> data;   // The best first. The player's own row always stands in it.
    int rank = -1;                 // The player's, from 0; -1 without a butterfly.
    int total = 0;                 // Butterflies of all players.
    bool isRead = false;           // False: the shared database didn't answer.
    bool isFinal = false;          // Read after the end.
};

// This week's group in the shared database: a hundred players, who join with their first butterfly
// or their first look at the ranking. Where there are fewer, bots fill it up.
class TournamentGroup {
public:
    // Sends the player's record. One write is under way at a time; what is found meanwhile goes
    // with the next one.
    static void PushUserModelTournament();

    // One reading serves all who ask meanwhile.
    static void GetLeaderBoardTournament(std::function<void(const TournamentRanking&)> done);

    // The player's final place in an earlier week, with so many butterflies; -1 without a group.
    // None when the shared database didn't answer.
    static void ReadEarlierPlace(const TournamentController::Week& week, int items,
                                 std::function<void(std::optional<int> rank)> done);
};
