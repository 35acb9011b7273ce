#pragma once

#include <functional>
#include <string>

#include "engine/core/signal.h"
#include "game/ui/music.h"
#include "game/ui/sound.h"
#include "platform/services.h"

// Shows ads. There are none yet.
class AdsController {
public:
    static void InitAds() {}
    static bool ShowBanner() { return false; }
    static bool IsIntertitialsLoaded() {   // Whether or not it may come now.
        return platform::services.ads->Ready(platform::AdUnit::Interstitial);
    }
    static bool IsInterstitialsReady() { return IsIntertitialsLoaded(); }
    // False: none is shown, and none closes.
    static bool ShowInterstitial(const std::string& placement) {
        if (!IsInterstitialsReady()) return false;
        platform::services.ads->Show(platform::AdUnit::Interstitial, placement);
        return true;
    }
    static void OnOffAllSound(bool isOn) {
        Sound::SetMute(!isOn);
        Music::SetMute(!isOn);
    }

    static inline bool isBottomBannerShowing = false;
    static inline int numWatchVideoOnSession = 0;
    static inline int levelWatchVideoRewardEndGame = 0;   // Where the last one was paid.

    static inline Signal<> InterstitialAdsClosed;   // Also when it couldn't be shown.
    // A rewarded video: opened, then rewarded and closed in either order.
    static inline Signal<> RewardedVideoAdsOpened;
    static inline Signal<> RewardedVideoAdsRewardedUser;
    static inline Signal<> RewardedVideoAdsRewardedUserByInterBackUp;
    static inline Signal<> RewardedVideoAdsClosed;
    static inline std::function<void()> OnResetCallBackReward;   // A video has been asked for.
};
