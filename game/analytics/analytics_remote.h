#pragma once

#include "game/analytics/analytics.h"

// Values that a server may change. It has three sets of them: for players who pay, for those who
// watch many videos, and for all others. `remote_config.json` in the player's folder plays the
// server; the README says how.
namespace FirebaseAnalyticsController {

void InitDefaultConfigAds();   // A new run begins with the values below.
void InitRemoteConfig();       // Asks the server, and reads once what it has answered.

inline bool InitRemoteConfigDone = false;
inline Signal<> onInitRemoteConfigDone;
inline std::string LogRemoteConfigFirebase;   // How the reading went, and what it gave.
std::string LogRemoteConfig();                // The present values, one a line.

inline int PeriodIntertitialsActive = 0;   // Minutes without ads after a pause.
inline int LevelStartShowAds = 11;
inline int LevelStartShowBannerAds = 13;
inline std::string PeriodInterstitial = "25-50-75|90-60-60-60";   // Levels | seconds from each on.
inline int TimeBackHome = 30;          // Minutes away after which a new session starts.
inline int NumWordExtraCollect = 10;   // Extra words that fill the jar.

// Which videos are offered.
inline bool EnableRewardShop = true;
inline bool EnableRewardDaily = true;
inline bool EnableRewardEndLevel = true;
inline bool EnableRewardEndChapter = true;
inline bool EnableRewardComeback = true;
inline bool EnableRewardSpin = true;
inline bool EnableRewardIngame = true;
inline bool EnableRewardExtraWord = true;
inline int LevelEnableReward = 11;   // From which a chapter's end offers one.

// What they pay, how many a day, and the seconds between two.
inline int GoldRewardEndlevelSmall = 5;
inline int GoldRewardEndlevelBig = 10;
inline int RewardShopGold = 25;
inline int RewardShopCap = 3;
inline int RewardShopPace = 0;
inline int RewardInGameGold = 10;
inline int RewardInGameCap = 99;
inline int RewardInGamePace = 0;
inline int RewardSpinCap = 99;
inline int RewardSpinPace = 0;
inline int RewardSpinDailyFree = 1;   // Spins of a new day.

inline std::string PromotionStr = "PromoApp1|PromoApp2";   // Pictures of promoted apps.
inline bool PromotioneEnable = true;
inline bool EnableMultiplayer = false;

}   // namespace FirebaseAnalyticsController
