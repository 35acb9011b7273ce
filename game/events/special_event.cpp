/*
 * Runs the seasonal event: which season it is, how many levels were solved today, and the day's
 * gift. `BeginDay` draws the gift and resets the count, `AddLevel` counts, and `Claim` notes the
 * date, which ends the event until the next day. The state lives in `Prefs` and is tied to a day
 * by `TimeEndSpecialEvent` and to a season by `IndexSpecialEvent`; readers compare these and take
 * stale values for none.
 */
#include "game/events/special_event.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "engine/store/json.h"
#include "game/analytics/analytics_events.h"
#include "game/events/weekday/event_kinds.h"
#include "game/events/weekday/left_days.h"
#include "game/online/leader_board_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_online.h"

namespace {

using enum SpecialEvent::Season;

constexpr Log kLog{"SpecialEvent"};
constexpr int kFromLevel = 30;   // Home knows it a level earlier.
// `Claim` writes days in this format and `IsTodayDone` looks for the same text, so changing it
// would make days already stored unknown.
constexpr std::string_view kDay = "yyyy-MM-ddTHH:mm:ss";

struct SeasonData {
    SpecialEvent::Season season;
    DateTime start;
    DateTime end;
    std::string_view name;   // In the stored key, before the year.
    int year;
    int avatar;
};
// `Current` takes the first entry that fits. New Year takes its year from its end, so a window
// across the turn of the year is named after the new one.
const SeasonData kSeasons[] = {
    {Christmas, Const::TIME_START_CHRISTMAS_EVENT, Const::TIME_END_CHRISTMAS_EVENT, "Christmas_",
     Const::TIME_START_CHRISTMAS_EVENT.Year(), Const::ID_AVATAR_CHRISTMAS_EVENT},
    {NewYear, Const::TIME_START_NEW_YEAR_EVENT, Const::TIME_END_NEW_YEAR_EVENT, "NewYear_",
     Const::TIME_END_NEW_YEAR_EVENT.Year(), Const::ID_AVATAR_NEW_YEAR_EVENT},
};

const SeasonData* Current() {
    const DateTime now = Clock::Now();
    const auto found = std::ranges::find_if(kSeasons, [now](const SeasonData& data) {
        return now >= data.start && now < data.end.AddSeconds(1);   // With the whole last second.
    });
    return found == std::end(kSeasons) ? nullptr : found;
}

std::string Key(const SeasonData& data) {
    return Join(data.name, data.year);
}

DateTime Tomorrow() {
    return Clock::Now().Date().AddDays(1);
}

bool IsOfToday() {
    // The stored time is the midnight that closes the day: a day begun on the 24th stores the
    // 25th, and once the 25th has come tomorrow is the 26th, so the two differ.
    return Prefs::TimeEndSpecialEvent.Get() == Tomorrow();
}

constexpr std::string_view kOfDay[] = {Prefs::NumLevelCompletedSpecialEvent.Name(),
                                       Prefs::IndexRewardSpecialEvent.Name()};
constexpr LeftDays kLeft{"SpecialEventLeft", kOfDay};

std::vector<std::string> StoredDays() {
    const std::string stored = Prefs::DayCompletedSpecialEvent;
    // Text that can't be parsed counts as no days.
    return stored.empty()
               ? std::vector<std::string>{}
               : FromJson<std::vector<std::string>>(stored).value_or(std::vector<std::string>{});
}

// Those of a season before are none.
std::vector<std::string> DaysCompleted() {
    const SeasonData* data = Current();
    if (!data || Prefs::IndexSpecialEvent.Get() != Key(*data)) return {};
    return StoredDays();
}

bool IsTodayDone() {
    const auto days = DaysCompleted();
    return std::ranges::find(days, Clock::Now().Date().Text(kDay)) != days.end();
}

bool OnTimeSpecialEvent() {
    const bool isHome = Scenes::Current() == Const::INDEX_SCENE_HOME;
    // With level 29 reached, 30 > 29 holds at home, but 30 > 30 fails in the other scenes; with 30
    // reached, both hold.
    return Current() && ConfigController::GetLevelMaxReached() + 1 > kFromLevel - isHome;
}

// The portrait until the player has it: by chance on the first two days, surely on the third.
// Else coins are frequent, boosters rare.
int DrawGift() {
    constexpr int kBelow[] = {20, 40, 60, 70, 80, 86, 92, 95, 98, 100};   // Of a hundred.
    const bool byChance = Random::Range(0, 100) < 30;
    if (SpecialEvent::SeasonsAvatar() >= 0 && (byChance || DaysCompleted().size() == 2))
        return static_cast<int>(std::size(Const::REWARD_SPECIAL_EVENT));
    // The index of the first bound above the number drawn: 19 gives 0, 20 gives 1, and 99 gives 9.
    // The differences between the bounds are the chances, so the last one must stay 100.
    return static_cast<int>(std::ranges::upper_bound(kBelow, Random::Range(0, 100)) - kBelow);
}

}   // namespace

