/*
 * Keeps the weekday events: collecting items, filling gifts step by step and claiming them, for
 * one stored day at a time. `Follow` turns the day and opens the event once a second; play adds
 * items through `AddItem`, and dialogs take gifts through `ClaimGift`. The stored items are those
 * not yet spent on a gift, so overall progress is these plus the targets of the steps taken.
 * Changes go out through `onChanged`. Another part picks a rare letter of a level, whose words
 * bring items in the letter events.
 */
#include "game/events/weekday/collect_event_manager.h"

#include <algorithm>
#include <map>

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "game/analytics/analytics_events.h"
#include "game/events/special_event.h"
#include "game/events/weekday/event_kinds.h"
#include "game/events/weekday/left_days.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/play_mode.h"
#include "game/shell/base_controller.h"
#include "game/state/config_controller.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_progress.h"

SCENE_CLASS(CollectEventManager, Component)

namespace {

constexpr Log kLog{"CollectEvent"};

DateTime Today() {
    return Clock::Now().Date();
}

bool IsOfToday() {
    return Prefs::WeekdayEventDay.Get() == Today();
}

// Also when a stored step lies beyond the last one.
bool IsFinished(const WeekdayEventData& event) {
    return IsOfToday() && (Prefs::WeekdayEventFinished || Prefs::WeekdayEventStepCollected >=
                                                              static_cast<int>(event.steps.size()));
}

// What is stored for a day.
constexpr std::string_view kOfDay[] = {Prefs::WeekdayEventStepCollected.Name(),
                                       Prefs::WeekdayEventNumCollectedItem.Name(),
                                       Prefs::WeekdayEventFinished.Name(),
                                       Prefs::WeekdayEventOpen.Name(),
                                       Prefs::WeekdayEventFirstOpen.Name(),
                                       Prefs::FirstCollectRewardWeekday.Name(),
                                       Prefs::WednesdayCollectNumLastOpen.Name(),
                                       Prefs::MondayData.Name(),
                                       Prefs::MondayBlockOpen.Name(),
                                       Prefs::MondayFirstOpen.Name(),
                                       Prefs::ItemMondayCollected.Name(),
                                       "StateWeekdayGift"};
// These keys are the same ones that `ResetDataEventCollect` sets back. A new value that belongs to
// a day has to be added in both places, or it would leak into the next day.
constexpr LeftDays kLeft{"WeekdayEventLeft", kOfDay};

void TurnTo(DateTime day) {
    const DateTime before = Prefs::WeekdayEventDay;
    if (before == day) return;
    // The old values are put away under their own day before anything is overwritten. On the very
    // first run there is no such day.
    if (before != DateTime{}) kLeft.Leave(before);
    // When the day's own values come back, they must not be reset.
    if (!kLeft.ReturnTo(day)) CollectEventManager::ResetDataEventCollect();
    Prefs::WeekdayEventDay = day;
}

// The full gift of the stored day.
std::optional<Const::Reward> TakeGift(const WeekdayEventData& event) {
    // Kept from before the increment below, so the reward and the reported number are those of the
    // gift taken. A negative stored step turns into a huge number and fails the check against the
    // size.
    const auto step = static_cast<size_t>(Prefs::WeekdayEventStepCollected.Get());
    if (step >= event.steps.size() ||
        Prefs::WeekdayEventNumCollectedItem < event.steps[step].target)
        return {};
    // What is left over counts towards the next gift: 7 items with a target of 5 leave 2. Only the
    // last gift clears the rest.
    Prefs::WeekdayEventNumCollectedItem -= event.steps[step].target;
    ++Prefs::WeekdayEventStepCollected;
    Prefs::WednesdayCollectNumLastOpen = 0;
    if (step + 1 == event.steps.size()) {
        Prefs::WeekdayEventNumCollectedItem = 0;
        Prefs::WeekdayEventFinished = true;
    }
    Analytics::ClaimEventPrize(event.name, static_cast<int>(step) + 1);
    return event.steps[step].reward;
}

int SumOfTargets(std::span<const Const::EventStep> steps) {
    int sum = 0;
    for (const Const::EventStep& step : steps)
        sum += step.target;
    return sum;
}

// The gift that the last item has filled, counted from the morning on.
void ReportFullGift(const WeekdayEventData& event) {
    const int progress = CollectEventManager::GetProgressEvent(event.type);
    int sum = 0, gift = 0;
    for (const Const::EventStep& step : event.steps) {
        sum += step.target;
        ++gift;
        // Equality reports a gift just once, as items come one by one: with targets 3 and 5, the
        // third item reports gift 1 and the eighth gift 2. Claiming in between doesn't disturb
        // this, since the progress includes the gifts taken.
        if (sum == progress) Analytics::UnlockEventPrize(event.name, gift);
    }
}

// A letter that few answers have: of each answer its rarest one, and of these the rarest of all.
std::string FindLeastCommonCharacterInAnswers(const std::string& answers) {
    // How often each letter occurs in all answers together; complete only after the loop, so it
    // can't be used for the choice within an answer.
    std::map<std::string, int> overall;
    std::vector<std::string> candidates;
    for (std::string_view answer : SplitLevelText(answers)) {
        const std::vector<std::string> letters = Letters::Split(Letters::Lower(answer));
        // An answer without letters has no smallest element to read.
        if (letters.empty()) continue;
        for (const std::string& letter : letters)
            ++overall[letter];
        // The first of equals wins, which keeps the choice repeatable. For "cat" and "tea" the
        // candidates are c and t; c occurs once overall and t twice, so c is taken.
        candidates.push_back(*std::ranges::min_element(letters, {}, [&](const std::string& letter) {
            return std::ranges::count(letters, letter);
        }));
    }
    const auto rarest = std::ranges::min_element(
        candidates, {}, [&](const std::string& letter) { return overall[letter]; });
    return rarest == candidates.end() ? "" : *rarest;
}

}   // namespace

