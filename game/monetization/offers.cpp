/*
 * Holds the table of everything that can be bought, and answers what a placement or a store
 * product contains. Fixed contents stand in the table itself, while those that depend on the
 * player or on a running sale are worked out by a function when asked for. Goods then turns the
 * contents into grants, one for each kind of currency. The shop's entries read the same contents,
 * so what is shown and what is given have one source.
 */
#include "game/monetization/offers.h"

#include "game/analytics/user_detect_controller.h"
#include "game/monetization/banner_sale.h"
#include "game/monetization/piggy_bank.h"
#include "game/monetization/sales.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_offers.h"

namespace {

using enum PlacementIAP;
using Kind = VirtualCurrencyNameType;

constexpr int kPlainRemoveAds = 400;   // Coins.

constexpr Goods Coins(int count) {
    return {.gold = count};
}
// The pack counts from 0, so BEE_PACK1 is Bees(0) and BEE_PACK4 is Bees(3).
constexpr Goods Bees(int pack) {
    return {.bee = Const::IAP_BEE_PACK[pack]};
}
constexpr Goods Of(const Const::Pack& pack) {
    // Filled by position, so the order has to follow the fields of Goods. Spins aren't part of a
    // pack and stay at 0.
    return {pack.gold, pack.hint, pack.pickUp, pack.flash, pack.bee};
}

// Who has bought before gets three times as much.
Goods MoreCoins() {
    // With a base of 1000, a first buyer would get 2000 and a returning one 3000. The shop's
    // wording makes the same test to announce 2 or 3.
    return Coins(Const::IAP_BASE_GOLD_SALE * (UserDetectController::IsUserBuyIAP() ? 3 : 2));
}

Goods Special() {
    Goods goods = Coins(Sales::IsSpeicalX4() ? Const::GoldSpecialSaleX3 : Const::GoldSpecialSaleX2);
    // The extras are added to what is there, so two rewards of one kind sum up. Kinds other than
    // these three are passed over, and a new one in the options needs a line here.
    for (const Const::Reward& reward : Offer::SpecialExtras()) {
        if (reward.kind == Kind::BEE) goods.bee += reward.amount;
        if (reward.kind == Kind::HINT) goods.hint += reward.amount;
        if (reward.kind == Kind::PICKUP) goods.pickUp += reward.amount;
    }
    return goods;
}

Goods Biggest() {
    constexpr Goods kOnce = Of(Const::IAP_BIGEST);
    if (!Prefs::IsX2BigestSale) return kOnce;
    // Each field of the pack is doubled by hand, so a field added to the pack has to be added here
    // as well.
    return {2 * kOnce.gold, 2 * kOnce.hint, 2 * kOnce.pickUp, 2 * kOnce.flash, 2 * kOnce.bee};
}

// A new device that has to pay for one hasn't filled any.
Goods Piggy() {
    // The larger of the two counts: with 0 coins saved the buyer still gets kFirstCoins, and with
    // more than that gets all that was saved.
    return Coins(std::max(PiggyBank::kFirstCoins, Prefs::NumberCointPiggyBankEvent.Get()));
}

void EndPiggy() {
    // Marked as bought before the event is ended, so that the ending already finds it sold.
    CUtils::SetIsBuyedPiggyBankEvent(true);
    PiggyBank::EndEventPiggyBank();
}

constexpr auto kBiggestSold = [] { Prefs::IsBuyBigestSale = true; };
constexpr auto kSpinsSold = [] { ++Prefs::NumBuyedSpin; };

// Each row gives the placement, the product, how it is held, fixed contents, a function for
// changing contents, a name for the promotion, and what to do once it is sold. A placement appears
// once, but its shop and dialog rows share a product. Those rows have to agree in all but the
// placement, since a search by product can't tell them apart.
constexpr Offer kOffers[] = {
    {LV1, "coins_300", Offer::UsedUp, Coins(Const::IAP_LV[0])},
    {LV2, "coins_1650", Offer::UsedUp, Coins(Const::IAP_LV[1])},
    {LV3, "coins_3600", Offer::UsedUp, Coins(Const::IAP_LV[2])},
    {LV4, "coins_7800", Offer::UsedUp, Coins(Const::IAP_LV[3])},
    {LV5, "coins_30000", Offer::UsedUp, Coins(Const::IAP_LV[4])},
    {PACK1, "pack_starter", Offer::UsedUp, Of(Const::IAP_PACK1)},
    {PACK2, "pack_junior", Offer::UsedUp, Of(Const::IAP_PACK2)},
    {PACK3, "pack_pro", Offer::UsedUp, Of(Const::IAP_PACK3)},
    {PACK4, "pack_genius_small", Offer::UsedUp, Of(Const::IAP_PACK4)},
    {PACK5, "pack_genius", Offer::UsedUp, Of(Const::IAP_PACK5)},

    {BEE_PACK1_IN_SHOP, "bees_12", Offer::UsedUp, Bees(0)},
    {BEE_PACK1_IN_DIALOG, "bees_12", Offer::UsedUp, Bees(0)},
    {BEE_PACK2_IN_SHOP, "bees_30", Offer::UsedUp, Bees(1)},
    {BEE_PACK2_IN_DIALOG, "bees_30", Offer::UsedUp, Bees(1)},
    {BEE_PACK3_IN_SHOP, "bees_100", Offer::UsedUp, Bees(2)},
    {BEE_PACK3_IN_DIALOG, "bees_100", Offer::UsedUp, Bees(2)},
    {BEE_PACK4_IN_SHOP, "bees_220", Offer::UsedUp, Bees(3)},
    {BEE_PACK4_IN_DIALOG, "bees_220", Offer::UsedUp, Bees(3)},

    {SPIN_IN_DIALOG,
     "spins_10",
     Offer::UsedUp,
     {.spin = Const::NUM_SPIN_BUY_IAP},
     nullptr,
     "none",
     kSpinsSold},
    {SALE_SPIN_IN_DIALOG,
     "spins_20",
     Offer::UsedUp,
     {.spin = Const::NUM_SALE_SPIN_BUY_IAP},
     nullptr,
     "none",
     kSpinsSold},

    {SALE_DOUBLE_IN_SHOP, "sale_coins", Offer::UsedUp, {}, MoreCoins, "double_coins"},
    {SALE_DOUBLE_IN_DIALOG, "sale_coins", Offer::UsedUp, {}, MoreCoins, "double_coins"},
    {SALE_SPECIAL_IN_SHOP, "sale_special", Offer::UsedUp, {}, Special, "special"},
    {SALE_SPECIAL_IN_DIALOG, "sale_special", Offer::UsedUp, {}, Special, "special"},
    {SALE_BIGEST_IN_SHOP, "sale_biggest", Offer::UsedUp, {}, Biggest, "biggest", kBiggestSold},
    {SALE_BIGEST_IN_DIALOG, "sale_biggest", Offer::UsedUp, {}, Biggest, "biggest", kBiggestSold},
    {PIGGY_BANK_IN_SHOP, "piggy_bank", Offer::UsedUp, {}, Piggy, "piggy_bank", EndPiggy},
    {PIGGY_BANK_IN_DIALOG, "piggy_bank", Offer::UsedUp, {}, Piggy, "piggy_bank", EndPiggy},
    {SALE_DOUBLE_BLACK_FRIDAY, "black_friday", Offer::UsedUp, Of(Const::IAP_DEAL_1), nullptr,
     "black_friday"},
    {SALE_BIGGEST_BLACK_FRIDAY, "black_friday_biggest", Offer::UsedUp, Of(Const::IAP_DEAL_2),
     nullptr, "black_friday"},

    {REMOVE_ADS_IN_SHOP, "remove_ads", Offer::Lasting, Coins(kPlainRemoveAds)},
    {REMOVE_ADS_IN_DIALOG, "remove_ads", Offer::Lasting, Coins(kPlainRemoveAds)},
    {SALE_REMOVE_ADS_IN_SHOP, "remove_ads_sale", Offer::Lasting,
     Coins(Const::IAP_REMOVE_ADS_SALE_GOLD), nullptr, "remove_ads"},
    {SALE_REMOVE_ADS_IN_DIALOG, "remove_ads_sale", Offer::Lasting,
     Coins(Const::IAP_REMOVE_ADS_SALE_GOLD), nullptr, "remove_ads"},

    {SUB_BY_WEEK_IN_SHOP, "vip_week", Offer::Weekly},
    {SUB_BY_WEEK_IN_DIALOG, "vip_week", Offer::Weekly},
};

}   // namespace

