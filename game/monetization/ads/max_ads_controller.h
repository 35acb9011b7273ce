#pragma once

#include <optional>
#include <string>

#include "engine/core/service.h"
#include "platform/ads.h"

// Loads ads ahead, asks again after failures, and shows them. Whatever the ad service does or
// leaves undone, each request comes to an end.
class MaxAdsController : public Service<MaxAdsController> {
public:
    static MaxAdsController& Get();

    void Init();

    bool ShowBanner();
    void HideBanner();
    void DestroyBanner();   // A server's switch has turned ads off on this device.
    bool IsBannerShowing() const { return isBannerShowing_; }

    bool IsInterstitialAdReady() const;
    bool IsOnLyVideoRewaredReady() const;
    bool IsVideoRewaredReady() const;   // Or an interstitial that may take its place.

    void ShowIntertitial(const std::string& placement);
    // A reward of five seconds is paid for an interstitial.
    void ShowRewardBaseVideo(const std::string& placement, bool isReward5s);

    bool IsAdOpen() const { return open_ || isWaiting_; }

    bool isSoundOff = false;   // For the ad that is seen.

    void OnCreate() override;
    void OnFrame() override;

private:
    // What an interstitial is there for.
    enum class Purpose { Break, Reward5s, InPlaceOfVideo };

    void OnStarted(int consent);
    void OnLoaded(const platform::AdInfo& ad);
    void OnLoadFailed(const platform::AdInfo& ad, const platform::AdError& error);
    void OnDisplayed(const platform::AdInfo& ad);
    void OnDisplayFailed(const platform::AdInfo& ad, const platform::AdError& error);
    void OnRewarded(const platform::AdInfo& ad);
    void OnHidden(const platform::AdInfo& ad);
    void OnClicked(const platform::AdInfo& ad);

    void SetBannerShowing(bool showing);
    void ShowInterstitial(Purpose purpose, const std::string& placement);
    void Show(platform::AdUnit unit, const std::string& placement);
    void LoadNow(platform::AdUnit unit);   // If it failed before and would wait.
    void WaitForVideo();
    void NotShown(bool mayReplace);
    void VideoFailed();

    bool isStarted_ = false;
    bool isBannerShowing_ = false;
    float retryDelays_[3] = {};   // Seconds; of each unit.

    // Ads that were given up may still come, and meet the next request.
    std::optional<platform::AdUnit> open_;   // Asked for, and neither closed nor given up.
    std::optional<platform::AdInfo> seen_;   // Displayed, and not closed.
    double seenSince_ = 0;                   // Game time.
    Purpose purpose_ = Purpose::Break;       // Of the last interstitial.
    bool isWaiting_ = false;                 // For a video to load,
    std::string videoPlacement_;             // which is for this one.
};
