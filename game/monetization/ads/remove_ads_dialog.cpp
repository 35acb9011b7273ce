/*
 * Starts the base sale dialog first, then gives it its own title and reports that the offer was
 * viewed.
 */
#include "game/monetization/ads/remove_ads_dialog.h"

#include "engine/core/scene_class.h"
#include "game/analytics/analytics_shop.h"
#include "game/monetization/shop/placement_iap.h"

SCENE_CLASS(RemoveAdsDialog, SaleIAPDialog)

void RemoveAdsDialog::OnStart() {
    SaleIAPDialog::OnStart();
    SetTitle(Text::Key("shopDialog_text_button_RemoveAds"));
    Analytics::ViewItem(PlacementIAP::REMOVE_ADS_IN_DIALOG, "auto");
}
