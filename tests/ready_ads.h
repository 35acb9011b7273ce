#pragma once

#include <set>
#include <utility>

#include "platform/services.h"

// An ad service in the test's hands, as long as this lives: it shows nothing, and says only what
// the test makes it say, such as `ads.onHidden(...)`.
struct ReadyAds : platform::Ads {
    using Unit = platform::AdUnit;

    explicit ReadyAds(bool isReady = true)
        : ReadyAds(isReady ? std::set{Unit::Banner, Unit::Interstitial, Unit::Rewarded}
                           : std::set<Unit>{}) {}
    explicit ReadyAds(std::set<Unit> units)
        : ready(std::move(units)), before(std::exchange(platform::services.ads, this)) {}
    ~ReadyAds() override { platform::services.ads = before; }

    void Start(const std::string&) override {}
    void SetConsent(bool) override {}
    void Load(Unit) override {}
    bool Ready(Unit unit) const override { return ready.contains(unit); }
    void Show(Unit unit, const std::string&) override {
        if (unit != Unit::Banner) ++shown;
    }
    void HideBanner() override {}
    void DestroyBanner() override {}

    std::set<Unit> ready;
    int shown = 0;
    platform::Ads* const before;
};
