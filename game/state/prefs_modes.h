#pragma once

#include "engine/store/pref.h"

// Daily puzzle, VIP packs and word spelling. Their positions are in `prefs_progress.h`.
namespace Prefs {

// Daily puzzle.
inline constexpr Pref<int> NumWinDailyPuzzle{"num_win_daily_puzzle", 0};
inline constexpr Pref<int> CountDailyStreak{"CountDailyStreak", 0};   // Days in a row.
inline constexpr Pref<int> MaxDailyStreak{"MaxDailyStreak", 0};
inline constexpr Pref<int> butterflyProcess{"butterfly_progress", 0};   // Caught in this puzzle.
inline constexpr Pref<int> TotalGiftDailyPuzzle{"TotalGiftDailyPuzzle", 0};   // Caught in all.
inline constexpr Pref<std::string> DailyChallengeData{"DailyChallengeData", ""};

// VIP packs.
inline constexpr Pref<bool> IsShowIntrolVipPuzzle{"IsShowIntrolVipPuzzle", false};
inline constexpr Pref<bool> isShowGuildeVipPuzzle{"isShowGuildeVipPuzzle", false};
inline constexpr Pref<bool> IsShowIntrolVipPuzzleInSelectLevel{"IsShowIntrolVipPuzzleInSelectLevel",
                                                               false};
inline constexpr Pref<int> NumUnlockedVipPuzzleForWeek{"NumUnlockedVipPuzzleForWeek", 0};   // Left.
inline constexpr Pref<int> landmarkChapterVipPuzzle{"landmarkChapterVipPuzzle", 0};
inline constexpr Pref<int> NextLevelShowVipDialog{"LevelStartVipPuzzle", 81};

// Word spelling.
inline constexpr Pref<int> CurrentWordSpellingLevel{"current_word_spelling_level", 0};   // 0 to 94.
inline constexpr Pref<int> NumBerPassNotCollectMiniGame{"NumBerPassNotCollectMiniGame", 0};
inline constexpr Pref<int> NextLevelToPlayWordSpelling{"next_level_to_play_word_spelling", -1};
inline constexpr Pref<bool> ViewBtnWordSpelling{"ViewBtnWordSpelling", true};
inline constexpr Pref<bool> IsUpdateWordSpelling{"IsUpdateWordSpelling", false};
inline constexpr Pref<bool> IsShowGuideMinigame{"is_show_guide_minigame", false};

}   // namespace Prefs
