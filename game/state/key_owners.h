#pragma once

#include <string>

// Whose the stored keys are. When another player's game is restored on this phone, its former
// player's keys go, and the phone's stay.
class KeyOwners {
public:
    enum class Owner { Unknown, Player, Phone };

    static Owner Of(const std::string& key);
    static void ForgetPlayer();
};
