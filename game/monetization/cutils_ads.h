#pragma once

#include "game/monetization/ads_controller.h"

namespace CUtils {

// The one way to a full-screen ad between levels. False: none is shown, and none closes.
inline bool ShowInterstitialAd(std::string_view placement) {
    return AdsController::ShowInterstitial(std::string(placement));
}

}   // namespace CUtils
