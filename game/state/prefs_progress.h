#pragma once

#include <string>
#include <vector>

#include "engine/store/pref.h"

struct Position;

// Where the player stands. A position is a world, a chapter ("sub-world") and a level, from 0;
// `level_numbers.h` turns it into a number. The current position is played next, the unlocked one
// is the furthest reached.
namespace Prefs {

// Main levels.
inline constexpr Pref<int> currentWorld{"current_world", 0};
inline constexpr Pref<int> currentSubWorld{"current_sub_world", 0};
inline constexpr Pref<int> currentLevel{"current_level", 0};
inline constexpr Pref<int> unlockedWorld{"unlocked_world", 0};
inline constexpr Pref<int> unlockedSubWorld{"unlocked_sub_world", 0};
inline constexpr Pref<int> unlockedLevel{"unlocked_level", 0};
inline constexpr Pref<std::string> currentSubWorldName{"current_subworld_name", ""};

// Language id of the half-played board, `CUtils::GetDataProcessLevel`; -1 for one of older
// versions.
inline constexpr Pref<int> levelProgressLanguage{"level_progress_language", -1};

// VIP packs.
inline constexpr Pref<int> currentWorldVipPuzzle{"current_worldVipPuzzle", 0};
inline constexpr Pref<int> currentSubWorldVipPuzzle{"current_sub_worldVipPuzzle", 0};
inline constexpr Pref<int> currentLevelVipPuzzle{"current_levelVipPuzzle", 0};
inline constexpr Pref<int> unlockedWorldVipPuzzle{"unlocked_worldVipPuzzle", 0};
inline constexpr Pref<int> unlockedSubWorldVipPuzzle{"unlocked_sub_worldVipPuzzle", 0};
inline constexpr Pref<int> unlockedLevelVipPuzzle{"unlocked_levelVipPuzzle", 0};

// Daily puzzle and extra words.
inline constexpr Pref<int> currentLevelDaily{"current_levelDaily", 0};   // Which one comes next.
inline constexpr Pref<int> extraTarget{"extra_target", 10};              // Words that fill the jar.
inline constexpr Pref<int> totalExtraAdded{"total_extra_added", 0};      // In all levels together.

// By language id: all words ever found, in blocks of "cat|dog".
inline constexpr PrefGroup<std::string> foundWords[] = {
    PrefGroup<std::string>{"found_words_en_"},
    PrefGroup<std::string>{"found_words_fr_"},
    PrefGroup<std::string>{"found_words_de_"},
};

// Done once.
inline constexpr Pref<bool> IsCheckUpdateNewLevel{"IsCheckUpdateNewLevel", false};
inline constexpr Pref<bool> IsConvertNewVersion{"IsConvertNewVersion", false};

// Of the main levels, as a whole.
Position CurrentPosition();
void SetCurrentPosition(Position position);

// The level being played is the newest one.
bool IsLastLevel();
bool IsLastLevelVip();

// The order of the letters on a level's wheel, until it is solved; else empty. The daily puzzle has
// an order of its own, so that it never spoils a half-played main level.
std::vector<int> GetPanWordIndexes(int world, int subWorld, int level);
void SetPanWordIndexes(int world, int subWorld, int level, const std::vector<int>& indexes);
std::vector<int> GetPanWordIndexesDaily(int world, int subWorld, int level);
void SetPanWordIndexesDaily(int world, int subWorld, int level, const std::vector<int>& indexes);
void ForgetOldPanWordIndexes();   // Of all main levels but the newest: no other goes on
                                  // half-played.

// The extra words found in a level, in the order found.
std::vector<std::string> GetExtraWords(int world, int subWorld, int level);
void SetExtraWords(int world, int subWorld, int level, const std::vector<std::string>& extraWords);

}   // namespace Prefs
