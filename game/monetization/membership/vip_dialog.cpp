/*
 * Presents the weekly membership with its gains and price, and hands the purchase to StoreFlow. It
 * then listens for the purchase to come through. Once the membership is active, the dialog gives
 * way to the waiting bonus, or closes if there is none. The price is refreshed whenever the store
 * reports a change.
 */
#include "game/monetization/membership/vip_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_shop.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/membership/vip_reward_dialog.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/state/const.h"
#include "game/ui/links.h"
#include "game/vip/vip_puzzle_controller.h"

SCENE_CLASS(VipDialog, OverShopDialog, goldText, spinText, vipPuzzle, vipPuzzleText, buyWeek,
            vipPrivacy, privacy, between, terms, OnBuyProductClick, OnPrivacyPolicyClick,
            OnTermOfUseClick)

namespace {

constexpr float kLinks = 44;   // Their part of the panel.

// "4000+\nVIP Puzzles", "4000+ Rätsel\nauf Englisch": how much, and below it of what.
void ShowGain(Label& label, const std::string& text) {
    // The text is cut at its first space or line break, which is dropped. In "4000+\nVIP Puzzles"
    // the cut is at 5, leaving "4000+" above and "VIP Puzzles" below in small type. An empty text
    // gives two empty parts.
    const size_t end = std::min(text.find_first_of(" \n"), text.size() - 1);
    label.SetText(Join(text.substr(0, end), "\n<size=22><color=#7A6C5C>", text.substr(end + 1),
                       "</color></size>"));
}

}   // namespace

void VipDialog::OnStart() {
    OverShopDialog::OnStart();
    ShowPrice();
    Listen(StoreFlow::onPricesChanged, [this] { ShowPrice(); });
    Listen(StoreFlow::onItemPurchased, [this](PlacementIAP) {
        // Every purchase is heard here, so one that leaves the membership inactive must not close
        // the offer.
        if (!StoreFlow::IsVipActive()) return;
        if (!VipRewardDialog::ShowDue(DialogShow::REPLACE_CURRENT)) Close();
    });
    vipPuzzle->SetActive(!VipPuzzleController::IsOpen());
    // Without a policy link the whole row goes, and the panel shrinks by its 44 so that no gap is
    // left.
    if (Const::POLICY_LINK().empty()) {
        vipPrivacy->Hide();
        panel->size.y -= kLinks;
    }
}

void VipDialog::InitTextByLanguage() {
    const std::string daily = DataMultiLanguage::Get("vipDialog_daily");
    ShowGain(*goldText, Join("x", VipRewardDialog::kCoins, "\n", daily));
    ShowGain(*spinText, Join("x", Const::NUM_SPIN_VIP, "\n", daily));
    ShowGain(*vipPuzzleText, DataMultiLanguage::Get("vipDialog_vipPuzzle"));
    // "Privacy & Terms": two links and what joins them.
    const std::string links = DataMultiLanguage::Get("vipDialog_privacy");
    // In "Privacy & Terms" the first space is at 7 and the last at 9, so the middle part starts at
    // 8 and is 1 long: "&". Translations may have several words in the middle, but each link has
    // to be a single word.
    const size_t first = links.find(' '), last = links.rfind(' ');
    privacy->SetText(links.substr(0, first));
    between->SetText(links.substr(first + 1, last - first - 1));
    terms->SetText(links.substr(last + 1));
}

void VipDialog::OnBuyProductClick() {
    StoreFlow::Buy(PlacementIAP::SUB_BY_WEEK_IN_DIALOG, buyWeek->WorldPosition());
}

void VipDialog::OnPrivacyPolicyClick() {
    OpenLink(Const::POLICY_LINK());
}

void VipDialog::OnTermOfUseClick() {
    OpenLink(Const::TERM_OF_SERVICE_LINK());
}

void VipDialog::ShowPrice() {
    const std::string price = StoreFlow::Price(PlacementIAP::SUB_BY_WEEK_IN_DIALOG);
    // Until the store has told a price, the button only invites to subscribe. Afterwards it reads
    // as the price, a slash and the word for week.
    buyWeek->SetText(price.empty()
                         ? Text::Key("vipDialog_subscribe")
                         : Text(Join(price, "/", DataMultiLanguage::Get("vipDialog_week"))));
}
