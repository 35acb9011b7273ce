#pragma once

#include <string>

#include "engine/core/signal.h"

// The game's entry to advertising: when an ad may come, and what follows from it. Screens ask for
// ads between levels by `CUtils::ShowInterstitialAd`, for videos by a `RewardedButton`.
class AdsController {
public:
    static void InitAds();

    // The banner covers the lowest part of all screens, from the second level on.
    static bool ShowBanner();
    static void HideBanner();
    static float BannerHeight();   // Canvas units. 0 while there is none.
    static inline Signal<> onBannerChanged;

    static bool IsIntertitialsLoaded();   // Whether or not it may come now.
    static bool IsInterstitialsReady();   // It may.
    // All that speaks against one between levels now. Whoever asks minds what concerns it.
    enum Obstacle { Paced = 1, LevelTooLow = 2, AdsRemoved = 4, Selling = 8, NotLoaded = 16 };
    static int Obstacles();
    static bool CheckUnlockInterstital();
    static int GetIntertitialPeriod();   // Seconds from one to the next.

    enum class Pacing {
        Allowed = 1,
        VideoJustPaid = 0,      // For this level's end,
        VideoPaidBefore = -1,   // or for the one before it, less than 40 s ago.
        TooEarly = -2
    };
    static Pacing IsActionAvaiable();

    // False: none is shown, and none closes. See `CUtils::ShowInterstitialAd`.
    static bool ShowInterstitial(const std::string& placement);

    static bool IsVideoRewaredReady();   // Or an ad that may take its place.
    static void ShowRewardBasedVideo(const std::string& placement, bool isReward5s);

    static bool IsAdOpen();   // A full-screen one, or it is about to be.

    static void OnOffAllSound(bool isOn);

    static inline int numWatchVideoOnSession = 0;
    static inline int levelWatchVideoRewardEndGame = -99;   // Where the last one was paid.

    // Once after each `ShowInterstitial` that answered true, also when nothing was seen of it.
    static inline Signal<> InterstitialAdsClosed;

    // A rewarded video: opened, then rewarded and closed in either order. Or none can be shown, and
    // the player has been told.
    static inline Signal<> RewardedVideoAdsReady;
    static inline Signal<> RewardedVideoAdsNotReady;
    static inline Signal<> RewardedVideoAdsOpened;
    static inline Signal<> RewardedVideoAdsRewardedUser;
    static inline Signal<> RewardedVideoAdsRewardedUserByInterBackUp;
    static inline Signal<> RewardedVideoAdsClosed;
    static inline Signal<> RewardedVideoAdsFailed;
    static inline Signal<> OnResetCallBackReward;   // A video has been asked for.
};
