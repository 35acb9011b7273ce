#pragma once

#include <string>

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/core/math.h"
#include "engine/core/signal.h"
#include "game/monetization/placement_iap.h"

// What reports tell of an offer.
struct ReportedOffer {
    std::string productId;
    std::string productName;
    std::string promotion = "none";
};

// Sells products, and knows of the VIP subscription. Nothing is sold yet.
class StoreFlow {
public:
    static std::string Price(PlacementIAP) { return ""; }   // "" until the store has told it.
    static void Buy(PlacementIAP, Vec2 /*from*/) {}         // Its goods fly from there.
    static inline Signal<> onPricesChanged;

    static ReportedOffer ReportedOfferOf(PlacementIAP placement) {
        const std::string name = Letters::Lower(EnumName(placement));
        return {name, name};
    }
    static bool IsVipActive() { return false; }
    static bool HasVipExpired() { return false; }   // Ended after being cancelled.
    static bool HasVipReward() { return false; }    // One waits to be collected.
};
