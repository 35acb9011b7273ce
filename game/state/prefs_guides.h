#pragma once

#include "engine/store/pref.h"

// Guides and notices already seen, settings, and the choice of background.
namespace Prefs {

// Boosters and their guides.
inline constexpr Pref<bool> isShowUnlockPickUp{"isShowUnlockPickUp", false};
inline constexpr Pref<bool> isShowUnlockPowUp{"isShowUnlockPowUp", false};
inline constexpr Pref<bool> isInitPickUpClick{"isInitPickUpClick", false};
inline constexpr Pref<bool> IsIntroHint{"IsIntroHint", true};   // Still to come.

// Guides and notices shown.
inline constexpr Pref<bool> isShowOpendDicInWord{"isShowOpendDicInWord", false};
inline constexpr Pref<bool> isShowNoXLettersWord{"isShowNoXLettersWord", false};
inline constexpr Pref<bool> IsShowGuideButtonWatchAds{"IsShowGuideButtonWatchAds", false};
inline constexpr Pref<bool> FirstCollectExtraWord{"FirstCollectExtraWord", true};
inline constexpr Pref<bool> IsDontShowAgainLetterInCell{"IsDontShowAgainLetterInCell", false};
inline constexpr Pref<bool> isFirstShowButterfly{"is_first_show_butterfly", false};   // Squirrel.
inline constexpr Pref<bool> KnowsKeyButterfly{"KnowsKeyButterfly", false};
inline constexpr Pref<bool> KnowsPiggyBank{"KnowsPiggyBank", false};
inline constexpr Pref<int> CountShowRate{"CountShowRate", 0};

// Notifications and tracking consent.
inline constexpr Pref<bool> IsAllowNotification{"IsAllowNotification", true};
inline constexpr Pref<bool> IsShowRequestNotification{"ShowRequestNotification", false};
inline constexpr Pref<int> LevelShowATT{"LevelShowATT", 35};   // From which consent is asked for.

// Settings.
inline constexpr Pref<bool> HasChangeLanguage{"HasChangeLanguage", false};
inline constexpr Pref<int> IdLanguageThree{"IdLanguageThree", 0};   // Third of the language list.
inline constexpr Pref<bool> NewSetting{"NewSetting", false};
inline constexpr Pref<int> IndexMusicItemVipSelected{"IndexMusicItemVipSelected", 0};

// Word lists added to the dictionary.
inline constexpr Pref<bool> IsUpdateDictionaryFR{"IsUpdateDictionaryFR", false};
inline constexpr Pref<bool> IsUpdateDictionaryDE{"IsUpdateDictionaryDE", false};

// Backgrounds. Beyond the last one of the server they are drawn by chance, one level ahead.
inline constexpr Pref<int> RandomBGCurr{"RandomBGCurr", 0};
inline constexpr Pref<int> RandomBGNext{"RandomBGNext", 0};
inline constexpr Pref<int> RandomVipBGCurr{"RandomVipBGCurr", 0};
inline constexpr Pref<bool> HasCustomBackground{"HasCustomBackground", false};
inline constexpr Pref<int> ChangeBGCount{"ChangeBGCount", 0};

}   // namespace Prefs
