/*
 * Builds the reports of the shop and of the Black Friday sale and hands them to SendEvent or
 * SendPlayEvent. The views store where a sale was seen in the shared salePlacement, and the claim
 * and the discount purchase read it from there. So a view has to come before them, or they go out
 * with the placement of an older one.
 */
#include "game/analytics/analytics_shop.h"

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "game/monetization/shop/store_flow.h"
#include "game/state/currency_kinds.h"

namespace FirebaseAnalyticsController {

void OpenShop(int level) {
    SendEvent("open_shop", {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", level}});
}

void ViewItem(PlacementIAP placement, const std::string& newSalePlacement,
              const std::string& promotion) {
    // An empty argument keeps the placement that an earlier view stored, so an offer seen inside a
    // list is reported under that list's placement.
    if (!newSalePlacement.empty()) salePlacement = newSalePlacement;
    const ReportedOffer offer = StoreFlow::ReportedOfferOf(placement);
    SendEvent("view_item", {{"product_id", offer.productId},
                            {"product_name", offer.productName},
                            {"promotion", promotion.empty() ? offer.promotion : promotion},
                            {"sale_placement", salePlacement},
                            {"puzzle_name", GetCurrentPuzzleName()},
                            {"level_name", GetCurrentLevelName()}});
}

void ViewItemList(const std::string& newSalePlacement, const std::string& promotion) {
    // Stored even when it is empty, unlike in ViewItem: a new list ends the placement of the one
    // before.
    salePlacement = newSalePlacement;
    SendEvent("view_item_list", {{"sale_placement", salePlacement},
                                 {"promotion", promotion},
                                 {"puzzle_name", GetCurrentPuzzleName()},
                                 {"level_name", GetCurrentLevelName()}});
}

void ViewBlackFridayEvent(const std::string& newSalePlacement) {
    salePlacement = newSalePlacement;
    SendPlayEvent("view_bf_event", {{"sale_placement", salePlacement}});
}

void ClaimRewardBlackFriday(VirtualCurrencyNameType kind, int amount) {
    SendPlayEvent("claim_event_reward",
                  {{"event_name", "black_friday"},
                   {"sale_placement", salePlacement},
                   {"value", amount},
                   {"virtual_currency_name", Letters::Lower(EnumName(kind))}});
}

// Here value carries amount and the price stands apart in virtual_currency_value; in a claim,
// value is the amount of the currency itself.
void BuyItemDiscount(const std::string& item, int amount, int coins) {
    SendPlayEvent("event_spend", {{"event_name", "black_friday"},
                                  {"sale_placement", salePlacement},
                                  {"item_name", item},
                                  {"value", amount},
                                  {"virtual_currency_name", "coin"},
                                  {"virtual_currency_value", coins}});
}

}   // namespace FirebaseAnalyticsController
