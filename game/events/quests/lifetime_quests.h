#pragma once

#include <span>
#include <string_view>

// What pays once in a player's life.
struct LifetimeQuest {
    std::string_view title;
    std::string_view picture;
    int coins;
    std::string_view name;       // In the report of the coins,
    std::string_view reported;   // and of the quest.
    bool (*isPossible)();        // Else it isn't shown until it is done.
    bool (*isDone)();
    bool (*isClaimed)();
    void (*noteClaim)();
    void (*go)();   // To where it can be done.

    int Claim() const;   // The wallet's ticket.

    static std::span<const LifetimeQuest> All();
};
