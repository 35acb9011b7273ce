#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/math.h"
#include "engine/core/random.h"

enum class DialogType;   // The shell's.

// Helpers that all of the game shares: scenes, the clock, pacing, date texts, chance and curves.
// The stored values of `CUtils` are in `cutils_install.h`, `cutils_offers.h`, `cutils_play.h` and
// `cutils_quests.h`.
namespace CUtils {

// Scenes, by the numbers of `Const`.
void LoadScene(int scene);
void ReloadScene();
void LoadSceneShowDialog(int scene, DialogType dialog);   // Shows it once the scene is loaded.
inline std::function<void(DialogType)> showDialog;        // Set by the shell.

// Local wall clock since 1970, without regard to the time zone.
double GetCurrentTime();   // Seconds.

// Pacing. An action's stamp is the clock's seconds when it last happened.
// Whether `period` seconds have passed since. Without a stamp: yes if `availableFirstTime`, else
// the first chance comes one period from now.
bool IsActionAvailable(std::string_view action, int period, bool availableFirstTime);
double GetActionTime(std::string_view action);        // 0: never. One that lies ahead is now.
double GetActionDeltaTime(std::string_view action);   // Seconds since; 0: never.
void SetActionTime(std::string_view action);
void SetActionTime(std::string_view action, double seconds);

// Dates as stored text: "2026|12|18|9|5|0". A text with another number of fields, such as the unset
// "timeShow", reads as now; one that is no date gives none: treat it as unset.
inline constexpr std::string_view kTimePattern = "yyyy|M|d|H|m|s";
inline constexpr std::string_view kDatePattern = "yyyy|M|d";
std::string ConvertDateTimeToString(DateTime time);
std::optional<DateTime> ConvertStringToDateTime(std::string_view text, bool errorNowUtc = false);

// Numbers joined by a letter, as in "3-0-7". What is no number is left out.
std::string JoinNumbers(const std::vector<int>& numbers, char separator);
std::vector<int> SplitNumbers(std::string_view text, char separator);

DateTime GetNextMondayTime(DateTime time);   // The Monday of its week, on or before it.

// Chance.
template <class List>
const auto& GetRandom(const List& list) {
    return std::begin(list)[Random::Range(0, static_cast<int>(std::size(list)))];
}
void Shuffle(std::span<Vec2> points, int from, int to);   // Both ends included.

// Flights bend at a point beside the middle of the way, `delta` to its left.
Vec2 GetMiddlePoint(Vec2 begin, Vec2 end, float delta);
inline Vec2 GetMiddlePoint(Vec2 begin, Vec2 end, float delta, int side) {
    return GetMiddlePoint(begin, end, delta * side);
}

// Given, but nothing uses them.
double GetCurrentTimeInDays();
std::string ConvertDateToString(DateTime date);
std::optional<DateTime> ConvertStringToDate(std::string_view text);
inline Vec2 GetMiddlePointOther(Vec2 begin, Vec2 end, float delta) {
    return GetMiddlePoint(begin, end, -delta);
}
bool EqualVector3(Vec2 a, Vec2 b);
bool IsOutOfScreen(Vec2 point, float margin);
std::optional<std::string> ReadFileContent(std::string_view path);   // Packaged.

}   // namespace CUtils
