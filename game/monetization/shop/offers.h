#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/store/json.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/state/const_tables.h"

enum class DialogType;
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

// What an offer says of itself: keys of texts.
struct Wording {
    std::string_view title;
    std::string_view more;   // With the number in it.
    int number = 0;
    std::string_view price;   // Over the price, with the same number.
};

// One row for each thing that is sold. Labels, purchases and reports read the same one.
struct Offer {
    enum Kind { UsedUp, Lasting, Weekly };   // Lasting: no ads. Weekly: the membership.

    PlacementIAP placement{};               // In the shop, if it stands there.
    std::optional<PlacementIAP> inDialog;   // And where else.
    std::string_view product;
    Kind kind = UsedUp;
    Goods goods;
    Goods (*goodsNow)() = nullptr;   // Where they depend on the player or the day.
    Wording wording;
    Wording (*wordingNow)() = nullptr;
    std::optional<DialogType> sale;   // Of `Sales`; its time is counted down.
    // At its first place. In a dialog it holds as long as that is open.
    bool (*holds)() = [] { return true; };
    std::string_view promotion = "none";
    void (*onSold)() = nullptr;   // What else changes, in the same frame.

    Goods Contents() const { return goodsNow ? goodsNow() : goods; }
    Wording Words() const { return wordingNow ? wordingNow() : wording; }
    bool HoldsAt(PlacementIAP place) const { return place != placement || holds(); }

    static std::span<const Offer> All();
    static const Offer* At(PlacementIAP placement);   // Null where nothing is sold.
    static const Offer* Of(std::string_view product);
    static Goods ContentsOf(PlacementIAP placement);
    static std::span<const Const::Reward> SpecialExtras();   // Two, beside its coins.
};
