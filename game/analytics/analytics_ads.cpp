#include "game/analytics/analytics_ads.h"

namespace FirebaseAnalyticsController {

void AppInitiateInterstitial(const std::string& /*placement*/,
                             const std::string& /*availability*/) {}
void PushEventTapReward(VideoRewardType /*kind*/, bool /*capped*/) {}
void AdShowFail(const platform::AdInfo& /*ad*/, const platform::AdError& /*error*/) {}
void Adclose(const platform::AdInfo& /*ad*/) {}
void AdImpressionFromMax(const platform::AdInfo& /*ad*/) {}
void DetectCanNotShowAds(const platform::AdError& /*error*/, const std::string& /*stage*/) {}

bool ApplyDetectAnr() {
    return false;
}
bool ApplyDeviceOS10() {
    return false;
}
bool ApplyDeviceRAM2G() {
    return false;
}
bool IsDeviceWithoutAds() {
    return false;
}

}   // namespace FirebaseAnalyticsController
