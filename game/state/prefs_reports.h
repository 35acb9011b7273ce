#pragma once

#include "engine/store/pref.h"

// What analytics, the device checks and the content downloads keep between runs.
namespace Prefs {

// The current level of each mode, until its end is reported.
inline constexpr Pref<int> TimePlayLevelMain{"time_play_level_main", 0};   // Seconds.
inline constexpr Pref<int> TimePlayLevelVip{"time_play_level_vip", 0};
inline constexpr Pref<int> TimePlayLevelDaily{"time_play_level_daily", 0};
inline constexpr Pref<int> AttemptsPlayMain{"AttemptsPlayMain", 0};
inline constexpr Pref<int> AttemptsPlayVipPuzzle{"AttemptsPlayVipPuzzle", 0};
inline constexpr Pref<int> AttemptsPlayTrivia{"AttemptsPlayTrivia", 0};
inline constexpr Pref<int> AttemptsPlayDaily{"AttemptsPlayDaily", 0};
inline constexpr Pref<int> CountSwipeOnLevel{"count_swipe_on_level", 0};   // Of 2 letters or more.
inline constexpr Pref<int> CountSwipeOnLevelVip{"CountSwipeOnLevelVip", 0};
inline constexpr Pref<int> CountSwipeOnLevelDaily{"CountSwipeOnLevelDaily", 0};
inline constexpr Pref<bool> PushStartMain{"PushStartMain", false};   // Its start is reported.
inline constexpr Pref<bool> PushStartDaily{"PushStartDaily", false};
inline constexpr Pref<bool> PushStartVipPuzzle{"PushStartVipPuzzle", false};

// Sent once, or not at all.
inline constexpr Pref<bool> GAAllowTrackingProgresion{"GAAllowTrackingProgresion", false};
inline constexpr Pref<bool> FirstOpenIsSend{"FirstOpenIsSend", false};
inline constexpr Pref<bool> OnOutOfHint{"OnOutOfHint", false};
inline constexpr Pref<std::string> ItemNameCheckOutIAP{"ItemNameCheckOutIAP", ""};

// Device switches, as last fetched.
inline constexpr Pref<bool> ApplyDetectAnr{"applyDetectAnr", false};
inline constexpr Pref<int> AnrCountUser{"AnrCountUser", 0};
inline constexpr Pref<bool> AllowDeviceOs10InitAds{"AllowDeviceOs10InitAds", true};
inline constexpr Pref<bool> AllowDeviceRam2GInitAds{"AllowDeviceRam2GInitAds", true};
inline constexpr Pref<std::string> DataRemoteDeviceCrash{"DataRemoteDeviceCrash", ""};   // JSON.

// Content configurations (JSON, the last that could be read) and the ids of what is cached.
inline constexpr Pref<std::string> TournamentConfig{"TournamentConfig", ""};
inline constexpr Pref<int> TournamentRefreshId{"TournamentRefreshId", 0};
inline constexpr Pref<std::string> LoadingConfig{"LoadingConfig", ""};
inline constexpr Pref<int> LoadingRefeshId{"LoadingRefeshId", -1};

}   // namespace Prefs
