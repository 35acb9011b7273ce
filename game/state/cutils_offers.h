#pragma once

#include "engine/store/pref.h"
#include "game/state/kinds.h"

// Pacing and counts of ads, sale offers, the piggy bank, bees and the VIP offer. Times are texts of
// `CUtils::ConvertDateTimeToString`, empty when unset.
namespace CUtils {

// Ads and rewarded videos.
bool IsAdsRemoved();
void SetRemoveAds(bool removed);
inline Signal<> onRemoveAds;   // It was set, either way.
PREF_GET_SET(bool, IsNoAds, SetNoAds, "no_ads", false)   // As long as a membership runs.
int GetRewardCapping(VideoRewardType kind);   // Paid today.
void SetRewardCapping(VideoRewardType kind, int count);
PREF_GET_SET(int, GetCountInterShowInDay, SetCountInterShowInDay, "count_inter_show_in_day", 0)
PREF_GET_SET(int, GetNumWatchVideoEndLevel, SetNumWatchVideoEndLevel, "num_watch_video_end_level",
             0)
PREF_GET(int, GetNumWatchVideoToday, "num_watch_video_today", 0)
PREF_GET_SET(int, GetCountWatchVideoRewardDaily, SetCountWatchVideoRewardDaily,
             "count_watch_video_reward_daily", 0)

// Sales.
PREF_GET_SET(std::string, GetTimeNextShowDoubleGoldSale, SetTimeNextShowDoubleGoldSale,
             "TimeNextShowDoubleGoldSale", "")
PREF_GET_SET(std::string, GetTimeOffDoubleGoldSale, SetTimeOffDoubleGoldSale,
             "TimeOffDoubleGoldSale", "")
PREF_GET_SET(std::string, GetTimeNextRemoveAdsSale, SetTimeNextRemoveAdsSale,
             "time_next_remove_ads_sale", "")
PREF_GET_SET(std::string, GetTimeEndRemoveAdsSale, SetTimeEndRemoveAdsSale,
             "time_end_remove_ads_sale", "")
PREF_GET_SET(std::string, GetTimeEndBigestSale, SetTimeEndBigestSale, "time_end_bigest_sale", "")
PREF_GET_SET(std::string, GetTimeEndSpecialSale, SetTimeEndSpecialSale, "time_end_special_sale", "")
PREF_GET_SET(int, GetCountShowSuperSale, SetCountShowSuperSale, "count_show_super_sale", 0)
PREF_GET_SET(int, GetCountShowBigestSale, SetCountShowBigestSale, "count_show_bigest_sale", 0)
PREF_GET(bool, IsBuySuperSale, "buy_super_sale", false)
void ClearDataSpecialSale();

// Piggy bank. Levels are shown numbers.
PREF_GET_SET(bool, GetOpenEventPiggyBank, SetOpenEventPiggyBank, "open_event_piggybank", false)
PREF_SET(bool, SetIsBuyedPiggyBankEvent, "IsBuyedPiggyBankEvent")
PREF_GET_SET(int, GetNumOpenPiggyBank, SetNumOpenPiggyBank, "num_open_piggybank", 0)   // Its cycle.
PREF_GET_SET(bool, GetFirstFullPiggyBank, SetFirstFullPiggyBank, "first_full_piggybank", false)
PREF_GET_SET(int, GetLevelShowPiggyBankFull, SetLevelShowPiggyBankFull, "level_show_piggybank_full",
             0)
PREF_GET_SET(int, GetLevelShowMaxOut, SetLevelShowMaxOut, "level_show_max_out", 0)
PREF_GET_SET(int, GetCountShowMaxOut, SetCountShowMaxOut, "count_show_max_out", 0)
PREF_GET_SET(std::string, GetTimeEndPiggyBank, SetTimeEndPiggyBank, "time_end_piggy_bank", "")
PREF_GET_SET(bool, GetFirstIntroPiggyBank, SetFirstIntroPiggyBank, "first_intro_piggybank", false)
PREF_SET(bool, SetIsShowWelcomeGiftDialog, "IsShowWelcomeGiftDialog")

// VIP re-subscribe offer.
PREF_GET_SET(int, GetCountShowVipReSub, SetCountShowVipReSub, "count_show_vip_re_sub", 0)
PREF_GET_SET(bool, GetResubShowToday, SetResubShowToday, "resub_show_today", false)

// Bees.
PREF_MARK(HasShowIntroBee, SetShowIntroBee, "show_intro_bee")
PREF_GET_SET(int, GetLevelVideoRewardBee, SetLevelVideoRewardBee, "level_rw_bee", -1)
PREF_GET_SET(bool, GetShowDialogRewardBee, SetShowDialogRewardBee, "show_dialog_reward_bee", false)
PREF_GET_SET(bool, GetIsShowBeeShopDialogInDay, SetIsShowBeeShopDialogInDay,
             "is_show_bee_shop_in_day", false)

}   // namespace CUtils
