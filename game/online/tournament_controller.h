#pragma once

#include <functional>

// The weekly tournament, which counts butterflies from the boards. None runs yet.
class TournamentController {
public:
    static bool IsOnEventOpen() { return false; }
    static bool IsCanBuildItem() { return false; }   // On this level.
    static void Init() {}                            // Finds this week's dates.
    // Whether last week's result is still to be shown.
    static void CheckShowResultEventInHome(std::function<void(bool)> done) { done(false); }
    static void PushScoreTournament() {}
};
