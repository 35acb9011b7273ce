#pragma once

#include <string>
#include <string_view>

namespace CUtils {

inline constexpr std::string_view kEndLevelAd = "zla_is_endlevel";
inline constexpr std::string_view kMiniGameAd = "zla_is_minigame";

// Whether an ad is due and there, but for removed ads and open dialogs.
bool CheckHasIS(std::string_view placement);

// The one way to a full-screen ad between levels. True: one comes, and
// `AdsController::InterstitialAdsClosed` when it is over. False: go on by yourself.
bool ShowInterstitialAd(std::string_view placement);

std::string WhyNoAd();   // For reports.

}   // namespace CUtils
