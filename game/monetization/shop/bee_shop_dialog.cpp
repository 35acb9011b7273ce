/*
 * Reports the larger bee packs to analytics as viewed each time the dialog starts; titles,
 * purchases and closing are left to the base class.
 */
#include "game/monetization/shop/bee_shop_dialog.h"

#include "engine/core/scene_class.h"
#include "game/analytics/analytics_shop.h"
#include "game/monetization/shop/placement_iap.h"

SCENE_CLASS(BeeShopDialog, SaleIAPDialog)

void BeeShopDialog::OnStart() {
    SaleIAPDialog::OnStart();
    // The smallest pack isn't reported.
    for (PlacementIAP pack : {PlacementIAP::BEE_PACK2_IN_DIALOG, PlacementIAP::BEE_PACK3_IN_DIALOG,
                              PlacementIAP::BEE_PACK4_IN_DIALOG}) {
        Analytics::ViewItem(pack, "auto");
    }
}
