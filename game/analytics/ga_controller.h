#pragma once

#include <string>
#include <string_view>

#include "platform/ads.h"

// The second, smaller stream of reports: money, ads and levels. Money comes from the wallet's
// signals. What happens before the service is open waits for it.
class GAController {
public:
    static void Init();               // Just before the ads start.
    static void ReportFirstCoins();   // Of a new install: no grant has brought them.

    // What happened to an ad, by its network and placement. Its time on the screen counts from the
    // show until the close or the reward.
    static void SendEventBannerAdClicked(const std::string& network, const std::string& placement);
    static void SendEventBannerAdsShow(const std::string& network, const std::string& placement);
    static void SendEventBannerAdsFailedShow(const std::string& network,
                                             const std::string& placement,
                                             const platform::AdError& error);
    static void SendEventInterstitialAdsClicked(const std::string& network,
                                                const std::string& placement);
    static void SendEventInterstitialAdsShow(const std::string& network,
                                             const std::string& placement);
    static void SendEventInterstitialAdsFailedShow(const std::string& network,
                                                   const std::string& placement,
                                                   const platform::AdError& error);
    static void SendEventInterClose(const std::string& network, const std::string& placement);
    static void SendEventRewardedAdsClicked(const std::string& network,
                                            const std::string& placement);
    static void SendEventRewardedAdsShow(const std::string& network, const std::string& placement);
    static void SendEventRewardedAdsFailedShow(const std::string& network,
                                               const std::string& placement,
                                               const platform::AdError& error);
    static void SendEventRewardedReceived(const std::string& network, const std::string& placement);

    // Levels, of installs that were new when this began.
    static void SendEventProgressionStart(std::string_view puzzleName, int level);
    static void SendEventProgressionComplete(std::string_view puzzleName, int level);
};
