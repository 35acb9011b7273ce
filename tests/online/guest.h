/*
 * Gives online tests a player whose record is kept in memory, and a guest that joins such a player
 * to a database connection and a client.
 */
#pragma once

#include "game/online/player_client.h"

class MemoryPlayer : public PlayerStore {
public:
    explicit MemoryPlayer(std::string id) { user.id = std::move(id); }

    UserModel Record() override { return user; }
    void Keep(const UserModel& changed) override { user = changed; }
    void DrawId() override { user.id += "0"; }

    UserModel user{.name = "Ann", .country = "FR", .level = 3, .score = 20};
};

// A player in a game of their own.
struct Guest {
    template <class World>
    Guest(World& world, const std::string& id, const std::string& token)
        : store(id), db(world.Connect({"release", token})), client(*db, store) {}

    // Members are built in this order, so client gets a finished store and connection.
    MemoryPlayer store;
    std::unique_ptr<platform::HostedDb> db;
    PlayerClient client;
};
