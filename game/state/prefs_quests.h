#pragma once

#include "engine/store/pref_ahead.h"

// Daily reward, daily quests and what the achievements count. `cutils_quests.h` has the keys of
// each kind of quest.
namespace Prefs {

// Daily and come-back reward.
inline constexpr Pref<bool> isClaimDailyRewardNewDay{"ClaimDailyRewardNewDay", false};
inline constexpr Pref<int> numDailyRewardInArrow{"numDailyRewardInArrow", 0};
inline constexpr Pref<bool> IsClaimComeBack{"IsClaimComeBack", true};   // False: one is due.

// Daily quests.
inline constexpr Pref<int> QuestClaimInDay{"QuestClaimInDay", 0};
inline constexpr PrefDay TimeNextDailyQuest{Pref<DateTime>{"TimeNextDailyQuest"},
                                            1};   // Next midnight.
inline constexpr PrefEnd TimeLimitedFirefly{Pref<DateTime>{"TimeLimitedFirefly"}, 3600};
inline constexpr Pref<int> FirstDoneQuest{"FirstDoneQuest", 0};
inline constexpr Pref<bool> FirstShowGuideOpenQuest{"FirstShowGuideOpenQuest", true};
inline constexpr Pref<bool> IsFirstTimeOpenQuest{"IsFirstTimeOpenQuest", true};
inline constexpr Pref<bool> IsAutoOpenQuest{"IsAutoOpenQuest", false};   // The win panel opened it.
inline constexpr Pref<int> CountResetDailyQuest{"CountResetDailyQuest", 1};   // Quest days so far.
inline constexpr Pref<int> CountUnlockDailyQuest{"CountUnlockDailyQuest", 0};   // Tasks done today.
inline constexpr Pref<bool> IsCompleteGuideAchievement{"isCompleteGuideAchievement", false};

// Written for older versions; nothing reads them back.
inline constexpr Pref<bool> CanMoveItemQuest{"CanMoveItemQuest", false};
inline constexpr Pref<bool> FirstCloseQuestInDay{"FirstCloseQuestInDay", false};
inline constexpr Pref<bool> IsEarnRewardQuest{"IsEarnRewardQuest", false};
inline constexpr Pref<bool> HasClaimedQuestSpinInDay{"has_claimed_spin", false};
inline constexpr Pref<bool> HasClaimedQuestVideoRewardInDay{"has_claimed_reward", false};
inline constexpr Pref<bool> IsNeedShowNotificationQuest{"IsNeedShowNotificationQuest", false};

// Counted for achievements; the first three are of today.
inline constexpr Pref<int> numLevelInDayAchivement{"numLevelInDayAchivement", 0};
inline constexpr Pref<int> NumWatchVideoAchievement{"numWatchVideoAchievement", 0};
inline constexpr Pref<int> NumSpinAchievement{"numSpinAchievement", 0};
inline constexpr Pref<int> numDailyInGameAchivement{"numDailyInGameAchivement", 0};   // Puzzles.
inline constexpr Pref<int> numDailyActiveAchivement{"numDailyActiveAchivement", 0};   // In a row.
inline constexpr Pref<int> numOpenedFeedBackForm{"numOpenedFeedBackFormxxx", 0};
inline constexpr Pref<int> numShareTheGameAchivement{"numShareTheGameAchivementSSS", 0};
inline constexpr Pref<int> NumUseHintAchievement{"numUseHintAchievement", 0};
inline constexpr Pref<int> NumPurchaseAchievement{"numPurchaseAchievement", 0};

}   // namespace Prefs
