#pragma once

#include "game/online/player_client.h"

// The game's own player, as the preferences have them.
class OwnPlayer : public PlayerStore {
public:
    UserModel Record() override;
    void Keep(const UserModel& user) override;
    void DrawId() override;

    // Drawn once, and known to nobody else: proves to the shared world that this is the same game.
    static std::string Token();
};
