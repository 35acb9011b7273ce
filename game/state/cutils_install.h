#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/store/json.h"
#include "engine/store/pref_ahead.h"
#include "game/state/cutils.h"

// The install, the player's identity and sessions, the day cycle and the tracking consent.
namespace CUtils {

// Identity and install. Install times are ticks of the UTC or the local clock.
PREF_GET_SET(std::string, GetAfUserId, SetAfUserId, "af_user_id", "")
PREF_GET_SET(bool, IsFirstPlay, SetFirstPlay, "first_play", false)
PREF_MARK(IsUserInstallNewVersion, SetUserInstallNewVersion, "user_install_new_version")
PREF_MARK(IsNewUserFromV129, SetNewUserFromV129, "new_user_v129")
PREF_GET_SET(DateTime, GetDateInstallApp, SetDateInstallApp, "date_install_app", {})
PREF_GET_SET(DateTime, GetDateInstallAppLocal, SetDateInstallAppLocal, "date_install_app_local", {})
PREF_GET_SET(std::string, GetVerInstallApp, SetVerInstallApp, "ver_install_app", "")
PREF_GET_SET(std::string, GetCountry, SetCountry, "country_code", "")
PREF_GET_SET(int, GetGroupABTest, SetGroupABTest, "group_ab_test", -1)

// Sessions. Times in seconds.
PREF_GET_SET(int, GetSessionCount, SetSessionCount, "session_count", 0)
PREF_GET_SET(int, GetSesionCountMain, SetSesionCountMain, "session_count_main", 0)
PREF_GET_SET(bool, GetUserHasTotalSessionTime, SetUserHasTotalSessionTime,
             "user_has_total_session_time", false)
PREF_GET_SET(int, GetTotalSessionTime, SetTotalSessionTime, "total_session_time", 0)

// Reported in the online profile; the game never fills them.
PREF_GET(std::string, GetConversionData, "conversion_data", "")
PREF_GET(std::string, GetSearchAdsAttribution, "search_ads_attribution", "")
PREF_GET(std::string, GetUserIdFB, "user_id_fb", "")
PREF_GET(std::string, GetUserPseudoId, "user_pseudo_id", "")
PREF_GET(int, GetUserGroup, "user_group", -1)

// Funnels and online profile. The funnel holds the level of the first hint, that of the first
// purchase, and the UTC ticks of both.
PREF_GET_SET(std::string, GetLevelFunnel, SetLevelFunnel, "data_level_funnel", "0-0-0-0")
PREF_GET_SET(int, GetOffsetDayPassLevel50, SetOffsetDayPassLevel50, "offset_day_pass_level_50", -1)
PREF_GET_SET(int, GetLevelPointDone, SetLevelPointDone, "level_point_done", 0)
PREF_MARK(IsUserSyncData, SetUserSyncData, "user_sync_data")
PREF_GET_SET(int, GetGoldMinBeforeBuyIAP, SetGoldMinBeforeBuyIAP, "gold_min_before_buy_iap", -1)
PREF_GET_SET(std::string, GetMediaSourceBuyIAP, SetMediaSourceBuyIAP, "media_source_buy_iap", "")
PREF_GET_SET(std::string, GetDataNotification, SetDataNotification, "data_notification", "")
PREF_GET_SET(bool, GetSendEventStartLevelCurrent, SetSendEventStartLevelCurrent,
             "send_event_start_level_current", false)
bool IsSendEventRewardCount(int videos);   // The event for that many rewarded videos has gone out.
void SetSendEventRewardCount(int videos, bool sent);

// Day and session markers. The defaults "t", "timeBack" and "timeShow" mean unset.
PREF_GET_SET(std::string, GetDateTime, SetDateTime, "dateTime", "t")
inline constexpr PrefDay DayBegun{PrefDateText{"dateTime", kDatePattern}};   // The same.
PREF_GET_SET(std::string, GetDateUTC, SetDateUTC, "date_utc", "")            // "2026-12-18"
PREF_GET_SET(std::string, GetDateTimeBackHome, SetDateTimeBackHome, "dateTimeBackHome", "timeBack")
PREF_GET_SET(std::string, GetDateTimeShowInter, SetDateTimeShowInter, "dateTimeShowInter",
             "timeShow")
PREF_GET_SET(int, GetCountDailyActive, SetCountDailyActive, "count_daily_active", 1)
PREF_GET_SET(DateTime, GetDateFirstOpenOnDay, SetDateFirstOpenOnDay, "date_first_open_on_day", {})

// Tracking consent.
PREF_GET_SET(bool, GetToSettingATT, SetToSettingATT, "to_seting_att", false)
PREF_GET_SET(int, GetCountShowATTDialog, SetCountShowATTDialog, "CountShowATTDialog", 0)

// Stored only; nothing reads them back.
PREF_SET(std::string, SetIDFA, "idfa")
PREF_SET(bool, SetIsClaimLogginFacebook, "ClaimLogginFacebook")
PREF_SET(bool, SetFunnelStartLevel, "funnel_start_level")
PREF_SET(bool, SetGAStartLevel, "ga_start_level")
PREF_SET(bool, SetEngagedISToday, "engaged_is_today")
PREF_SET(bool, SetEngagedRWToday, "engaged_rw_today")
PREF_SET(bool, SetIsAllowATT, "is_allow_att")

struct DataATT {
    int group = 0;
    bool allowed = false;
    bool allowInSetting = false;
    JSON_FIELDS(group, allowed, allowInSetting)
};
std::optional<DataATT> GetDataATT();   // None before the prompt, or when it cannot be read.
void SetDataATT(const DataATT& consent);

struct StatusDay {
    std::string dayActive;   // "12/18/2026"
    int64_t lastTimeAnr = 0;
    int status = 0;
    JSON_FIELDS(dayActive, lastTimeAnr, status)
};
struct HistoryUser {
    std::vector<StatusDay> statusDays;
    JSON_FIELDS(statusDays)
};
HistoryUser GetHistoryUser();   // When none is stored: the last 30 days, without events.
void SetHistoryUser(const HistoryUser& history);

// Old saved data waits to be converted: installed before 2.1.7, and the player has not agreed yet.
bool GetConvertVersion();
bool IsEligibleForABTest(std::string_view version);   // No version is.

}   // namespace CUtils
