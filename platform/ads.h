#pragma once

#include <set>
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
    std::string name;   // Of the code.

    int networkCode = 0;   // What the network itself says,
    std::string networkMessage;
    std::string loading;   // and which others were asked.
    int64_t latencyMs = 0;
};

// Advertising, one ad of each unit at a time. All answers are signals, raised in a later frame.
// A rewarded ad: displayed, paid, then rewarded and hidden in either order.
class Ads {
public:
    virtual ~Ads() = default;

    virtual std::string Name() const { return "Local"; }   // Of the platform, in reports.
    virtual void Start(const std::string& userId) = 0;
    virtual void SetConsent(bool given) = 0;
    virtual void Load(AdUnit unit) = 0;   // A banner is made at the bottom of the screen, hidden.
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

// Ads for trying the game, without any network of advertisers: a page that closes by itself, and a
// banner. A line on both sets what the next ones do.
class LocalAdService : public Ads {
public:
    enum class Next { Play, FailToShow, DontLoad, PayAfterClosing };

    void SetNext(Next next);   // Holds at once: what has been loaded is gone, or comes.
    Next GetNext() const { return next_; }
    void GoThrough();   // To the one after it.

    void Start(const std::string& userId) override;
    void SetConsent(bool) override {}
    void Load(AdUnit unit) override;
    bool Ready(AdUnit unit) const override { return loaded_.contains(unit); }
    void Show(AdUnit unit, const std::string& placement) override;
    void HideBanner() override;
    void DestroyBanner() override;

private:
    void ShowBanner(const AdInfo& info);
    void Closed(const AdInfo& info, bool watched);

    Next next_ = Next::Play;
    std::set<AdUnit> loaded_;
    std::set<AdUnit> missing_;   // Asked for, and not there.
};

LocalAdService& LocalAds();

}   // namespace platform
