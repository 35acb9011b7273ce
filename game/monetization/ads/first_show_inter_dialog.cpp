/*
 * Offers the removal of ads together with some gold, and shapes the panel by whether the store has
 * a price. Prices and purchases arrive as signals, so the dialog can open before the store has
 * answered.
 */
#include "game/monetization/ads/first_show_inter_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/monetization/shop/offers.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_panel.h"
#include "game/state/cutils_offers.h"
#include "game/ui/toast.h"

SCENE_CLASS(FirstShowInterDialog, Dialog, offer, goldText, priceText, ClickBuyProduct)

namespace {

constexpr float kPriceRoom = 164;   // Of the panel.

}   // namespace

void FirstShowInterDialog::OnStart() {
    Dialog::OnStart();
    // Taken before the first `ProductFetched`, so each later change starts from the full height
    // and the panel doesn't shrink by 164 again and again.
    panelHeight_ = panel->size.y;
    goldText->SetText(Join('x', Offer::ContentsOf(PlacementIAP::REMOVE_ADS_IN_DIALOG).gold));
    Listen(StoreFlow::onPricesChanged, [this] { ProductFetched(); });
    Listen(StoreFlow::onItemPurchased, [this](PlacementIAP bought) {
        if (bought == PlacementIAP::REMOVE_ADS_IN_DIALOG) Close();
    });
    // The price may be known already, and then no signal needs to come.
    ProductFetched();
}

void FirstShowInterDialog::ProductFetched() {
    const std::string price = StoreFlow::Price(PlacementIAP::REMOVE_ADS_IN_DIALOG);
    offer->SetActive(!price.empty());
    priceText->SetText(price);
    panel->size.y = price.empty() ? panelHeight_ - kPriceRoom : panelHeight_;
}

void FirstShowInterDialog::ClickBuyProduct() {
    // The ads may have been removed in another way while the dialog was open.
    if (CUtils::IsAdsRemoved()) return Toast::ShowMessage(Text::Key("iap_removeAds_success"));
    StoreFlow::Buy(PlacementIAP::REMOVE_ADS_IN_DIALOG, priceText->WorldPosition());
}