SpecialEvent::Season SpecialEvent::GetSpecialEventByTime() {
    const SeasonData* data = Current();
    return data ? data->season : None;
}

bool SpecialEvent::IsOnSpecialEvent() {
    return OnTimeSpecialEvent() && !IsTodayDone();
}

bool SpecialEvent::IsLastDay() {
    const SeasonData* data = Current();
    return data && data->end.Date() == Clock::Now().Date();
}

int SpecialEvent::GetNumLevel() {
    return IsOfToday() ? Prefs::NumLevelCompletedSpecialEvent : 0;
}

void SpecialEvent::AddLevel() {
    if (!IsOnSpecialEvent()) return;
    // A level solved just after midnight must first open the new day, or it would be added to
    // yesterday's count.
    BeginDay();
    ++Prefs::NumLevelCompletedSpecialEvent;
    onChanged();
}

void SpecialEvent::BeginDay() {
    if (!OnTimeSpecialEvent() || IsOfToday()) return;
    // Done before the draw: `DrawGift` asks how many days of this season are complete, and the key
    // and the list must be this season's by then.
    if (const std::string key = Key(*Current()); Prefs::IndexSpecialEvent.Get() != key) {
        Prefs::IndexSpecialEvent = key;
        Prefs::OpenSpecialEvent = false;
        Prefs::DayCompletedSpecialEvent = "";
    }
    const DateTime before = Prefs::TimeEndSpecialEvent;
    // Back from the closing midnight to the day itself: a stored 25th is put away as the 24th. The
    // default value means that no day was begun yet.
    if (before != DateTime{}) kLeft.Leave(before.AddDays(-1));
    Prefs::TimeEndSpecialEvent = Tomorrow();
    // A day that comes back, as when the clock is set back, keeps its count and its gift, so it
    // gets no second draw.
    if (!kLeft.ReturnTo(Clock::Now().Date())) {
        Prefs::NumLevelCompletedSpecialEvent = 0;
        Prefs::IndexRewardSpecialEvent = DrawGift();
    }
    kLog.Info("another day, with gift ", Prefs::IndexRewardSpecialEvent);
    Prefs::OpenSpecialEvent = true;
    Analytics::ViewGameEvent(EventName::SPECIAL);
    onChanged();
}

SpecialEvent::Gift SpecialEvent::TodaysGift() {
    constexpr auto& kRewards = Const::REWARD_SPECIAL_EVENT;
    const int index = Prefs::IndexRewardSpecialEvent;
    // An index outside the table means the season's portrait. If the season is over by then, the
    // first reward stands in for it.
    if (index >= 0 && index < static_cast<int>(std::size(kRewards))) return {kRewards[index]};
    const SeasonData* data = Current();
    return data ? Gift{.avatar = data->avatar} : Gift{kRewards[0]};
}

int SpecialEvent::SeasonsAvatar() {
    const SeasonData* data = Current();
    return data && !LeaderBoardController::IsAvatarCollected(data->avatar) ? data->avatar : -1;
}

std::optional<SpecialEvent::Gift> SpecialEvent::Claim() {
    // Once today's date is stored, `IsOnSpecialEvent` is false, so a second call on the same day
    // returns nothing.
    if (!IsOnSpecialEvent() || GetNumLevel() < kLevels) return {};
    const Gift gift = TodaysGift();
    std::vector<std::string> days = StoredDays();
    days.push_back(Clock::Now().Date().Text(kDay));
    Prefs::DayCompletedSpecialEvent = ToJson(days);
    if (gift.avatar >= 0) {
        LeaderBoardController::AddAvatarCollected(gift.avatar);
    } else {
        Analytics::ClaimEventPrize(EventName::SPECIAL, 1);
    }
    // Sent last, so that listeners who ask find the day already complete.
    onChanged();
    return gift;
}
