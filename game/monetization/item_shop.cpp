/*
 * Fills one entry of the shop or of a sale dialog from its placement alone. The placement leads to
 * the goods, the wording, the sale whose time is shown, and the rule for whether the entry is
 * visible. Labels are filled once at the start, while the price is written again each time the
 * store reports a change. A click passes the placement on to StoreFlow, which does the buying.
 */
#include "game/monetization/item_shop.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/analytics/user_detect_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/banner_sale.h"
#include "game/monetization/offer_seal.h"
#include "game/monetization/sales.h"
#include "game/monetization/store_flow.h"
#include "game/monetization/text_time_end_sale.h"
#include "game/state/const.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_offers.h"
#include "game/ui/links.h"

SCENE_CLASS(ItemShop, Component, placementIAP, priceText, title, goldText, hintText, pickupText,
            flashText, beeText, moreText, moreTag, seal, priceCustomText, time, bgSpecialSale,
            privacy, posMoveGold, OnClick, PrivacyClick)

namespace {

using enum PlacementIAP;
using Language = DataMultiLanguage;

constexpr float kWaiting = 0.6f;   // For its price.

// What an offer says of itself, and while it holds. Keys of texts.
struct Wording {
    std::string_view title;
    std::string_view more;   // With the number in it.
    int number = 0;
    std::string_view price;   // Over the price, with the same number.
};

// The shop and dialog placements of an offer share one sale, and so one countdown. Offers that
// have no countdown give nullopt.
std::optional<DialogType> SaleOf(PlacementIAP placement) {
    switch (placement) {
        case SALE_DOUBLE_IN_SHOP:
        case SALE_DOUBLE_IN_DIALOG:
            return DialogType::SaleDoubleGold;
        case SALE_REMOVE_ADS_IN_SHOP:
        case SALE_REMOVE_ADS_IN_DIALOG:
            return DialogType::SaleRemoveAds;
        case SALE_SPECIAL_IN_SHOP:
        case SALE_SPECIAL_IN_DIALOG:
            return DialogType::SaleSpecial;
        case SALE_BIGEST_IN_SHOP:
        case SALE_BIGEST_IN_DIALOG:
            return DialogType::SaleBigest;
        case PIGGY_BANK_IN_DIALOG:
            return DialogType::piggyBankDialog;
        default:
            return std::nullopt;
    }
}

// An empty key means that the offer has no such text. The number goes into both the "more" text
// and the text over the price.
Wording WordingOf(PlacementIAP placement) {
    switch (placement) {
        case LV2:
        case LV3:
        case LV4:
        case LV5:
            // The placement's own value is the index, so the order of LV2 to LV5 in the enum has
            // to match the table.
            return {"", "shopDialog_text_more", Const::IAP_MORE_LV[static_cast<int>(placement)]};
        case PACK1:
            return {"shopDialog_text_pack1", "shopDialog_text_more", Const::IAP_MORE_PACK[0]};
        case PACK2:
            return {"shopDialog_text_pack2", "shopDialog_text_more", Const::IAP_MORE_PACK[1]};
        case PACK3:
            return {"shopDialog_text_pack3", "shopDialog_text_more", Const::IAP_MORE_PACK[2]};
        case PACK4:
            return {"shopDialog_text_pack4", "shopDialog_text_more", Const::IAP_MORE_PACK[3]};
        case PACK5:
            return {"shopDialog_text_pack4", "shopDialog_text_more", Const::IAP_MORE_PACK[4]};
        case BEE_PACK2_IN_SHOP:
        case BEE_PACK2_IN_DIALOG:
            return {"", "shopDialog_text_more", Const::IAP_BEE_MORE_PACK[1]};
        case BEE_PACK3_IN_SHOP:
        case BEE_PACK3_IN_DIALOG:
            return {"", "shopDialog_text_more", Const::IAP_BEE_MORE_PACK[2]};
        case BEE_PACK4_IN_SHOP:
        case BEE_PACK4_IN_DIALOG:
            return {"", "shopDialog_text_more", Const::IAP_BEE_MORE_PACK[3]};
        case REMOVE_ADS_IN_SHOP:
        case REMOVE_ADS_IN_DIALOG:
            return {"shopDialog_no_more_ads"};
        case SALE_REMOVE_ADS_IN_SHOP:
        case SALE_REMOVE_ADS_IN_DIALOG:
            return {"removeAdsSale_title", "shopDialog_text_more_percent", 50};
        case SALE_SPECIAL_IN_SHOP:
        case SALE_SPECIAL_IN_DIALOG:
            // The same switch picks the coins of this offer in offers.cpp, so the figure and the
            // contents change together.
            return {"", "shopDialog_text_value", Sales::IsSpeicalX4() ? 3 : 2,
                    "shopDialog_only_text"};
        case SALE_DOUBLE_IN_SHOP:
        case SALE_DOUBLE_IN_DIALOG:
            // The test has to stay the same as in MoreCoins: someone who has bought before reads 3
            // and gets three times the base, others read 2 and get twice the base.
            if (UserDetectController::IsUserBuyIAP())
                return {"saleTripleDialog_text_title", "shopDialog_text_value", 3};
            return {"saleDoubleDialog_text_title", "shopDialog_text_value", 2};
        case SALE_BIGEST_IN_SHOP:
        case SALE_BIGEST_IN_DIALOG:
            // Biggest doubles the goods on the same flag, which is why the worth goes from 200 to
            // 400.
            if (Prefs::IsX2BigestSale)
                return {"doubleBiggest_title", "offer_worth", 400, "biggest_price"};
            return {"biggest_title", "offer_worth", 200, "biggest_price"};
        case SALE_DOUBLE_BLACK_FRIDAY:
            return {"", "shopDialog_text_value", 4};
        case SALE_BIGGEST_BLACK_FRIDAY:
            return {"", "offer_worth", 400};
        default:
            return {};
    }
}

// Offers of dialogs hold as long as their dialog is open.
bool Holds(PlacementIAP placement) {
    switch (placement) {
        // These two are not listed at all, though their wording and contents remain defined.
        case PACK1:
        case PACK4:
            return false;
        case PACK2:
            // Gives way to either of the two sales, and comes back when neither is running.
            return !Sales::CheckTimeShowSale(DialogType::SaleSpecial) &&
                   !Sales::CheckTimeShowSale(DialogType::SaleDoubleGold);
        case REMOVE_ADS_IN_SHOP:
            return !CUtils::IsAdsRemoved() && Prefs::IsFirstShowInterstitial &&
                   // Cheaper, and with more coins.
                   !Sales::CheckTimeShowSale(DialogType::SaleRemoveAds);
        case SALE_DOUBLE_IN_SHOP:
        case SALE_REMOVE_ADS_IN_SHOP:
            // The dereference relies on SaleOf naming a sale for both of these cases. A case added
            // here needs one there too.
            return Sales::CheckTimeShowSale(*SaleOf(placement));
        case SALE_SPECIAL_IN_SHOP:
            // The time alone isn't enough here, as the special event has to exist as well.
            return Sales::CheckTimeShowSale(DialogType::SaleSpecial) && Sales::IsHasSpecialEvent();
        case SALE_BIGEST_IN_SHOP:
            return Sales::CheckTimeShowSale(DialogType::SaleBigest) &&
                   UserDetectController::IsUserBuyIAP();
        case SUB_BY_WEEK_IN_SHOP:
            return !StoreFlow::IsVipActive();
        case BEE_PACK1_IN_SHOP:
        case BEE_PACK2_IN_SHOP:
        case BEE_PACK3_IN_SHOP:
        case BEE_PACK4_IN_SHOP:
            return CUtils::HasShowIntroBee();
        default:
            return true;
    }
}

// An empty key skips the lookup and gives an empty text, by which InitLabel knows to hide the
// "more" label.
std::string Filled(std::string_view key, int number) {
    return key.empty() ? "" : Language::Get(key, number);
}

// Layouts differ in which labels they have, so a missing one is passed over. A count of 0 is still
// written, as "x0".
void ShowCount(const Ref<Label>& label, int count) {
    if (label) label->SetText(Join('x', count));
}

}   // namespace

