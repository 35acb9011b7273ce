#pragma once

#include <map>
#include <string>

#include "engine/core/service.h"
#include "platform/purchases.h"

enum class PlacementIAP;

// What reports tell of an offer.
struct ReportedOffer {
    std::string productId;
    std::string productName;
    std::string promotion = "none";
};

// Sells what the table in `offers.h` offers, and knows of the membership.
//
// A purchase's goods, receipt and counters are stored in one frame. The phone's store is told when
// that lies on the device, and offers the receipt again until then: whatever happens in between,
// the player gets the goods once.
class StoreFlow : public Service<StoreFlow> {
public:
    // "" until the store has told it, which `onPricesChanged` tells. It is asked again by each
    // call.
    static std::string Price(PlacementIAP placement);
    static bool HasPrice(PlacementIAP placement) { return !Price(placement).empty(); }
    static inline Signal<> onPricesChanged;

    // What the offer shows now is what the player gets, whenever the store answers. It flies from
    // there. One purchase at a time: others are refused meanwhile, but not for ever.
    static void Buy(PlacementIAP placement, Vec2 from);
    static inline Signal<PlacementIAP> onItemPurchased;

    // Gives back what lasts, without the coins that came with it.
    static void Restore();

    static ReportedOffer ReportedOfferOf(PlacementIAP placement);

    static constexpr int kSignUpBonus = 1000;   // Coins, with the first membership.
    // It runs until its stored end, also offline.
    static bool IsVipActive();
    static bool HasVipExpired();                      // Ended after being cancelled.
    static bool HasVipReward();                       // Today's waits to be collected.
    static bool TookVipReward();                      // Today, perhaps before it ended.
    static void TakeVipReward(DateTime day);          // For the step that owes its coins.
    static void SetMembership(DateTime endUtc);       // Without a receipt: for testers.
    static inline Signal<> onSubscriptionRefreshed;   // It began, went on or ended.

    void OnStart() override;
    void OnResume() override;

private:
    bool LacksPrices() const;
    void AskPrices();
    void AskOwned(bool restores);
    void Answered(const platform::Purchase& answer);
    void GaveBack(const platform::Purchase& owned);
    void Deliver(const platform::Purchase& bought);
    void Pay(const platform::Purchase& bought);
    void Extend(const platform::Purchase& membership);
    void KeepMembership();

    std::map<std::string, platform::Product, std::less<>> products_;
    static constexpr double kNever = -1e9;
    double buysSince_ = kNever;   // Real time; while the store hasn't answered.
    int purchases_ = 0;           // Begun and answered ones, of this run.
    Ref<Component> scene_;        // Where the last one was begun,
    Vec2 from_;                   // and from what place.
};
