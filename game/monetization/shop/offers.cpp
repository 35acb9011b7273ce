/*
 * Holds the catalogue of what is sold for money and the rules for each product. A row of kOffers
 * joins a store product to its placements, contents, wording, conditions and what happens after
 * the sale. What is fixed stands in the row as a value; what depends on the player or the
 * announced sale is a function, called when asked. Offer::At and Offer::Of look rows up by
 * placement or by product, and Goods::Grants turns contents into entries for the wallet.
 */
#include "game/monetization/shop/offers.h"

#include "game/analytics/user_detect_controller.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_offers.h"

namespace {

using enum PlacementIAP;
using Kind = VirtualCurrencyNameType;

// Also what the ordinary offer without ads brings in coins, next to the removal itself.
constexpr int kPlainRemoveAds = 400;   // Coins.

constexpr Goods Coins(int count) {
    return {.gold = count};
}
constexpr Goods Bees(int pack) {
    return {.bee = Const::IAP_BEE_PACK[pack]};
}
// Copied by position, so the order has to stay that of the fields in Goods: gold, hint, pickUp,
// flash, bee.
constexpr Goods Of(const Const::Pack& pack) {
    return {pack.gold, pack.hint, pack.pickUp, pack.flash, pack.bee};
}

// Who has bought before gets three times as much.
Goods MoreCoins() {
    // The wording of the double sale asks the same question, so the promised factor and the coins
    // agree.
    return Coins(Const::IAP_BASE_GOLD_SALE * (UserDetectController::IsUserBuyIAP() ? 3 : 2));
}

Goods Special() {
    // The amount follows the same test as the number on the seal, 3 or 2.
    Goods goods = Coins(Sales::IsSpeicalX4() ? Const::GoldSpecialSaleX3 : Const::GoldSpecialSaleX2);
    for (const Const::Reward& reward : Offer::SpecialExtras()) {
        // Extras are added to what is there, so two rewards of one kind add up. Kinds other than
        // these three add nothing.
        if (reward.kind == Kind::BEE) goods.bee += reward.amount;
        if (reward.kind == Kind::HINT) goods.hint += reward.amount;
        if (reward.kind == Kind::PICKUP) goods.pickUp += reward.amount;
    }
    return goods;
}

Goods Biggest() {
    constexpr Goods kOnce = Of(Const::IAP_BIGEST);
    // Sales::StartSale settles this flag for the whole run of the sale, so the contents don't
    // change after a purchase.
    if (!Prefs::IsX2BigestSale) return kOnce;
    // Each count is doubled by hand; spins aren't listed and stay at 0. A new kind of goods in
    // this pack needs its own entry here.
    return {2 * kOnce.gold, 2 * kOnce.hint, 2 * kOnce.pickUp, 2 * kOnce.flash, 2 * kOnce.bee};
}

// A new device that has to pay for one hasn't filled any.
Goods Piggy() {
    // Never less than a new bank holds: a stored 0 gives 2400, a stored 3000 gives 3000.
    return Coins(std::max(PiggyBank::kFirstCoins, Prefs::NumberCointPiggyBankEvent.Get()));
}

void EndPiggy() {
    // Records the purchase first, then ends the cycle.
    CUtils::SetIsBuyedPiggyBankEvent(true);
    PiggyBank::EndEventPiggyBank();
}

// Filled by position: title, key of the text, number. With 25 the text is given 25 as its number;
// without a title the offer brings none.
constexpr Wording More(int percent, std::string_view title = "") {
    return {title, "shopDialog_text_more", percent};
}
constexpr Wording Times(int factor, std::string_view title = "") {
    return {title, "shopDialog_text_value", factor};
}

constexpr std::string_view kOnly = "shopDialog_only_text";

// Bee packs stay out of sight until the player has been introduced to bees.
bool IsBeeKnown() {
    return CUtils::HasShowIntroBee();
}
template <DialogType sale>
bool Runs() {
    // The sale is a template argument, so that each use is a plain function without parameters and
    // can stand in the table like the lambdas.
    return Sales::CheckTimeShowSale(sale);
}
// Keeps a row from being shown while its placement and product can still be looked up, contents
// included.
constexpr auto kNever = [] { return false; };
// Counts purchases, not spins: the larger pack adds one as well.
constexpr auto kSpinsSold = [] { ++Prefs::NumBuyedSpin; };

// One row for each product. Where shop and dialog sell the same thing they share a row through
// inDialog, so contents and conditions can't differ between them. A search takes the first row
// that fits, so a placement or product should stand here once. Black Friday and the piggy bank
// have no condition of their own in their rows.
constexpr Offer kOffers[] = {
    {.placement = LV1, .product = "coins_300", .goods = Coins(Const::IAP_LV[0])},
    {.placement = LV2,
     .product = "coins_1650",
     .goods = Coins(Const::IAP_LV[1]),
     .wording = More(Const::IAP_MORE_LV[1])},
    {.placement = LV3,
     .product = "coins_3600",
     .goods = Coins(Const::IAP_LV[2]),
     .wording = More(Const::IAP_MORE_LV[2])},
    {.placement = LV4,
     .product = "coins_7800",
     .goods = Coins(Const::IAP_LV[3]),
     .wording = More(Const::IAP_MORE_LV[3])},
    {.placement = LV5,
     .product = "coins_30000",
     .goods = Coins(Const::IAP_LV[4]),
     .wording = More(Const::IAP_MORE_LV[4])},

    {.placement = PACK1,
     .product = "pack_starter",
     .goods = Of(Const::IAP_PACK1),
     .wording = More(Const::IAP_MORE_PACK[0], "shopDialog_text_pack1"),
     .holds = kNever},
    {.placement = PACK2,
     .product = "pack_junior",
     .goods = Of(Const::IAP_PACK2),
     .wording = More(Const::IAP_MORE_PACK[1], "shopDialog_text_pack2"),
     .holds =
         [] { return !Runs<DialogType::SaleSpecial>() && !Runs<DialogType::SaleDoubleGold>(); }},
    {.placement = PACK3,
     .product = "pack_pro",
     .goods = Of(Const::IAP_PACK3),
     .wording = More(Const::IAP_MORE_PACK[2], "shopDialog_text_pack3")},
    {.placement = PACK4,
     .product = "pack_genius_small",
     .goods = Of(Const::IAP_PACK4),
     .wording = More(Const::IAP_MORE_PACK[3], "shopDialog_text_pack4"),
     .holds = kNever},
    {.placement = PACK5,
     .product = "pack_genius",
     .goods = Of(Const::IAP_PACK5),
     .wording = More(Const::IAP_MORE_PACK[4], "shopDialog_text_pack4")},

    {.placement = BEE_PACK1_IN_SHOP,
     .inDialog = BEE_PACK1_IN_DIALOG,
     .product = "bees_12",
     .goods = Bees(0),
     .holds = IsBeeKnown},
    {.placement = BEE_PACK2_IN_SHOP,
     .inDialog = BEE_PACK2_IN_DIALOG,
     .product = "bees_30",
     .goods = Bees(1),
     .wording = More(Const::IAP_BEE_MORE_PACK[1]),
     .holds = IsBeeKnown},
    {.placement = BEE_PACK3_IN_SHOP,
     .inDialog = BEE_PACK3_IN_DIALOG,
     .product = "bees_100",
     .goods = Bees(2),
     .wording = More(Const::IAP_BEE_MORE_PACK[2]),
     .holds = IsBeeKnown},
    {.placement = BEE_PACK4_IN_SHOP,
     .inDialog = BEE_PACK4_IN_DIALOG,
     .product = "bees_220",
     .goods = Bees(3),
     .wording = More(Const::IAP_BEE_MORE_PACK[3]),
     .holds = IsBeeKnown},

    {.placement = SPIN_IN_DIALOG,
     .product = "spins_10",
     .goods = {.spin = Const::NUM_SPIN_BUY_IAP},
     .onSold = kSpinsSold},
    {.placement = SALE_SPIN_IN_DIALOG,
     .product = "spins_20",
     .goods = {.spin = Const::NUM_SALE_SPIN_BUY_IAP},
     .onSold = kSpinsSold},

    {.placement = SALE_DOUBLE_IN_SHOP,
     .inDialog = SALE_DOUBLE_IN_DIALOG,
     .product = "sale_coins",
     .goodsNow = MoreCoins,
     .wordingNow =
         [] {
             // Title and factor change together: three times for those who have bought before, two
             // times for the others.
             return UserDetectController::IsUserBuyIAP() ? Times(3, "saleTripleDialog_text_title")
                                                         : Times(2, "saleDoubleDialog_text_title");
         },
     .sale = DialogType::SaleDoubleGold,
     .holds = Runs<DialogType::SaleDoubleGold>,
     .promotion = "double_coins"},
    {.placement = SALE_SPECIAL_IN_SHOP,
     .inDialog = SALE_SPECIAL_IN_DIALOG,
     .product = "sale_special",
     .goodsNow = Special,
     .wordingNow =
         [] {
             // Only the number depends on the announced sale; Special gives the coins by the same
             // test. It has no title here, as the dialog takes the sale's name from the banner.
             return Wording{.more = "shopDialog_text_value",
                            .number = Sales::IsSpeicalX4() ? 3 : 2,
                            .price = kOnly};
         },
     .sale = DialogType::SaleSpecial,
     .holds = [] { return Runs<DialogType::SaleSpecial>() && Sales::IsHasSpecialEvent(); },
     .promotion = "special"},
    {.placement = SALE_BIGEST_IN_SHOP,
     .inDialog = SALE_BIGEST_IN_DIALOG,
     .product = "sale_biggest",
     .goodsNow = Biggest,
     .wordingNow =
         [] {
             // The doubled pack promises twice the worth, 400 instead of 200, and has a title of
             // its own. Biggest reads the same flag, so words and contents fit.
             return Prefs::IsX2BigestSale
                        ? Wording{"doubleBiggest_title", "offer_worth", 400, kOnly}
                        : Wording{"biggest_title", "offer_worth", 200, kOnly};
         },
     .sale = DialogType::SaleBigest,
     .holds = [] { return Runs<DialogType::SaleBigest>() && UserDetectController::IsUserBuyIAP(); },
     .promotion = "biggest",
     .onSold = [] { Prefs::IsBuyBigestSale = true; }},
    {.placement = PIGGY_BANK_IN_SHOP,
     .inDialog = PIGGY_BANK_IN_DIALOG,
     .product = "piggy_bank",
     .goodsNow = Piggy,
     .sale = DialogType::piggyBankDialog,
     .promotion = "piggy_bank",
     .onSold = EndPiggy},
    {.placement = SALE_DOUBLE_BLACK_FRIDAY,
     .product = "black_friday",
     .goods = Of(Const::IAP_DEAL_1),
     .wording = Times(4),
     .promotion = "black_friday"},
    {.placement = SALE_BIGGEST_BLACK_FRIDAY,
     .product = "black_friday_biggest",
     .goods = Of(Const::IAP_DEAL_2),
     .wording = {.more = "offer_worth", .number = 400},
     .promotion = "black_friday"},

    {.placement = REMOVE_ADS_IN_SHOP,
     .inDialog = REMOVE_ADS_IN_DIALOG,
     .product = "remove_ads",
     .kind = Offer::Lasting,
     .goods = Coins(kPlainRemoveAds),
     .wording = {.title = "shopDialog_no_more_ads"},
     .holds =
         [] {   // The sale is cheaper, and brings more coins.
             // This row and the sale's never hold at the same time, so the player doesn't see two
             // prices for one thing.
             return !CUtils::IsAdsRemoved() && Prefs::IsFirstShowInterstitial &&
                    !Runs<DialogType::SaleRemoveAds>();
         }},
    {.placement = SALE_REMOVE_ADS_IN_SHOP,
     .inDialog = SALE_REMOVE_ADS_IN_DIALOG,
     .product = "remove_ads_sale",
     .kind = Offer::Lasting,
     .goods = Coins(Const::IAP_REMOVE_ADS_SALE_GOLD),
     .wording = {"removeAdsSale_title", "shopDialog_text_more_percent", 50},
     .sale = DialogType::SaleRemoveAds,
     .holds = Runs<DialogType::SaleRemoveAds>,
     .promotion = "remove_ads"},

    {.placement = SUB_BY_WEEK_IN_SHOP,
     .inDialog = SUB_BY_WEEK_IN_DIALOG,
     .product = "vip_week",
     .kind = Offer::Weekly,
     .holds = [] { return !StoreFlow::IsVipActive(); }},
};

}   // namespace

