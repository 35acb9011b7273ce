#pragma once

// The weekly tournament, which counts butterflies from the boards. None runs yet.
class TournamentController {
public:
    static bool IsOnEventOpen() { return false; }
    static bool IsCanBuildItem() { return false; }   // On this level.
};
