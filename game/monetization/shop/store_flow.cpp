/*
 * Carries a purchase from the touch to the goods. Buy notes what the offer showed and asks the
 * platform's store; its answer, or a later question about what is owned, leads to Deliver, which
 * pays a receipt once and finishes it after the prefs are saved. Prices are fetched for all offers
 * together and kept by product. A membership is kept as an end time, and whether ads are off
 * follows from it. Start, resume and a returning connection ask what is owned, to find what was
 * paid for but not yet delivered.
 */
#include "game/monetization/shop/store_flow.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/typeface.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/events/achievement_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/monetization/shop/offers.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_quests.h"
#include "game/state/prefs_reports.h"
#include "game/ui/mono_utils.h"
#include "game/ui/toast.h"
#include "platform/services.h"

SCENE_CLASS(StoreFlow, Component)

namespace {

constexpr Log kLog{"Shop"};

// A phone's store may never answer: a purchase waits for a parent, or its service has died. Seconds
// after which it is asked again.
constexpr float kAnswered = 15;
constexpr double kPurchaseAnswered = 30;
constexpr double kSheetOpens = 2;   // Until it covers the game.

// What an offer showed when it was touched. The last one of each product is kept.
struct Request {
    // A string of its own, where the offer has only a view, because it is read back from the
    // prefs.
    std::string product;
    PlacementIAP placement{};
    Goods goods;
    JSON_FIELDS(product, placement, goods)
};
constexpr Pref<std::string> kRequests{"store_requests", ""};
// All that have been paid for: a receipt may come again.
constexpr Pref<std::string> kPaidReceipts{"store_paid_receipts", ""};

// It exists only once there has been a membership; HasVipExpired and AskOwned rely on that.
constexpr Pref<DateTime> kVipEndUtc{"vip_end_utc"};
constexpr Pref<bool> kVipRenews{"vip_renews", false};
constexpr Pref<bool> kVipIsATesters{"vip_is_a_testers", false};      // Nobody has bought it.
constexpr PrefDay kVipRewardDay{Pref<DateTime>{"vip_reward_day"}};   // Of the last one collected.

template <class T>
std::vector<T> Listed(const Pref<std::string>& pref) {
    // An empty text and one that can't be read both give an empty list.
    const std::string text = pref;
    return text.empty() ? std::vector<T>()
                        : FromJson<std::vector<T>>(text).value_or(std::vector<T>());
}

void Note(const Request& request) {
    auto requests = Listed<Request>(kRequests);
    std::erase_if(requests, [&](const Request& r) { return r.product == request.product; });
    requests.push_back(request);
    kRequests = ToJson(requests);
}

// Without one it was begun on another device: then it is what the offer gives today.
Request RequestOf(const Offer& offer) {
    for (const Request& request : Listed<Request>(kRequests))
        if (request.product == offer.product) return request;
    return {std::string(offer.product), offer.placement, offer.Contents()};
}

// False: it was there before.
bool NoteReceipt(const std::string& receipt) {
    auto receipts = Listed<std::string>(kPaidReceipts);
    if (std::ranges::find(receipts, receipt) != receipts.end()) return false;
    receipts.push_back(receipt);
    kPaidReceipts = ToJson(receipts);
    return true;
}

void Count(Offer::Kind kind) {
    using Player = UserDetectController;
    const int now = kind == Offer::UsedUp ? Player::BUY_CONSUME : Player::BUY_NON_CONSUME;
    const int before = Player::payingPredict;
    // A used-up product after a lasting one, or the reverse, makes BUY_BOTH. That differs from
    // either kind, so it stays while the player counts as a buyer.
    const bool isOther = Player::IsUserBuyIAP() && before != now;
    Player::payingPredict = isOther ? Player::BUY_BOTH : now;
    ++Player::numberOfInAppPurchases;
    Prefs::NumPurchaseAchievement = 1;
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::Purchase);
    RealtimeDBController::CallPostLevelFunnelIAP();
}

