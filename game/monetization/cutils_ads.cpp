/*
 * Decides whether a full-screen ad may interrupt the player. A request first has to pass the
 * player's purchases and the open shop dialogs, then pacing and unlocking, and only then reaches
 * the ads controller. The time of the ad is noted once it has been shown.
 */
#include "game/monetization/cutils_ads.h"

#include "game/analytics/analytics_ads.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/monetization/ads_controller.h"
#include "game/monetization/remove_ads_dialog.h"
#include "game/monetization/sale_iap_dialog.h"
#include "game/monetization/shop_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"

namespace {

// No ad interrupts a purchase.
bool IsSelling() {
    const auto& dialogs = *DialogController::instance;
    return dialogs.Current<ShopDialog>() || dialogs.Current<SaleIAPDialog>() ||
           dialogs.Current<RemoveAdsDialog>();
}

}   // namespace

std::string CUtils::WhyNoAd() {
    return InternetConnectionManager::IsConnectedToInternet() ? "no_ad" : "no_internet";
}

bool CUtils::CheckHasIS(std::string_view) {
    return AdsController::IsActionAvaiable() == AdsController::Pacing::Allowed &&
           AdsController::CheckUnlockInterstital() && AdsController::IsIntertitialsLoaded();
}

bool CUtils::ShowInterstitialAd(std::string_view placement) {
    if (IsAdsRemoved() || IsSelling()) return false;
    if (AdsController::IsActionAvaiable() != AdsController::Pacing::Allowed ||
        !AdsController::CheckUnlockInterstital()) {
        // A refusal by the rules is silent. Only a request that got as far as the controller and
        // failed is reported, with its reason.
        return false;
    }
    if (!AdsController::ShowInterstitial(std::string(placement))) {
        Analytics::AppInitiateInterstitial(std::string(placement), WhyNoAd());
        return false;
    }
    // Noted only after success, so a failed request leaves the time of the last ad as it was.
    SetActionTime(Const::ACTION_INTERSTITAL);
    return true;
}
