#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/store/pref.h"

// Tells groups of players apart, by what they buy and watch, and keeps the counters for it.
class UserDetectController {
public:
    // What is known of purchases, as `payingPredict` stores it. The store flow writes it.
    enum PayingPredict { NONE, BUY_CANCEL, BUY_CONSUME, BUY_NON_CONSUME, BUY_BOTH };
    enum class UserType { ZERO, ENGAGED, ADS_WHALE };
    enum class SegmentName { SM_DEFAULT, SM_LOW, SM_HIGH, SM_LOYAL };

    static constexpr Pref<int> payingPredict{"paying_user_type"};
    static constexpr Pref<int> numberOfInAppPurchases{"numberOfInAppPurchases"};
    static constexpr Pref<float> TotalRevIAP{"total_rev_iap"};
    static constexpr Pref<int> TotalViewReward{"total_view_reward"};   // Rewarded videos paid.
    static constexpr Pref<int> TotalClickAdsReward{"total_click_ads_reward"};
    static constexpr Pref<int> TotalInterView{"total_inter_view"};
    static constexpr Pref<int> TotalInterClick{"total_inter_click"};
    static constexpr Pref<int> TotalAOAView{"total_aoa_view"};   // Ads at the start. None is shown.
    static constexpr Pref<std::string> SegmentNameUser{"segment_name_user", "SM_DEFAULT"};

    // US dollars, of all ads and of the first day's.
    static double TotalRevAds() { return CPlayerPrefs::GetDouble("total_rev_Ads"); }
    static double TotalRevAds24H() { return CPlayerPrefs::GetDouble("total_rev_Ads_24h"); }
    static void AddRevAds(double usd);

    // Has ever bought something.
    static bool IsUserBuyIAP() { return payingPredict >= BUY_CONSUME && payingPredict <= BUY_BOTH; }
    static UserType GetUserType() {
        const int videos = TotalViewReward;
        return videos > 10 ? UserType::ADS_WHALE : videos > 0 ? UserType::ENGAGED : UserType::ZERO;
    }

    // By the ads that the player has seen so far, against those that others have by this level. It
    // is looked at every tenth level, or now; in between the stored one holds.
    static SegmentName GetSegmentName(bool instantCheckGroup);
    static float GetExpectedAdsImpresstion();

    // A buy button tapped just after a hint without coins opened the shop: by mistake, it seems.
    static bool IsUserIAPClickMistake();
    static inline bool IsHintClickShowShop = false;   // Until the shop closes.
    static inline DateTime timeStartShowShop;         // When it opened so.

    // At each start.
    static void CheckHistoryUser();   // On which of the last 30 days the game ran, and hung.
    static void GetCountry();         // Asks a server for it, until one has answered.
};