// With its currency's code where no font has its sign or its digits: "ILS 49.99".
std::string ShownPrice(const platform::Product& product) {
    if (Typeface::Named("fonts/Nunito-Black").Draws(product.priceText)) return product.priceText;
    constexpr int64_t kUnit = 1'000'000;
    std::string whole = Join(product.priceMicros / kUnit);
    // The added unit keeps leading zeros: 50,000 micros become 1050000, without the first digit
    // 050000, and after the loop 05.
    std::string parts = Join(kUnit + product.priceMicros % kUnit).substr(1);
    while (parts.size() > 2 && parts.back() == '0')   // Some currencies have thousandths.
        parts.pop_back();
    const bool isWhole = parts == "00";
    return Join(product.currency, ' ',
                isWhole ? whole : DataMultiLanguage::Get("number_parts", whole, parts));
}

}   // namespace

std::string StoreFlow::Price(PlacementIAP placement) {
    const Offer* offer = Offer::At(placement);
    if (!instance || !offer) return "";
    const auto product = instance->products_.find(offer->product);
    if (product != instance->products_.end()) return product->second.priceText;
    // Returns at once while a question is under way, so labels may ask as often as they like. They
    // get an empty text and have to look again on onPricesChanged.
    instance->AskPrices();
    return "";
}

void StoreFlow::Buy(PlacementIAP placement, Vec2 from) {
    const Offer* offer = Offer::At(placement);
    if (!instance || !offer) return;
    const double since = Clock::RealTime() - instance->buysSince_;
    // For the first 2 seconds another touch is dropped silently, as the sheet is about to open;
    // from then until 30 it gets a message. An answer or a resume resets buysSince_ and ends the
    // wait early.
    if (since < kPurchaseAnswered) {
        if (since > kSheetOpens) Toast::ShowMessage(Text::Key("store_busy"));
        return;
    }
    if (offer->kind == Offer::Lasting && CUtils::IsAdsRemoved())
        return Toast::ShowMessage(Text::Key("iap_removeAds_success"));
    if (!HasPrice(placement)) return Toast::ShowMessage(Text::Key("iap_text_check_internet"));
    StoreFlow& store = *instance;
    store.buysSince_ = Clock::RealTime();
    // An AskOwned still under way sees from this that its list may be older than the purchase, and
    // asks again.
    ++store.purchases_;
    store.scene_ = MonoUtils::Scene();
    store.from_ = from;
    const std::string product(offer->product);
    // Written before the store is asked: the answer may come after a restart, and has to pay what
    // the player saw, not what the offer holds by then.
    Note({product, placement, offer->Contents()});
    Prefs::ItemNameCheckOutIAP = ReportedOfferOf(placement).productName;
    platform::services.purchases->Buy(
        product,
        store.IfAlive([&store](const platform::Purchase& answer) { store.Answered(answer); }));
}

void StoreFlow::Restore() {
    if (!instance) return;
    // A second touch starts the wait afresh instead of bringing two messages.
    instance->CancelCalls("Restoring");
    instance->CallLater("Restoring", kAnswered,
                        [] { Toast::ShowMessage(Text::Key("iap_text_check_internet")); });
    instance->AskOwned(true);
}

ReportedOffer StoreFlow::ReportedOfferOf(PlacementIAP placement) {
    const std::string name = Letters::Lower(EnumName(placement));
    const Offer* offer = Offer::At(placement);
    // A placement that sells nothing is reported under its own name in place of a product's.
    if (!offer) return {name, name};
    return {std::string(offer->product), name, std::string(offer->promotion)};
}

bool StoreFlow::IsVipActive() {
    return Clock::UtcNow() < kVipEndUtc.Get();
}
bool StoreFlow::HasVipExpired() {
    // Who never had a membership hasn't lost one, and one that renews may only lack its new end
    // time.
    return kVipEndUtc.Exists() && !IsVipActive() && !kVipRenews;
}
bool StoreFlow::HasVipReward() {
    return IsVipActive() && !TookVipReward();
}
bool StoreFlow::TookVipReward() {
    // A stored day later than today counts as taken too, so a clock set back brings no second
    // reward.
    return kVipRewardDay.Get() >= Clock::Now().Date();
}
void StoreFlow::TakeVipReward(DateTime day) {
    kVipRewardDay = day;
}

void StoreFlow::SetMembership(DateTime endUtc) {
    kVipEndUtc = endUtc;
    kVipRenews = false;
    // Keeps AskOwned from ending it when the store knows of no membership.
    kVipIsATesters = true;
    if (IsVipActive()) Prefs::IsShowIntrolVipPuzzle = true;
    if (instance) instance->KeepMembership();
}

