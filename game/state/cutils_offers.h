#pragma once

#include "engine/store/pref_ahead.h"
#include "game/state/const.h"
#include "game/state/cutils.h"

enum class VideoRewardType;

// Pacing and counts of ads, sale offers, the piggy bank, bees and the VIP offer.
namespace CUtils {

// Ads and rewarded videos.
bool IsAdsRemoved();     // For good, or as long as a membership runs.
bool HasBoughtNoAds();   // For good.
void SetRemoveAds(bool removed);
inline Signal<> onRemoveAds;                             // It was set, either way.
PREF_GET_SET(bool, IsNoAds, SetNoAds, "no_ads", false)   // As long as a membership runs.
int GetRewardCapping(VideoRewardType kind);              // Paid today.
void SetRewardCapping(VideoRewardType kind, int count);
PREF_GET_SET(int, GetCountInterShowInDay, SetCountInterShowInDay, "count_inter_show_in_day", 0)
PREF_GET_SET(int, GetNumWatchVideoEndLevel, SetNumWatchVideoEndLevel, "num_watch_video_end_level",
             0)
PREF_GET(int, GetNumWatchVideoToday, "num_watch_video_today", 0)
PREF_GET_SET(int, GetCountWatchVideoRewardDaily, SetCountWatchVideoRewardDaily,
             "count_watch_video_reward_daily", 0)

// Sales: when they end, and when they may come again.
constexpr auto EndText(std::string_view key, int hours) {
    return PrefEnd{PrefDateText{key, kTimePattern}, 3600.0 * hours};
}
PREF_AHEAD(GetTimeOffDoubleGoldSale, SetTimeOffDoubleGoldSale,
           EndText("TimeOffDoubleGoldSale", Const::TIME_END_SALE_DOUBLE))
PREF_AHEAD(GetTimeNextShowDoubleGoldSale, SetTimeNextShowDoubleGoldSale,
           EndText("TimeNextShowDoubleGoldSale", 24 * Const::TIME_NEXT_SALE_DOUBLE))
PREF_AHEAD(GetTimeEndRemoveAdsSale, SetTimeEndRemoveAdsSale,
           EndText("time_end_remove_ads_sale", 24 * Const::TIME_END_SALE_REMOVE_ADS))
PREF_AHEAD(GetTimeNextRemoveAdsSale, SetTimeNextRemoveAdsSale,
           EndText("time_next_remove_ads_sale", 24 * Const::TIME_NEXT_SALE_REMOVE_ADS))
PREF_AHEAD(GetTimeEndBigestSale, SetTimeEndBigestSale,
           EndText("time_end_bigest_sale", Const::TIME_END_SALE_BIGEST))
PREF_AHEAD(GetTimeEndSpecialSale, SetTimeEndSpecialSale,   // As it was announced, however long.
           PrefDateText{"time_end_special_sale", kTimePattern})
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
PREF_AHEAD(GetTimeEndPiggyBank, SetTimeEndPiggyBank,
           EndText("time_end_piggy_bank", 24 * Const::PIGGY_BANK_TIME_END))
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
