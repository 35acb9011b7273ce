#pragma once

#include "game/analytics/analytics.h"

enum class PlacementIAP;
enum class VirtualCurrencyNameType;

// The shop, sales and offers.
namespace FirebaseAnalyticsController {

void OpenShop(int level);
// An offer is seen. Without a sale placement the last one holds, without a promotion the offer's
// own.
void ViewItem(PlacementIAP placement, const std::string& newSalePlacement = "",
              const std::string& promotion = "");
void ViewItemList(const std::string& newSalePlacement, const std::string& promotion);
void ViewBlackFridayEvent(const std::string& newSalePlacement);
void ClaimRewardBlackFriday(VirtualCurrencyNameType kind, int amount);
void BuyItemDiscount(const std::string& item, int amount, int coins);   // "pick_up" ...

}   // namespace FirebaseAnalyticsController
