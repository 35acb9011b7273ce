#pragma once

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

    bool isSoundOff = false;   // For the ad that is seen.

    void OnCreate() override;

private:
    // What the full-screen ad is there for.
    enum class Purpose { Break, Reward5s, InPlaceOfVideo, Video };

    void OnStarted(int consent);
    void OnLoaded(const platform::AdInfo& ad);
    void OnLoadFailed(const platform::AdInfo& ad, const platform::AdError& error);
    void OnDisplayed(const platform::AdInfo& ad);
    void OnDisplayFailed(const platform::AdInfo& ad, const platform::AdError& error);
    void OnRewarded(const platform::AdInfo& ad);
    void OnHidden(const platform::AdInfo& ad);
    void OnClicked(const platform::AdInfo& ad);

    void SetBannerShowing(bool showing);
    void Show(Purpose purpose, const std::string& placement);
    void WaitForVideo();
    void NotShown(bool mayReplace);
    void VideoFailed();

    bool isStarted_ = false;
    bool isBannerShowing_ = false;
    float retryDelays_[3] = {};   // Seconds; of each unit.

    Purpose purpose_ = Purpose::Break;
    bool isOpen_ = false;          // Asked for, and neither closed nor given up.
    bool isWaiting_ = false;       // For a video to load,
    std::string videoPlacement_;   // which is for this one.
};
