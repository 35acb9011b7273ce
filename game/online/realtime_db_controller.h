#pragma once

// The player's record in the hosted database. There is none yet.
class RealtimeDBController {
public:
    static void InitGroup() {}   // Of a returning player's test group.
};
