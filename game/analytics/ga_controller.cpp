#include "game/analytics/ga_controller.h"

void GAController::Init() {}

void GAController::SendEventBannerAdClicked(const std::string&, const std::string&) {}
void GAController::SendEventBannerAdsShow(const std::string&, const std::string&) {}
void GAController::SendEventBannerAdsFailedShow(const std::string&, const std::string&,
                                                const platform::AdError&) {}
void GAController::SendEventInterstitialAdsClicked(const std::string&, const std::string&) {}
void GAController::SendEventInterstitialAdsShow(const std::string&, const std::string&) {}
void GAController::SendEventInterstitialAdsFailedShow(const std::string&, const std::string&,
                                                      const platform::AdError&) {}
void GAController::SendEventInterClose(const std::string&, const std::string&) {}
void GAController::SendEventRewardedAdsClicked(const std::string&, const std::string&) {}
void GAController::SendEventRewardedAdsShow(const std::string&, const std::string&) {}
void GAController::SendEventRewardedAdsFailedShow(const std::string&, const std::string&,
                                                  const platform::AdError&) {}
void GAController::SendEventRewardedReceived(const std::string&, const std::string&) {}

void GAController::SendEventProgressionStart(std::string_view, int) {}
void GAController::SendEventProgressionComplete(std::string_view, int) {}