void CollectEventManager::OnStart() {
    CallEvery("Follow", 0, 1, [this] { Follow(); });
}

// What begins by itself: a new day, and a new event.
void CollectEventManager::Follow() {
    // Comes first because `WeekdayEventOpen` is read below without comparing the day; yesterday's
    // flag would hide today's start.
    BeginDay();
    SpecialEvent::BeginDay();
    const WeekdayEventData* event = Running();
    if (!event || Prefs::WeekdayEventOpen) return;
    // Stored with the day, so the start is reported once a day, also after a restart.
    Prefs::WeekdayEventOpen = true;
    Analytics::GameEventStart(event->name);
    onChanged();
}

std::optional<TypeEvent> CollectEventManager::GetTodayWeekdayEvent() {
    const auto events = WeekdayEventData::All();
    const auto today = std::ranges::find_if(events, &WeekdayEventData::IsToday);
    return today == events.end() ? std::nullopt : std::optional(today->type);
}

bool CollectEventManager::IsOnEventCollect(TypeEvent type) {
    const int newest = ConfigController::GetLevelMaxReached() + 1;
    const auto* scene = BaseController::Live();
    // The panel of the level that opens the events doesn't know them yet.
    const int from = LEVEL_START_EVENT_COLLECT + (scene && scene->IsWinPanelOpen());
    const WeekdayEventData& event = WeekdayEventData::Of(type);
    return newest >= from && event.IsToday() && !IsFinished(event);
}

const WeekdayEventData* CollectEventManager::Running() {
    const auto today = GetTodayWeekdayEvent();
    return today && IsOnEventCollect(*today) ? &WeekdayEventData::Of(*today) : nullptr;
}

int CollectEventManager::GetTimeRemainEventCollectInDay() {
    return static_cast<int>(Today().AddDays(1).SecondsSince(Clock::Now()));
}

int CollectEventManager::GetNumItem() {
    return IsOfToday() ? Prefs::WeekdayEventNumCollectedItem : 0;
}

int CollectEventManager::GetStep() {
    return IsOfToday() ? Prefs::WeekdayEventStepCollected : 0;
}

int CollectEventManager::GetTarget(TypeEvent type) {
    const auto& steps = WeekdayEventData::Of(type).steps;
    const auto step = static_cast<size_t>(GetStep());
    // A step past the end gives 0, which callers must not divide by.
    return step < steps.size() ? steps[step].target : 0;
}

int CollectEventManager::GetTotalItem(TypeEvent type) {
    return SumOfTargets(WeekdayEventData::Of(type).steps);
}

int CollectEventManager::GetProgressEvent(TypeEvent type) {
    const auto& steps = WeekdayEventData::Of(type).steps;
    // One gift taken with a target of 3 and 2 items in hand make 5. The smaller of the two lengths
    // keeps `first` within the steps.
    return GetNumItem() +
           SumOfTargets(steps.first(std::min(static_cast<size_t>(GetStep()), steps.size())));
}

bool CollectEventManager::GetCanClaimWeekdayEvent() {
    const auto today = GetTodayWeekdayEvent();
    // Past the last step the target is 0, which no items at all would meet, so it has to be above
    // 0. The player's level isn't asked here, unlike in `IsOnEventCollect`.
    return today && GetTarget(*today) > 0 && GetNumItem() >= GetTarget(*today) &&
           !IsFinished(WeekdayEventData::Of(*today));
}