void ItemShop::OnCreate() {
    // Set at creation, so that the countdown knows its sale before InitLabel shows it.
    if (const auto sale = SaleOf(placementIAP); sale && time) time->dialogType = *sale;
    if (priceText) priceText->SetClick(*this, [this] { OnClick(); });
}

void ItemShop::OnStart() {
    // Prices may arrive long after the entry is on screen, so it listens first and then fills in
    // what is known by now.
    Listen(StoreFlow::onPricesChanged, [this] { ProductFetched(); });
    InitLabel();
}

std::string ItemShop::Title() const {
    const std::string_view key = WordingOf(placementIAP).title;
    return key.empty() ? "" : Letters::Upper(Language::Get(key));
}

void ItemShop::InitLabel() {
    const Goods goods = Offer::ContentsOf(placementIAP);
    const Wording wording = WordingOf(placementIAP);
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
    const auto banner = placementIAP == SALE_SPECIAL_IN_SHOP ? BannerSale::GetBannerSaleInShop()
                                                             : BannerSale::GetBannerSaleInDialog();
    if (bgSpecialSale && banner) bgSpecialSale->SetTexture(banner);
    // Decided last, when the texts are in place. The countdown is shown only for an offer that
    // holds, and an entry that doesn't hold is switched off as a whole.
    const bool holds = Holds(placementIAP);
    if (time && holds) time->Show();
    SetActive(holds);
}

// An empty price means that the store hasn't told it yet. The button then reads as loading at an
// alpha of 0.6, and returns to 1 when a later call finds a price.
void ItemShop::ProductFetched() {
    if (!priceText) return;
    const std::string price = StoreFlow::Price(placementIAP);
    priceText->alpha = price.empty() ? kWaiting : 1;
    priceText->SetText(price.empty() ? Text::Key("shopDialog_text_button_Loading") : price);
}

void ItemShop::OnClick() {
    // Without a posMoveGold the price button gives the position, so a layout that can be clicked
    // needs at least one of the two.
    const Component& from = posMoveGold ? *posMoveGold : *priceText;
    StoreFlow::Buy(placementIAP, from.WorldPosition());
}

void ItemShop::PrivacyClick() {
    OpenLink(Const::POLICY_LINK());
}
