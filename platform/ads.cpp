#include "platform/ads.h"

#include "engine/core/worker.h"

namespace platform {

namespace {

class NoAds : public Ads {
public:
    void Start(const std::string&) override {
        Worker::Post([this] { onStarted(0); });
    }
    void SetConsent(bool) override {}
    void Load(AdUnit unit) override {
        Worker::Post([this, unit] { onLoadFailed({.unit = unit}, {204, "no ad"}); });
    }
    bool Ready(AdUnit) const override { return false; }
    void Show(AdUnit unit, const std::string& placement) override {
        Worker::Post([this, info = AdInfo{.unit = unit, .placement = placement}] {
            onDisplayFailed(info, {204, "no ad"});
        });
    }
    void HideBanner() override {}
    void DestroyBanner() override {}
};

}   // namespace

Ads& LocalAds() {
    static NoAds ads;
    return ads;
}

}   // namespace platform