int CollectEventManager::GetNumGiftFull(TypeEvent type, int items) {
    int gifts = 0;
    const auto& steps = WeekdayEventData::Of(type).steps;
    // Starts at the current step, so gifts already taken aren't counted again. With targets 3, 5
    // and 8, 9 items fill two gifts: 9 - 3 - 5 leaves 1.
    for (auto step = static_cast<size_t>(GetStep()); step < steps.size(); ++step) {
        if (steps[step].target > items) continue;
        items -= steps[step].target;
        ++gifts;
    }
    return gifts;
}

bool CollectEventManager::CanClaimItemWeekdayEvent(TypeEvent type) {
    return Prefs::IsLastLevel() && IsOnEventCollect(type) &&
           ConfigController::instance.playMode == PlayMode::MAIN &&
           GetProgressEvent(type) < GetTotalItem(type);
}

void CollectEventManager::AddItem(TypeEvent type, std::optional<Vec2> place) {
    // Turning the day sets both counters below anew, so doing it later would lose this item.
    // Whether an item is due at all isn't checked here; callers ask `CanClaimItemWeekdayEvent`.
    BeginDay();
    ++Prefs::WeekdayEventNumCollectedItem;
    ++WeekdayEventItemCollectThisLevel;
    ReportFullGift(WeekdayEventData::Of(type));
    if (place) onItemFound(type, *place);
    onChanged();
}

std::optional<Const::Reward> CollectEventManager::ClaimGift(TypeEvent type) {
    // The day isn't begun here: if midnight has passed and the stored day is still yesterday's,
    // the claim gives nothing instead of paying from old items.
    if (!IsOfToday() || !IsOnEventCollect(type)) return {};
    const auto reward = TakeGift(WeekdayEventData::Of(type));
    if (reward) onChanged();
    return reward;
}

void CollectEventManager::BeginDay() {
    if (IsOfToday()) return;
    // The new day is stored before the signals go out, so a listener that calls `BeginDay` returns
    // at once instead of going round in circles.
    TurnTo(Today());
    // Lives in memory only, so `TurnTo` doesn't cover it.
    WeekdayEventItemCollectThisLevel = 0;
    onDayBegan();
    onChanged();
}

// Leaves the stored day as it is and sends no signal; `TurnTo` and `BeginDay` see to these.
void CollectEventManager::ResetDataEventCollect() {
    kLog.Info("ResetDataEventCollect");
    Prefs::WeekdayEventStepCollected = 0;
    Prefs::FirstCollectRewardWeekday = true;
    Prefs::WeekdayEventNumCollectedItem = 0;
    Prefs::WeekdayEventFinished = false;
    Prefs::WeekdayEventOpen = false;
    Prefs::WeekdayEventFirstOpen = false;
    Prefs::WednesdayCollectNumLastOpen = 0;
    Prefs::MondayData = "";
    Prefs::MondayBlockOpen = "";
    Prefs::MondayFirstOpen = true;
    Prefs::ItemMondayCollected = 0;
    CPlayerPrefs::DeleteKey("StateWeekdayGift");
}

std::string CollectEventManager::LetterHightLight() {
    if (!Prefs::IsLastLevel() || ConfigController::instance.playMode != PlayMode::MAIN) return {};
    const WeekdayEventData* event = Running();
    if (!event || event->source != EventSource::LetterWords) return {};
    const std::string stored = Prefs::LetterHightLightInLevel;
    const size_t dash = stored.find('-');
    // The stored text is the level's index, a dash and the letter: "12-q" gives "q".
    return dash == std::string::npos ? "" : Letters::Lower(stored.substr(dash + 1));
}

// Anew at each start: the same answers give the same letter, and other languages have others.
void CollectEventManager::SetLetterHighLight(const GameLevel& level, int index) {
    const std::string letter = FindLeastCommonCharacterInAnswers(level.answers);
    // Emptied when no letter is found, or the letter of the level before would stay in force.
    Prefs::LetterHightLightInLevel = letter.empty() ? "" : Join(index, '-', letter);
}

bool CollectEventManager::CheckAddLetterWord(const std::string& word) {
    const std::string letter = LetterHightLight();
    // An empty text is found in every word, so without the first check each word would bring an
    // item when no letter is set. The search heeds case, and the letter is lower case.
    return !letter.empty() && word.find(letter) != std::string::npos;
}
