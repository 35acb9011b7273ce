#pragma once

#include "engine/store/pref.h"

// The butterfly gardens and their harvest.
namespace Prefs {

inline constexpr Pref<std::string> DataEventButterGarden{"DataEventButterGarden", ""};
inline constexpr Pref<int> CurrentGarden{"CurrentGarden", 0};   // Of this week or the last one.
inline constexpr Pref<DateTime> DateTimeStartButterGarden{"DayStartButterGarden"};   // Its Friday.
// The first day of the week's three; -1 is Friday.
inline constexpr Pref<int> DayOfWeekStartButterflyGaden{"Day_Start_Butter_Garden", -1};
inline constexpr Pref<bool> IsEndButterGarden{"IsEndButterGarden", false};   // All are full.
inline constexpr Pref<bool> IsShowIntroButterflyGarden{"IsShowIntroButterflyGarden", false};
inline constexpr Pref<int> NumMakeCocoon{"NumMakeCocoon", 0};   // On the last new board.
inline constexpr Pref<int> NumTakeCocoonInLevel{"NumTakeCocoonInLevel", 0};

void SetFirstOpenGarden(const Pref<bool>& pref, const bool& value);   // Always false.
inline constexpr Pref<bool> FirstOpenGarden{"FirstOpenGarden", true, SetFirstOpenGarden};
inline constexpr Pref<bool> FirstShowButterCollection{"First_Show_Butter_Collection", true};

// Harvest: "2026-12-25 10:00:00" for each garden, and what today has brought.
inline constexpr PrefGroup<std::string> LastButterflyCollect{"last_butterfly_collect_"};
inline constexpr Pref<std::string> CalmnessCollected{"calmness_collected",
                                                     ""};   // "0|25|0|0|0|0|0"
inline constexpr Pref<int> ButterflyWordCollected{"butterfly_word_collected", 0};

}   // namespace Prefs
