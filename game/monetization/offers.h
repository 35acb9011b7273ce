#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/store/json.h"
#include "game/monetization/placement_iap.h"
#include "game/state/const_tables.h"

struct Grant;

// What an offer gives.
struct Goods {
    int gold = 0;
    int hint = 0;
    int pickUp = 0;
    int flash = 0;
    int bee = 0;
    int spin = 0;
    JSON_FIELDS(gold, hint, pickUp, flash, bee, spin)

    std::vector<Grant> Grants() const;   // One for each kind that there is.
};

// One row for each place where something is sold. Labels, purchases and reports read the same one.
struct Offer {
    enum Kind { UsedUp, Lasting, Weekly };   // Lasting: no ads. Weekly: the membership.

    PlacementIAP placement{};
    std::string_view product;
    Kind kind = UsedUp;
    Goods goods;
    Goods (*goodsNow)() = nullptr;   // Where they depend on the player or the day.
    std::string_view promotion = "none";
    void (*onSold)() = nullptr;   // What else changes, in the same frame.

    Goods Contents() const { return goodsNow ? goodsNow() : goods; }

    static std::span<const Offer> All();
    static const Offer* At(PlacementIAP placement);     // Null where nothing is sold.
    static const Offer* Of(std::string_view product);   // Its first place.
    static Goods ContentsOf(PlacementIAP placement);
    static std::span<const Const::Reward> SpecialExtras();   // Two, beside its coins.
};
