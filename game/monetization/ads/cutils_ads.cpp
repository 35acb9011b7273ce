/*
 * Lets screens ask for an ad between levels, and notes the time or reports the reason, depending
 * on the outcome.
 */
#include "game/monetization/ads/cutils_ads.h"

#include "game/analytics/analytics_ads.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"

std::string CUtils::WhyNoAd() {
    return InternetConnectionManager::IsConnectedToInternet() ? "no_ad" : "no_internet";
}

bool CUtils::CheckHasIS(std::string_view) {
    using Ads = AdsController;
    return (Ads::Obstacles() & ~(Ads::AdsRemoved | Ads::Selling)) == 0;
}

bool CUtils::ShowInterstitialAd(std::string_view placement) {
    // A missing ad is let through on purpose: the attempt below then fails and is reported with
    // its reason.
    if (AdsController::Obstacles() & ~AdsController::NotLoaded) return false;
    if (!AdsController::ShowInterstitial(std::string(placement))) {
        Analytics::AppInitiateInterstitial(std::string(placement), WhyNoAd());
        return false;
    }
    // Set now and once more when the ad closes, so the period ends up counted from the closing.
    SetActionTime(Const::ACTION_INTERSTITAL);
    return true;
}