void StoreFlow::OnStart() {
    KeepMembership();
    // A membership runs out by time alone, with no event to tell of it, so it is looked at again
    // and again.
    CallEvery("Membership", 1, 1, [this] { KeepMembership(); });
    AskPrices();
    AskOwned(false);
    Listen(LanguageControl::onChangeLanguage, [this] { AskPrices(); });   // They are written in it.
    Listen(InternetConnectionManager::OnInternetConnectionChanged, [this](bool isConnected) {
        if (!isConnected) return;
        if (products_.empty()) AskPrices();
        AskOwned(false);
    });
}

// Whatever had been asked before, its sheet is closed.
void StoreFlow::OnResume() {
    buysSince_ = kNever;
    // A question still waiting would make AskPrices return without asking.
    CancelCalls("Prices");
    if (LacksPrices()) AskPrices();
    AskOwned(false);
}

bool StoreFlow::LacksPrices() const {
    return std::ranges::any_of(
        Offer::All(), [this](const Offer& offer) { return !products_.contains(offer.product); });
}

void StoreFlow::AskPrices() {
    if (HasCall("Prices")) return;   // They are on their way.
    // While it waits, this call is also the mark that a question is under way; when no answer
    // comes, it asks anew.
    CallLater("Prices", kAnswered, [this] { AskPrices(); });
    std::vector<std::string> ids;
    // Several offers may sell the same product, which is asked for once.
    for (const Offer& offer : Offer::All())
        if (std::ranges::find(ids, offer.product) == ids.end()) ids.emplace_back(offer.product);
    platform::services.purchases->Products(
        std::move(ids), IfAlive([this](const std::vector<platform::Product>& products) {
            for (platform::Product product : products) {
                product.priceText = ShownPrice(product);
                products_[product.id] = product;
            }
            if (!products.empty()) {
                for (const Offer& offer : Offer::All())
                    if (!products_.contains(offer.product))
                        kLog.Warn("the store has no price for ", offer.product);
                onPricesChanged();
            }
            CancelCalls("Prices");   // Who still lacks one has called `Price` above.
        }));
}

// For what a kill, another device or a late answer has left behind, and for renewals. What lasts is
// known on each device of its buyer from its first start on: another offer would sell it again.
void StoreFlow::AskOwned(bool restores) {
    // Buy and Answered both raise the count, so an equal one means that no purchase began or ended
    // since the question.
    const auto answered = [this, restores, before = purchases_](const auto& owned) {
        if (before != purchases_) return AskOwned(restores);   // The answer may be too old.
        if (restores) CancelCalls("Restoring");
        // No list is not the same as an empty one: the membership stays as it is when the store
        // couldn't tell.
        if (!owned) {
            if (restores) Toast::ShowMessage(Text::Key("iap_text_check_internet"));
            return;
        }
        bool hasMembership = false, hasLasting = false;
        for (const platform::Purchase& purchase : *owned) {
            const Offer* offer = Offer::Of(purchase.productId);
            const bool lasts = offer && offer->kind != Offer::UsedUp;
            hasLasting |= lasts;
            hasMembership |= lasts && offer->kind == Offer::Weekly;
            // What lasts is delivered each time, which brings it back on a new device; what is
            // used up only while its receipt is unfinished.
            if (lasts || !purchase.isFinished) Deliver(purchase);
        }
        // The store no longer lists it, so it ends now: an end ten days ahead becomes this moment,
        // one of yesterday stays.
        if (!hasMembership && kVipEndUtc.Exists() && !kVipIsATesters)
            Extend({.expiresUtc = std::min(kVipEndUtc.Get(), Clock::UtcNow())});
        if (restores)
            Toast::ShowMessage(Text::Key(hasLasting ? "store_restored" : "store_nothingToRestore"));
    };
    platform::services.purchases->Owned(IfAlive(answered));
}

void StoreFlow::Answered(const platform::Purchase& answer) {
    buysSince_ = kNever;
    ++purchases_;
    if (answer.result == platform::Purchase::Bought) {
        Deliver(answer);
        // Finished already means that it was paid out before. Deliver then gives no goods, and the
        // player is told that it was restored.
        if (answer.isFinished) GaveBack(answer);
        return;
    }
    using Player = UserDetectController;
    // Only who has no mark yet gets this one, so a buyer who breaks off a later purchase stays a
    // buyer.
    if (Player::payingPredict == Player::NONE) Player::payingPredict = Player::BUY_CANCEL;
    if (answer.result == platform::Purchase::Failed) Toast::ShowMessage(Text::Key("store_failed"));
    AskOwned(false);   // Perhaps only the answer got lost.
}

