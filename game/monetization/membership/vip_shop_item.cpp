/*
 * Adds the membership's gains to an ordinary shop entry, whose price and visibility come from
 * ItemShop. A click on it doesn't buy, but reports the view and opens VipDialog over the shop.
 */
#include "game/monetization/membership/vip_shop_item.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/analytics/analytics_shop.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/membership/vip_reward_dialog.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_offers.h"
#include "game/vip/vip_puzzle_controller.h"

SCENE_CLASS(VipShopItem, ItemShop, daily, vipPuzzle, signUpBonus, signUpBonusText,
            OnSubcriptionClick)

namespace {

constexpr float kBonusHeight = 48;

}   // namespace

void VipShopItem::OnStart() {
    // Runs first, as it fills the common labels and decides whether the entry is visible.
    ItemShop::OnStart();
    daily->SetText(
        Join("x", VipRewardDialog::kCoins, "\n", DataMultiLanguage::Get("vipDialog_daily")));
    vipPuzzle->SetActive(!VipPuzzleController::IsOpen());
    signUpBonusText->SetText(Join(StoreFlow::kSignUpBonus));
    // The joining bonus is only for a first membership. For others its row is hidden and the entry
    // gets 48 lower, so that no gap remains.
    if (!Prefs::FirstSubVip) {
        signUpBonus->Hide();
        size.y -= kBonusHeight;
    }
}

void VipShopItem::OnSubcriptionClick() {
    Analytics::ViewItemList(
        Analytics::salePlacement,
        StoreFlow::ReportedOfferOf(PlacementIAP::SUB_BY_WEEK_IN_SHOP).promotion);
    DialogController::instance->ShowDialog(DialogType::VipDialog, DialogShow::OVER_CURRENT);
}
