/*
 * Relabels the shop's button once a second, and whenever a sale dialog is shown. A running sale
 * puts its remaining time and a "%" mark there; otherwise the button has its usual name and a mark
 * that depends on the daily reward.
 */
#include "game/monetization/sales/icon_sale_button.h"

#include "engine/core/scene_class.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/shop/daily_shopping_reward.h"
#include "game/shell/dialog_type.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(IconSaleButton, Behaviour)

namespace {

// The order is the priority: the search stops at the first that runs, so SaleSpecial hides the
// time of SaleDoubleGold.
constexpr DialogType kSales[] = {DialogType::SaleSpecial, DialogType::SaleDoubleGold,
                                 DialogType::SaleBigest};

}   // namespace

void IconSaleButton::OnEnable() {
    CallEvery("RunTime", 1, 1, [this] { RunTime(); });
}

void IconSaleButton::OnStart() {
    Listen(Sales::OnShowDialogSale, [this] { RunTime(); });
    RunTime();
}

void IconSaleButton::RunTime() {
    auto& button = static_cast<FeatureButton&>(Owner());
    const auto* sale = std::ranges::find_if(kSales, Sales::CheckTimeShowSale);
    if (sale != std::end(kSales)) {
        button.SetText(Sales::TextTimeSaleShort(*sale));
        button.ShowNews(true, "%");
    } else {
        button.SetText(Text::Key("home_shop"));
        button.ShowNews(DailyShoppingReward::CanEarnStarShopNewDay());
    }
}