// Wanted again on another device, it costs nothing.
void StoreFlow::GaveBack(const platform::Purchase& owned) {
    Toast::ShowMessage(Text::Key("store_restored"));
    // Deliver stops before Pay for a finished purchase, so the signal that makes the shop's rows
    // look anew has to come from here.
    if (const Offer* offer = Offer::Of(owned.productId))
        onItemPurchased(RequestOf(*offer).placement);
}

// The same purchase may come here many times, so each step bears repeating: ads are removed only
// if they weren't, the end time is overwritten, and the list of receipts keeps Pay from running
// twice.
void StoreFlow::Deliver(const platform::Purchase& bought) {
    const Offer* offer = Offer::Of(bought.productId);
    if (!offer) {
        kLog.Error("the receipt of an unknown product stays unfinished: ", bought.productId);
        return;
    }
    if (offer->kind == Offer::Lasting && !CUtils::HasBoughtNoAds()) CUtils::SetRemoveAds(true);
    if (offer->kind == Offer::Weekly) Extend(bought);
    if (bought.isFinished) return;
    if (NoteReceipt(bought.receipt)) Pay(bought);
    // Finishing tells the store that the goods have arrived, so goods and receipt must be saved
    // first. After a kill before that, the purchase is still unfinished and the next AskOwned
    // brings it here again; a receipt already noted is then finished without being paid twice.
    CPlayerPrefs::WhenSaved(
        [receipt = bought.receipt] { platform::services.purchases->Finish(receipt); });
}

void StoreFlow::Pay(const platform::Purchase& bought) {
    const Offer& offer = *Offer::Of(bought.productId);
    const Request request = RequestOf(offer);
    const auto product = products_.find(bought.productId);
    if (product != products_.end()) {
        // In the product's own currency, not converted: 4,990,000 micros add 4.99. A product whose
        // price hasn't arrived adds nothing.
        UserDetectController::TotalRevIAP +=
            static_cast<float>(static_cast<double>(product->second.priceMicros) / 1e6);
    }
    Count(offer.kind);
    if (offer.onSold) offer.onSold();
    if (offer.kind == Offer::Weekly && Prefs::FirstSubVip) {
        Prefs::FirstSubVip = false;
        Prefs::PendingVipSignUpBonus = kSignUpBonus;
    }
    for (const Grant& grant : request.goods.Grants()) {
        const int ticket = CurrencyController::Owe(grant);
        // While the scene of the last Buy is there, the reward moves from the place that was
        // touched; without one, as after a restart, it is settled at once.
        if (scene_) {
            MonoUtils::MoveReward(ticket, {.from = from_, .icons = 1});
        } else {
            CurrencyController::Settle(ticket);
        }
    }
    // Comes last, so that listeners find the goods already booked or on their way.
    onItemPurchased(request.placement);
}

void StoreFlow::Extend(const platform::Purchase& membership) {
    // Read before the end time is overwritten: the flag below is for a membership that begins, not
    // for one that is prolonged.
    const bool wasActive = IsVipActive();
    kVipEndUtc = membership.expiresUtc;
    kVipRenews = membership.autoRenews;
    // From here on the store decides, and AskOwned may end it.
    kVipIsATesters = false;
    if (!wasActive && IsVipActive()) Prefs::IsShowIntrolVipPuzzle = true;
    KeepMembership();
}

// Ads stay away as long as it runs.
void StoreFlow::KeepMembership() {
    const bool isActive = IsVipActive();
    // Called every second, it does nothing as long as the ads agree with the membership.
    if (CUtils::IsNoAds() == isActive) return;
    // Set before the signals and the question, so that a call coming back from them returns above
    // instead of going round again.
    CUtils::SetNoAds(isActive);
    CUtils::onRemoveAds();
    // The end has passed though it renews: the store may have prolonged it already, and its answer
    // brings the new end through Deliver and Extend.
    if (!isActive && kVipRenews) AskOwned(false);
    onSubscriptionRefreshed();
}
