#pragma once

#include <string>

#include "engine/core/signal.h"

namespace platform {

enum class AdUnit { Banner, Interstitial, Rewarded };

struct AdInfo {
    AdUnit unit = AdUnit::Banner;
    std::string placement;
    std::string network;
    std::string unitId;
    std::string format;
    double revenueUsd = 0;
};

struct AdError {
    int code = 0;   // -5001 loading failed, -1009 no network, -1001 and -1000 too slow, 204 none.
    std::string message;
};

// Advertising, one ad of each unit at a time. All answers are signals, raised in a later frame.
// A rewarded ad: displayed, paid, then rewarded and hidden in either order.
class Ads {
public:
    virtual ~Ads() = default;

    virtual void Start(const std::string& userId) = 0;
    virtual void SetConsent(bool given) = 0;
    virtual void Load(AdUnit unit) = 0;   // A banner is made at the bottom of the screen.
    virtual bool Ready(AdUnit unit) const = 0;
    virtual void Show(AdUnit unit, const std::string& placement) = 0;
    virtual void HideBanner() = 0;
    virtual void DestroyBanner() = 0;

    Signal<int> onStarted;   // What the player said of consent: 1 yes, 2 no, else unknown.
    Signal<AdInfo> onLoaded;
    Signal<AdInfo, AdError> onLoadFailed;
    Signal<AdInfo> onDisplayed;
    Signal<AdInfo, AdError> onDisplayFailed;
    Signal<AdInfo> onClicked;
    Signal<AdInfo> onHidden;
    Signal<AdInfo> onRewarded;
    Signal<AdInfo> onPaid;   // Its revenue is known.
};

Ads& LocalAds();   // Never has one.

}   // namespace platform
