#pragma once

#include <set>

#include "game/shell/dialog.h"

enum class PlacementIAP;
class ItemShop;
class ScrollView;

// The shop. Its rows look after themselves (`ItemShop`); it has them look anew when something was
// bought or a sale has ended, and reports each that comes into view, once.
class ShopDialog : public Dialog {
public:
    Ref<ScrollView> scrollRect;
    Ref<Label> hintText;
    Ref<Label> pickupText;
    Ref<Label> flashText;
    Ref<Label> beeText;
    Ref<ItemShop> proPack;
    Ref<Component> bees;

    void OnStart() override;
    void Close() override;

    void UpdateUI();
    void ScrollToPack3();   // For who has run out of hints.
    void ShowWatchVideoClick();
    void RestorePurchases();

    // Free coins for a video, to who closes an offer without buying: each shop, and what else opens
    // for want of coins.
    static void OfferFreeCoinsAfter(Ref<Dialog> offer);
    static bool IsAvailableToShow();
    static void CheckShowSaleHint();   // Out of hints: the best offer.

private:
    void UpdateItemList();
    void CheckImpressions();
    static Routine FreeCoinsAfter(Ref<Dialog> offer);

    std::set<PlacementIAP> seen_;
};
