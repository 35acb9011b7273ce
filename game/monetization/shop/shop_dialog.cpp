/*
 * Runs the shop's screen: counters that follow what the player has, rows that are labelled anew
 * when a purchase, an ended sale or a change of the ads alters them, and a report for each row
 * that comes into view. It also chooses what opens when hints run out, and waits for an offer to
 * close so that a video for free coins can take its place. Starting sets up the listeners before
 * the first update, but rows are looked at for reports only once the dialog stands.
 */
#include "game/monetization/shop/shop_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/scroll_view.h"
#include "game/analytics/analytics_remote.h"
#include "game/analytics/analytics_shop.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/sales/text_time_end_sale.h"
#include "game/monetization/shop/item_shop.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(ShopDialog, Dialog, scrollRect, hintText, pickupText, flashText, beeText, proPack, bees,
            ShowWatchVideoClick, RestorePurchases)

namespace {

constexpr float kCounting = 0.5f;
constexpr float kScrolling = 0.5f;
constexpr float kUntilScrolling = 0.6f;   // Seconds; the shop stands by then.
constexpr float kLifted = 1.04f;
constexpr float kLifting = 0.35f;

}   // namespace

void ShopDialog::OnStart() {
    Dialog::OnStart();
    // The start time is taken only for a shop that a hint has opened; Close takes the flag back,
    // so that the next opening isn't counted as one.
    if (UserDetectController::IsHintClickShowShop)
        UserDetectController::timeStartShowShop = Clock::Now();
    if (MonoUtils::OpenShopFromDialog) MonoUtils::IgnoreInteractable = false;

    for (ItemShop* item : GetInChildren<ItemShop>())
        if (item->time) Listen(item->time->onEnded, [this] { UpdateUI(); });
    Listen(StoreFlow::onItemPurchased, [this](PlacementIAP) { UpdateUI(); });
    Listen(StoreFlow::onSubscriptionRefreshed, [this] { UpdateUI(); });
    Listen(CUtils::onRemoveAds, [this] { UpdateUI(); });   // Also when it was only given back.
    Listen(Prefs::onBoosterChanged, [this](const Prefs::BoosterChange& change) {
        using enum VirtualCurrencyNameType;
        // A kind without a counter here gives null and is passed over.
        Label* label = change.kind == HINT     ? hintText.Get()
                       : change.kind == PICKUP ? pickupText.Get()
                       : change.kind == FLASH  ? flashText.Get()
                                               : nullptr;
        if (label && !change.acorn)
            MonoUtils::ChangeText(*label, change.before, change.after, kCounting);
    });
    Listen(CurrencyController::onBeesChanged, [this](int before, int after) {
        MonoUtils::ChangeText(*beeText, before, after, kCounting);
    });
    // Begun now, it acts only when this dialog is gone.
    OfferFreeCoinsAfter(*this);
    UpdateItemList();
    UpdateUI();

    // Nothing is seen, or moves by itself, before the dialog stands.
    scrollRect->vertical = false;
    onDialogCompleteShowing = [this] {
        scrollRect->vertical = true;
        Listen(scrollRect->changed, [this](Vec2) { CheckImpressions(); });
        // Rows in view from the beginning need this call, as no scrolling announces them.
        CheckImpressions();
    };
}

void ShopDialog::Close() {
    Dialog::Close();
    UserDetectController::IsHintClickShowShop = false;
}

void ShopDialog::UpdateUI() {
    for (ItemShop* item : GetInChildren<ItemShop>())
        item->InitLabel();
    bees->SetActive(CUtils::HasShowIntroBee());
}

void ShopDialog::ScrollToPack3() {
    scrollRect->ScrollTo(*proPack, kScrolling);
    // Waits until the scrolling is over, then swells a little past 1.04 before it settles there.
    ScaleTo(*proPack, kLifted, kLifting).With(Ease::OutBack).After(kScrolling);
}

void ShopDialog::ShowWatchVideoClick() {
    DialogController::instance->ShowDialog(DialogType::watchVideoDialog,
                                           DialogShow::REPLACE_CURRENT);
}

void ShopDialog::RestorePurchases() {
    StoreFlow::Restore();
}

void ShopDialog::OfferFreeCoinsAfter(Ref<Dialog> offer) {
    // It runs on the scene because it has to outlive the dialog that it waits for.
    MonoUtils::Scene().Run(FreeCoinsAfter(offer));
}

Routine ShopDialog::FreeCoinsAfter(Ref<Dialog> offer) {
    co_await Gone(offer);
    auto& dialogs = *DialogController::instance;
    // Asked after the wait, since a purchase, the video or the cap may have changed while the
    // offer was open.
    if (IsAvailableToShow() && !dialogs.IsDialogShowing())   // Nothing has taken its place.
        dialogs.ShowDialog(DialogType::watchVideoDialog, DialogShow::REPLACE_CURRENT);
}

bool ShopDialog::IsAvailableToShow() {
    // The cap itself is too much already: with a cap of 3, a value of 2 still passes and 3
    // doesn't.
    return !UserDetectController::IsUserBuyIAP() && AdsController::IsVideoRewaredReady() &&
           Analytics::EnableRewardShop &&
           CUtils::GetRewardCapping(VideoRewardType::WATCH_VIDEO) < Analytics::RewardShopCap;
}

void ShopDialog::CheckShowSaleHint() {
    const auto open = [](DialogType type) {
        return DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
    };
    // A sale without a price is passed over, since Buy would turn it away.
    const auto runs = [](DialogType type, PlacementIAP offer) {
        return Sales::CheckTimeShowSale(type) && StoreFlow::HasPrice(offer);
    };
    if (runs(DialogType::SaleSpecial, PlacementIAP::SALE_SPECIAL_IN_DIALOG)) {
        Analytics::ViewItem(PlacementIAP::SALE_DOUBLE_IN_DIALOG, "out_of_hint");
        OfferFreeCoinsAfter(open(DialogType::SaleSpecial));
    } else if (runs(DialogType::SaleDoubleGold, PlacementIAP::SALE_DOUBLE_IN_DIALOG)) {
        OfferFreeCoinsAfter(open(DialogType::SaleDoubleGold));
    } else {
        Analytics::salePlacement = "out_of_hint";
        // No OfferFreeCoinsAfter here: the shop calls it in its own OnStart, and a second call
        // would leave two routines waiting.
        open(DialogType::Shop);
        DialogController::instance->After(kUntilScrolling, [] {
            // By then the shop may have been closed or another dialog may be the current one; then
            // nothing scrolls.
            if (auto* shop = DialogController::instance->Current<ShopDialog>())
                shop->ScrollToPack3();
        });
    }
}

void ShopDialog::UpdateItemList() {
    // Set outright at the start; later changes count from the old number to the new one through
    // the listeners.
    hintText->SetText(Join(Prefs::numHint));
    pickupText->SetText(Join(Prefs::numPickUp));
    flashText->SetText(Join(Prefs::numPowUp));
    beeText->SetText(Join(CurrencyController::GetBee()));
}

void ShopDialog::CheckImpressions() {
    const Rect view = scrollRect->WorldArea();
    for (ItemShop* item : GetInChildren<ItemShop>()) {
        // A row counts as soon as some part of it lies within the scroll view.
        if (!item->Active() || item->WorldArea().Cut(view).Empty()) continue;
        // The set tells whether the placement is new, so scrolling back reports nothing, and two
        // rows with one placement share a report.
        if (seen_.insert(item->placementIAP).second) Analytics::ViewItem(item->placementIAP);
    }
}
