/*
 * Gives the game shared helpers for changing scenes, spacing out repeated actions, turning dates
 * and number lists into stored text and back, and placing points. Pacing rests on one stored
 * number per action, the local clock's seconds when it last happened, which the action functions
 * read, correct and compare with now. The geometry at the end keeps no state.
 */
#include "game/state/cutils.h"

#include <charconv>
#include <ranges>

#include "engine/core/clock.h"
#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/store/preference_store.h"

namespace CUtils {

namespace {

std::string StampKey(std::string_view action) {
    return Join(action, "_time");
}

// The number alone is not enough when a scene reloads itself, since it is current before the load
// is done. If another scene comes first, the wait goes on.
Routine ShowDialogAfterSceneLoad(int scene, DialogType dialog) {
    co_await Until([scene] { return Scenes::Current() == scene && !Scenes::Loading(); });
    showDialog(dialog);
}

std::optional<DateTime> ParseFields(std::string_view text, std::string_view pattern, DateTime now) {
    if (std::ranges::count(text, '|') != std::ranges::count(pattern, '|')) return now;
    return DateTime::Parse(text, pattern);
}

}   // namespace

void LoadScene(int scene) {
    Scenes::Load(scene);
}
void ReloadScene() {
    LoadScene(Scenes::Current());
}
void LoadSceneShowDialog(int scene, DialogType dialog) {
    Scenes::Load(scene);
    Scenes::Persistent().Run(ShowDialogAfterSceneLoad(scene, dialog));
}

double GetCurrentTime() {
    return Clock::Now().SecondsSince({DateTime::kUnixEpoch});
}
double GetCurrentTimeInDays() {
    return GetCurrentTime() / 86'400;
}

// The age is rounded to whole seconds, so 59.6 is enough for a period of 60. A yes stores nothing:
// until the caller stamps the action with `SetActionTime`, the next call says yes again.
bool IsActionAvailable(std::string_view action, int period, bool availableFirstTime) {
    if (CPlayerPrefs::HasKey(StampKey(action)))
        return std::nearbyint(GetCurrentTime() - GetActionTime(action)) >= period;
    if (!availableFirstTime) SetActionTime(action);
    return availableFirstTime;
}
double GetActionTime(std::string_view action) {
    const double stamp = CPlayerPrefs::GetDouble(StampKey(action)), now = GetCurrentTime();
    // After the clock is set back, an old stamp would block the action until the clock caught up.
    // Moving it to now limits the wait to one period.
    if (stamp > now) SetActionTime(action, now);
    return std::min(stamp, now);
}
double GetActionDeltaTime(std::string_view action) {
    double stamp = GetActionTime(action);
    return stamp == 0 ? 0 : GetCurrentTime() - stamp;
}
void SetActionTime(std::string_view action) {
    SetActionTime(action, GetCurrentTime());
}
void SetActionTime(std::string_view action, double seconds) {
    CPlayerPrefs::SetDouble(StampKey(action), seconds);
}

std::string ConvertDateTimeToString(DateTime time) {
    return time.Text(kTimePattern);
}
std::optional<DateTime> ConvertStringToDateTime(std::string_view text, bool errorNowUtc) {
    return ParseFields(text, kTimePattern, errorNowUtc ? Clock::UtcNow() : Clock::Now());
}
std::string ConvertDateToString(DateTime date) {
    return date.Text(kDatePattern);
}
std::optional<DateTime> ConvertStringToDate(std::string_view text) {
    return ParseFields(text, kDatePattern, Clock::Now());
}

std::string JoinNumbers(const std::vector<int>& numbers, char separator) {
    std::string text;
    for (int number : numbers) {
        if (!text.empty()) text += separator;
        AppendText(text, number);
    }
    return text;
}
std::vector<int> SplitNumbers(std::string_view text, char separator) {
    std::vector<int> numbers;
    for (auto piece : std::views::split(text, separator)) {
        int number = 0;
        // The digits must reach the end of the piece: "3-x-7" gives 3 and 7, and "12a" is dropped
        // whole.
        auto end = std::to_address(piece.end());
        if (piece.begin() != piece.end() &&
            std::from_chars(std::to_address(piece.begin()), end, number).ptr == end) {
            numbers.push_back(number);
        }
    }
    return numbers;
}

DateTime GetNextMondayTime(DateTime time) {
    int day = time.DayOfWeek();
    // Sunday is 0 and closes its week, so it goes back 6 days; Wednesday, 3, goes back 2.
    return time.AddDays(day == 0 ? -6 : 1 - day);
}

// Not uniform: the last item always moves. Callers only want the items mixed.
void Shuffle(std::span<Vec2> points, int from, int to) {
    for (int i = to; i > from; --i)
        std::swap(points[i], points[Random::Range(from, to)]);
}

Vec2 GetMiddlePoint(Vec2 begin, Vec2 end, float delta) {
    Vec2 way = end - begin;
    float length = way.Length();
    // From (0, 0) to (10, 0) with a `delta` of 2, the normal is (0, 1) and the result (5, 2).
    // Points that nearly coincide have no direction and give the plain middle.
    Vec2 normal = length > 1e-5f ? Vec2{-way.y, way.x} / length : Vec2{};
    return (begin + end) / 2 + normal * delta;
}

bool EqualVector3(Vec2 a, Vec2 b) {
    Vec2 apart = a - b;
    return apart.x * apart.x + apart.y * apart.y <= 1e-7f;
}
// `point` is measured from the middle of the screen, hence the half size.
bool IsOutOfScreen(Vec2 point, float margin) {
    Vec2 half = Screen::Size() / 2;
    return std::abs(point.x) > half.x + margin || std::abs(point.y) > half.y + margin;
}
std::optional<std::string> ReadFileContent(std::string_view path) {
    return Resources::Text(path);
}

}   // namespace CUtils
