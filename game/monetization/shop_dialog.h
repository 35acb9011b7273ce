#pragma once

#include <set>

#include "game/monetization/placement_iap.h"
#include "game/shell/dialog.h"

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
    void OnDialogCompleteClosed() override;

    void UpdateUI();
    void ScrollToPack3();   // For who has run out of hints.
    void ShowWatchVideoClick();
    void RestorePurchases();
    static bool IsAvailableToShow();   // Free coins, when the shop closes.

private:
    void UpdateItemList();
    void UpdateViewByBanner();
    void CheckImpressions();

    std::set<PlacementIAP> seen_;
    bool offersVideo_ = false;   // Once it has gone.
};