std::vector<Grant> Goods::Grants() const {
    const std::pair<Kind, int> all[] = {{Kind::COIN, gold},     {Kind::HINT, hint},
                                        {Kind::PICKUP, pickUp}, {Kind::FLASH, flash},
                                        {Kind::BEE, bee},       {Kind::SPIN, spin}};
    std::vector<Grant> grants;
    for (const auto& [kind, amount] : all) {
        // Kinds that the offer doesn't contain are left out, so empty goods give an empty list.
        if (amount > 0) {
            grants.push_back({.kind = kind,
                              .amount = amount,
                              .from = VirtualCurrencyFrom::PURCHASE,
                              .valueType = VirtualCurrencyValueType::IAP});
        }
    }
    return grants;
}

// The table lasts as long as the program, so the span and the pointers returned below stay valid.
std::span<const Offer> Offer::All() {
    return kOffers;
}

// Null for a placement that isn't in the table, so callers have to check.
const Offer* Offer::At(PlacementIAP placement) {
    const auto* offer = std::ranges::find(kOffers, placement, &Offer::placement);
    return offer == std::end(kOffers) ? nullptr : offer;
}

const Offer* Offer::Of(std::string_view product) {
    // Finds the first row with the product. For "bees_12" that is BEE_PACK1_IN_SHOP, even if it
    // was bought in the dialog, which makes no difference to the contents.
    const auto* offer = std::ranges::find(kOffers, product, &Offer::product);
    return offer == std::end(kOffers) ? nullptr : offer;
}

std::span<const Const::Reward> Offer::SpecialExtras() {
    constexpr int kLast = std::size(Const::OptionSpecial) - 1;
    // The option is chosen from outside, so it is held within the table. With three entries, an
    // option of 7 would give the last, at 2, and a negative one the first. Without a config it is
    // 0.
    return Const::OptionSpecial[std::clamp(BannerSale::config ? BannerSale::config->option : 0, 0,
                                           kLast)];
}

Goods Offer::ContentsOf(PlacementIAP placement) {
    const Offer* offer = At(placement);
    // A placement without an offer contains nothing, so a caller needs no check of its own.
    return offer ? offer->Contents() : Goods();
}