// Gives one entry for each kind that is present, marked as bought with money. Empty goods give an
// empty list. A new kind has to be added to the list below, or it is never granted.
std::vector<Grant> Goods::Grants() const {
    const std::pair<Kind, int> all[] = {{Kind::COIN, gold},     {Kind::HINT, hint},
                                        {Kind::PICKUP, pickUp}, {Kind::FLASH, flash},
                                        {Kind::BEE, bee},       {Kind::SPIN, spin}};
    std::vector<Grant> grants;
    for (const auto& [kind, amount] : all) {
        // Kinds with nothing in them are left out, so the wallet gets no entries of 0.
        if (amount > 0) {
            grants.push_back({.kind = kind,
                              .amount = amount,
                              .from = VirtualCurrencyFrom::PURCHASE,
                              .valueType = VirtualCurrencyValueType::IAP});
        }
    }
    return grants;
}

std::span<const Offer> Offer::All() {
    return kOffers;
}

// Both placements lead to the same row: BEE_PACK2_IN_SHOP and BEE_PACK2_IN_DIALOG both find
// "bees_30". A placement that no row names gives nullptr, which the caller has to test.
const Offer* Offer::At(PlacementIAP placement) {
    const auto* offer = std::ranges::find_if(kOffers, [placement](const Offer& o) {
        return o.placement == placement || o.inDialog == placement;
    });
    return offer == std::end(kOffers) ? nullptr : offer;
}

// For callers that know the product's name rather than where it was sold. The name must match
// exactly; an unknown one gives nullptr.
const Offer* Offer::Of(std::string_view product) {
    const auto* offer = std::ranges::find(kOffers, product, &Offer::product);
    return offer == std::end(kOffers) ? nullptr : offer;
}

std::span<const Const::Reward> Offer::SpecialExtras() {
    constexpr int kLast = std::size(Const::OptionSpecial) - 1;
    // The option comes from the configuration, so it is held within the list: a negative one takes
    // the first set, one too high the last, and without a configuration it is the first.
    return Const::OptionSpecial[std::clamp(BannerSale::config ? BannerSale::config->option : 0, 0,
                                           kLast)];
}

// Spares the caller the test for nullptr: a placement without a row has empty goods, and so no
// grants.
Goods Offer::ContentsOf(PlacementIAP placement) {
    const Offer* offer = At(placement);
    return offer ? offer->Contents() : Goods();
}
