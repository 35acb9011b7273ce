/*
 * Turns the shop button into a countdown while a sale runs, and back into the plain shop button
 * afterwards. The label is worked out anew at the start, once a second, and whenever a sale dialog
 * is shown.
 */
#include "game/monetization/icon_sale_button.h"

#include "engine/core/scene_class.h"
#include "game/monetization/daily_shopping_reward.h"
#include "game/shell/dialog_controller_new.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(IconSaleButton, Behaviour)

namespace {

using Session = DialogControllerNew;

struct Sale {
    DialogType type;
    std::string Session::*timeLeft;
};
// The order is the priority, as the first running sale wins. With SaleDoubleGold and SaleBigest
// both running, the button shows the time of SaleDoubleGold.
constexpr Sale kSales[] = {
    {DialogType::SaleSpecial, &Session::TextTimeSpecialSaleShort},
    {DialogType::SaleDoubleGold, &Session::TextTimeDoubleSaleShort},
    {DialogType::SaleBigest, &Session::TextTimeBigestSaleShort},
};

}   // namespace

void IconSaleButton::OnEnable() {
    CallEvery("RunTime", 1, 1, [this] { RunTime(); });
}

void IconSaleButton::OnStart() {
    Listen(Session::OnShowDialogSale, [this] { RunTime(); });
    RunTime();
}

void IconSaleButton::RunTime() {
    auto& button = static_cast<FeatureButton&>(Owner());
    Session& session = *Session::instance;
    const auto* sale = std::ranges::find_if(
        kSales, [&](const Sale& s) { return session.CheckTimeShowSale(s.type); });
    if (sale != std::end(kSales)) {
        button.SetText(session.*sale->timeLeft);
        button.ShowNews(true, "%");
    } else {
        // Without a sale, the news mark depends on the daily reward alone.
        button.SetText(Text::Key("home_shop"));
        button.ShowNews(DailyShoppingReward::CanEarnStarShopNewDay());
    }
}
