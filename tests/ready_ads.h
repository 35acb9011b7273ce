#pragma once

#include <utility>

#include "platform/services.h"

// Ads that are always there, or never, as long as this lives. Whoever uses it tells the game when
// one closes.
struct ReadyAds : platform::Ads {
    explicit ReadyAds(bool ready = true)
        : ready(ready), before(std::exchange(platform::services.ads, this)) {}
    ~ReadyAds() override { platform::services.ads = before; }

    void Start(const std::string&) override {}
    void SetConsent(bool) override {}
    void Load(platform::AdUnit) override {}
    bool Ready(platform::AdUnit) const override { return ready; }
    void Show(platform::AdUnit unit, const std::string&) override {
        if (unit != platform::AdUnit::Banner) ++shown;
    }
    void HideBanner() override {}
    void DestroyBanner() override {}

    const bool ready;
    int shown = 0;
    platform::Ads* const before;
};
