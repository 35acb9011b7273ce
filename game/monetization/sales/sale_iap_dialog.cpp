/*
 * Prepares a dialog around the offers that lie on its panel. OnStart takes the title from them and
 * listens for the end of their time and for purchases, either of which ends the dialog. A layout
 * with a borderBox belongs to the announced sale, whose name and colour then replace what the
 * offers gave.
 */
#include "game/monetization/sales/sale_iap_dialog.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/monetization/sales/text_time_end_sale.h"
#include "game/monetization/shop/item_shop.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_panel.h"
#include "game/state/const.h"
#include "game/ui/backgrounds/back_ground_controller.h"

SCENE_CLASS(SaleIAPDialog, Dialog, borderBox)

namespace {

constexpr Log kLog{"Sales"};
constexpr float kLink = 24;   // Its part of the panel.

}   // namespace

void SaleIAPDialog::OnStart() {
    Dialog::OnStart();
    for (ItemShop* offer : GetInChildren<ItemShop>()) {
        if (const std::string title = offer->Title(); !title.empty()) SetTitle(title);
        if (offer->time) Listen(offer->time->onEnded, [this] { Close(); });
        if (offer->privacy && Const::POLICY_LINK().empty()) {
            offer->privacy->Hide();
            // The panel shrinks by the height of the link that isn't there.
            panel->size.y -= kLink;
        }
        Listen(StoreFlow::onItemPurchased, [this, offer](PlacementIAP bought) {
            // The signal tells of purchases made anywhere, so only the placement of this dialog's
            // own offer counts.
            if (bought == offer->placementIAP) OnSold();
        });
    }
    if (borderBox) ShowBanner();
}

void SaleIAPDialog::ShowBanner() {
    const auto& sale = BannerSale::config;
    if (!sale || !BannerSale::picturesReady) {
        kLog.Error("SaleIAPDialog Error load bg sale");
        // Closing is put off, since OnStart is still running here.
        return CallLater("Close", 0, [this] { Close(); });
    }
    SetTitle(Letters::Upper(sale->eventName));
    if (!sale->color.empty()) borderBox->color = BackGroundController::HexToColor(sale->color);
}
