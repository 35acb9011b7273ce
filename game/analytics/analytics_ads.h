#pragma once

#include "game/analytics/analytics.h"
#include "platform/ads.h"

enum class VideoRewardType;

// Ads: asked for, shown, missed, paid.
namespace FirebaseAnalyticsController {

// Availability: "ad_available", "no_ad" or "no_internet".
void AppInitiateInterstitial(const std::string& placement, const std::string& availability);
// A button that offers a video is tapped. Capped: the last one is too short ago.
void PushEventTapReward(VideoRewardType kind, const std::string& placement, bool capped);
void AdShowFail(const platform::AdInfo& ad, const platform::AdError& error);
void Adclose(const platform::AdInfo& ad);
void AdImpressionFromMax(const platform::AdInfo& ad);   // Its revenue is known.
void DetectCanNotShowAds(const platform::AdError& error, const std::string& stage);

// Switches of the server that keep ads off on some devices, as last fetched.
bool ApplyDetectAnr();
bool ApplyDeviceOS10();
bool ApplyDeviceRAM2G();
bool IsDeviceWithoutAds();   // One of them, or the device tends to crash.

}   // namespace FirebaseAnalyticsController
