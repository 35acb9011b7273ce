/*
 * Fills the parts of an offer from the row that Offer::At finds for its placement, and passes a
 * click on to the store. OnCreate connects the countdown and the price button, OnStart listens for
 * prices and calls InitLabel. InitLabel can be called again whenever contents or conditions
 * change. Most parts are optional, so each is tested before use. A placement without a row falls
 * back on an empty offer.
 */
#include "game/monetization/shop/item_shop.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/box.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/monetization/sales/text_time_end_sale.h"
#include "game/monetization/shop/offer_seal.h"
#include "game/monetization/shop/store_flow.h"
#include "game/state/const.h"
#include "game/ui/links.h"

SCENE_CLASS(ItemShop, Component, placementIAP, priceText, title, goldText, hintText, pickupText,
            flashText, beeText, moreText, moreTag, seal, priceCustomText, time, bgSpecialSale,
            privacy, posMoveGold, OnClick, PrivacyClick)

namespace {

using Language = DataMultiLanguage;

constexpr float kWaiting = 0.6f;   // For its price.

// Where nothing is sold yet, one that never gets a price.
const Offer& OfferAt(PlacementIAP placement) {
    static constexpr Offer kNone;
    const Offer* offer = Offer::At(placement);
    return offer ? *offer : kNone;
}

std::string Filled(std::string_view key, int number) {
    // No key means no text; InitLabel hides the moreText label when it gets an empty one.
    return key.empty() ? "" : Language::Get(key, number);
}

// What it doesn't give goes with the picture beside it.
void ShowCount(const Ref<Label>& label, int count) {
    if (!label) return;
    label->SetText(Join('x', count));
    // Only a parent that is a Row is hidden or shown again. Elsewhere the label stays, even at x0.
    if (auto* row = dynamic_cast<Row*>(label->Parent())) row->SetActive(count > 0);
}

}   // namespace

void ItemShop::OnCreate() {
    // Otherwise the countdown would follow the type from its layout, which is SaleDoubleGold by
    // default.
    if (const auto sale = OfferAt(placementIAP).sale; sale && time) time->dialogType = *sale;
    if (priceText) priceText->SetClick(*this, [this] { OnClick(); });
}

void ItemShop::OnStart() {
    // Prices can come after the offer has been shown, so the button is written again at each
    // change.
    Listen(StoreFlow::onPricesChanged, [this] { ProductFetched(); });
    InitLabel();
}

// Also asked by SaleIAPDialog for its own title, where an empty result leaves the title as it is.
std::string ItemShop::Title() const {
    const std::string_view key = OfferAt(placementIAP).Words().title;
    return key.empty() ? "" : Letters::Upper(Language::Get(key));
}

void ItemShop::InitLabel() {
    const Offer& offer = OfferAt(placementIAP);
    const Goods goods = offer.Contents();
    const Wording wording = offer.Words();
    const std::string more = Filled(wording.more, wording.number);
    ShowCount(goldText, goods.gold);
    ShowCount(hintText, goods.hint);
    ShowCount(pickupText, goods.pickUp);
    ShowCount(flashText, goods.flash);
    ShowCount(beeText, goods.bee);
    if (title) title->SetText(Title());
    if (moreText) {
        moreText->SetText(more);
        moreText->SetActive(!more.empty());
    }
    if (moreTag) moreTag->SetText(more);
    if (seal) seal->SetText(more);
    if (priceCustomText) priceCustomText->SetText(Filled(wording.price, wording.number));
    ProductFetched();
    // The shop has its own picture of the special sale; other placements get the one for dialogs.
    // It only matters to layouts with a bgSpecialSale.
    const auto banner = placementIAP == PlacementIAP::SALE_SPECIAL_IN_SHOP
                            ? BannerSale::GetBannerSaleInShop()
                            : BannerSale::GetBannerSaleInDialog();
    if (bgSpecialSale && banner) bgSpecialSale->SetTexture(banner);
    const bool holds = offer.HoldsAt(placementIAP);
    // The countdown hides itself when a sale ends, so it has to be shown again when the offer
    // holds once more.
    if (time && holds) time->Show();
    SetActive(holds);
}

void ItemShop::ProductFetched() {
    if (!priceText) return;
    const std::string price = StoreFlow::Price(placementIAP);
    // Without a price the button is dimmed and says that it is loading.
    priceText->alpha = price.empty() ? kWaiting : 1;
    priceText->SetText(price.empty() ? Text::Key("shopDialog_text_button_Loading") : price);
}

void ItemShop::OnClick() {
    // A layout without posMoveGold must have a priceText, as the goods then fly from there.
    const Component& from = posMoveGold ? *posMoveGold : *priceText;
    StoreFlow::Buy(placementIAP, from.WorldPosition());
}

void ItemShop::PrivacyClick() {
    OpenLink(Const::POLICY_LINK());
}
