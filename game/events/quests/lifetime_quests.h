#pragma once

#include <span>
#include <string_view>

// What pays once in a player's life.
struct LifetimeQuest {
    std::string_view title;
    std::string_view picture;
    int coins;
    std::string_view name;   // In reports.
    bool (*isDone)();
    bool (*isClaimed)();
    void (*noteClaim)();
    void (*go)();   // To where it can be done.

    int Claim() const;   // The wallet's ticket.

    static std::span<const LifetimeQuest> All();
};
