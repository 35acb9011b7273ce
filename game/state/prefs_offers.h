#pragma once

#include "engine/store/pref_ahead.h"

// Ads, sales and offers. `cutils_offers.h` has more of them.
namespace Prefs {

// Ads.
inline constexpr Pref<bool> IsFirstShowInterstitial{"IsFirstShowInterstitial", false};   // Notice.
inline constexpr Pref<bool> IsShowSuccessFirstInter{"IsShowSuccessFirstInter", false};
inline constexpr Pref<DateTime> DateTimeRequestShowAds{"DateTimeRequestShowAds"};
inline constexpr Pref<int> AdFomat{"AdFomat", -1};
inline constexpr Pref<std::string> AdPlacement{"AdPlacement", ""};
inline constexpr Pref<std::string> AdPlacementRewardBackupForInter{
    "AdPlacementRewardBackupForInter", ""};
inline constexpr Pref<std::string> CurPlacementNameReward{"CurPlacementNameReward", ""};

// Sales.
inline constexpr Pref<bool> RemoveAdsDialogShowedInThisPeriod{"RemoveAdsDialogShowedInThisPeriod",
                                                              false};
inline constexpr Pref<bool> IsBuyBigestSale{"IsBuyBigestSale", false};
inline constexpr Pref<bool> IsX2BigestSale{"IsX2BigestSale", false};
inline constexpr Pref<int> idCurrentBannerSale{"idCurrentBannerSale", -1};
inline constexpr Pref<std::string> BannerSaleConfig{"BannerSaleConfig", ""};   // JSON, last good.

// VIP subscription.
inline constexpr Pref<bool> FirstSubVip{"FirstSubVip", true};                   // Still to come.
inline constexpr Pref<int> PendingVipSignUpBonus{"PendingVipSignUpBonus", 0};   // Coins.

// Black Friday. A column counts as taken from 4 (free) or 10 (paid) on.
inline constexpr PrefDay DateTimeEnterBlackFridaySale{PrefDateText{"DateTimeEnterBlackFridaySale"}};
inline constexpr Pref<int> Column1Black{"Column1Black", 0};
inline constexpr Pref<int> Column2Black{"Column2Black", 0};
inline constexpr Pref<bool> FirstOpenBlackFriday{"FirstOpenBlackFriday", false};

}   // namespace Prefs
