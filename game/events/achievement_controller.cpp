/*
 * Keeps the daily quests going. Play events and a tick of one second add to a stored progress for
 * each kind, which is measured against the target of the kind's current step; a claim takes that
 * target off again, owes the coins and moves the kind one step on. Nearly all state is in Prefs
 * and CUtils, so it outlasts the object; only the seconds of play since the last store are held in
 * memory. The same tick ends the day, after which new kinds are drawn.
 */
#include "game/events/achievement_controller.h"

#include <algorithm>
#include <numeric>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/analytics/analytics_events.h"
#include "game/events/ladder/brain_master.h"
#include "game/events/quests/daily_quest.h"
#include "game/events/quests/lifetime_quests.h"
#include "game/play/cell.h"
#include "game/play/play_events.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_quests.h"

SCENE_CLASS(AchievementController, Component)

namespace {

using enum QuestEventDaily;

constexpr int kSteps = DailyQuest::kSteps;
constexpr int kCoins[] = {5, 10, 15};   // Of the first, the second and all further steps.
constexpr int kAtOnce = 3;
constexpr int kFirstTarget = 3;   // Of the very first quest, instead of its own.
constexpr int kMinute = 60;       // Seconds.

DateTime Midnight() {
    return Clock::Now().Date().AddDays(1);
}

int NewestLevel() {
    return ConfigController::GetLevelMaxReached() + 1;
}

// From 0 to kSteps, whatever is stored; kSteps itself means that the ladder is used up.
int StepOf(QuestEventDaily kind) {
    return std::clamp(CUtils::GetIndexItemQuest(kind), 0, kSteps);
}

// Zero means that there is no such step, and callers use it as the end of the ladder. The range is
// tested first, since step kSteps would read past the table.
int Target(QuestEventDaily kind, int step) {
    if (step >= kSteps) return 0;
    if (kind == PassLevel && step == 0 && !Prefs::IsCompleteGuideAchievement) return kFirstTarget;
    const DailyQuest& quest = DailyQuest::Of(kind);
    return (ConfigController::instance.finalTestMode ? quest.testTargets : quest.targets)[step];
}

bool IsOneOf(QuestEventDaily kind, const std::vector<int>& kinds) {
    return std::ranges::find(kinds, static_cast<int>(kind)) != kinds.end();
}

// A newer version may have stored others, which this one doesn't know.
std::vector<int> KindsOfToday() {
    std::vector<int> kinds = CUtils::GetDailyQuestItems();
    // A kind without a first target counts as unknown. If none is left, InitQuestDaily draws new
    // ones.
    std::erase_if(kinds, [](int kind) {
        return DailyQuest::Of(static_cast<QuestEventDaily>(kind)).targets[0] == 0;
    });
    return kinds;
}

// Kinds that can be done now and aren't in the given list, in random order, so that taking the
// front is a random draw.
std::vector<int> Candidates(const std::vector<int>& without) {
    std::vector<int> kinds;
    for (const DailyQuest& quest : DailyQuest::All())
        if (!IsOneOf(quest.kind, without) && quest.isPossible())
            kinds.push_back(static_cast<int>(quest.kind));
    Random::shared.Shuffle(std::span(kinds));
    return kinds;
}

// The first two days have sets of their own; what can't be done makes way.
std::vector<int> NewKinds() {
    std::vector<QuestEventDaily> first;
    // The count goes up in ResetAllDailyQuests. While it is still 0, the last case applies, with
    // one fixed kind and the rest drawn.
    if (Prefs::CountResetDailyQuest == 1) {
        first = {PassLevel, CollectCalmness, SpendTime};
    } else if (Prefs::CountResetDailyQuest == 2) {
        first = {CollectCalmness, CollectKey, SpendTime};
    } else {
        first = {std::array{PassLevel, FindWords, SpendTime}[Random::Range(0, 3)]};
    }
    std::vector<int> kinds;
    for (QuestEventDaily kind : first)
        if (DailyQuest::Of(kind).isPossible()) kinds.push_back(static_cast<int>(kind));
    // Fills up at random. If CollectCalmness isn't possible on the first day, PassLevel and
    // SpendTime stay and one drawn kind follows. Candidates returns a list of its own, so adding
    // to kinds doesn't disturb the loop.
    for (int kind : Candidates(kinds))
        kinds.push_back(kind);
    // Fewer than three stay if no more are possible.
    kinds.resize(std::min<size_t>(kinds.size(), kAtOnce));
    return kinds;
}

// What play tells. Nobody there knows the quests.
[[maybe_unused]] const int kWords = PlayEvents::onAnswerFound.Connect([](const FoundAnswer& found) {
    if (found.mode != PlayMode::MINIGAME)
        AchievementController::UpdateProgressQuestDaily(FindWords);
});
// The constants are there only so that Connect runs when the program's static objects are set up.
[[maybe_unused]] const int kExtraWords = PlayEvents::onExtraWord.Connect(
    [](const std::string&) { AchievementController::UpdateProgressQuestDaily(FindExtraWords); });
[[maybe_unused]] const int kKeys = PlayEvents::onBadgeRevealed.Connect([](Cell& cell) {
    if (cell.Data().badge == TypeCell::BTF)
        AchievementController::UpdateProgressQuestDaily(CollectKey);
});

}   // namespace

// The seconds are static and would otherwise pass from one object to the next.
void AchievementController::OnCreate() {
    Service::OnCreate();
    unstoredSeconds_ = 0;
}

// The quests come first, because the tick compares the clock with the midnight that InitQuestDaily
// stores.
void AchievementController::OnStart() {
    InitQuestDaily();
    StartCountTime();
}

void AchievementController::OnDestroy() {
    StorePlayTime();
}

// Fills in only what is missing: a start later on the same day keeps its kinds and its midnight.
void AchievementController::InitQuestDaily() {
    if (KindsOfToday().empty()) CUtils::SetDailyQuestItems(NewKinds());
    if (Prefs::TimeNextDailyQuest.Get() == DateTime{}) Prefs::TimeNextDailyQuest = Midnight();
    UpdateNumAchievement();
}

// The order matters. Progress still stands during onDayEnds, so that listeners can claim; onNewDay
// comes when the new kinds are known. After several days away this still runs once, as the next
// midnight is counted from now.
void AchievementController::CheckDay() {
    if (SecondsToNextDay() > 0) return;
    onDayEnds();
    ResetAllDailyQuests();
    BrainMaster::ResetBrainMaster();
    onNewDay();
}

void AchievementController::ResetAllDailyQuests() {
    for (const DailyQuest& quest : DailyQuest::All()) {
        CUtils::SetProgressItemQuest(quest.kind, 0);
        CUtils::SetProgressQuestInLevel(quest.kind, 0);
        // No step has been reported yet: CheckUnlockTask skips those up to this index, and step 0
        // must not be among them.
        CUtils::SetIndexQuestUnlock(quest.kind, -1);
        CUtils::SetIndexItemQuest(quest.kind, 0);
    }
    unstoredSeconds_ = 0;
    Prefs::FirstDoneQuest = 0;
    Prefs::QuestClaimInDay = 0;
    Prefs::CountUnlockDailyQuest = 0;
    // An unset time makes InitQuestDaily store the next midnight, just as the empty list below
    // makes it draw kinds.
    Prefs::TimeNextDailyQuest = DateTime{};
    Prefs::TimeLimitedFirefly = DateTime{};
    CUtils::SetDailyQuestItems({});
    CUtils::SetQuestComplete({});
    // Must go up before InitQuestDaily, which chooses the kinds by it.
    if (NewestLevel() >= Const::LEVEL_UNLOCK_QUEST) ++Prefs::CountResetDailyQuest;
    InitQuestDaily();
}

// An earlier timer is cancelled first, or two would count each second twice.
void AchievementController::StartCountTime() {
    if (!instance) return;
    instance->CancelCalls("CountTimePlay");
    instance->CallEvery("CountTimePlay", 0, 1, [] { instance->CountTimePlay(); });
}

void AchievementController::StopCountTime() {
    if (instance) instance->CancelCalls("CountTimePlay");
    StorePlayTime();
}

// The day turns only through this tick, so not while counting is stopped. It is checked first, so
// that this second belongs to the new day.
void AchievementController::CountTimePlay() {
    CheckDay();
    if (++unstoredSeconds_ >= kMinute) StorePlayTime();
}

// The seconds are set to zero before they are handed on, so nothing called from there can store
// them twice.
void AchievementController::StorePlayTime() {
    const int seconds = std::exchange(unstoredSeconds_, 0);
    if (seconds > 0) UpdateProgressQuestDaily(SpendTime, seconds);
}

// Adds to two counters: the whole progress, and the part that the player hasn't seen yet, which
// Seen clears.
void AchievementController::UpdateProgressQuestDaily(QuestEventDaily kind, int amount) {
    if (amount <= 0 || NewestLevel() <= Const::LEVEL_UNLOCK_QUEST || !IsOneOf(kind, KindsOfToday()))
        return;
    CUtils::SetProgressItemQuest(kind, CUtils::GetProgressItemQuest(kind) + amount);
    CUtils::SetProgressQuestInLevel(kind, CUtils::GetProgressQuestInLevel(kind) + amount);
    CheckUnlockTask(kind);
}

// Each step that was reached is reported once.
void AchievementController::CheckUnlockTask(QuestEventDaily kind) {
    if (Prefs::QuestClaimInDay > kStepsADay) return;
    int left = CUtils::GetProgressItemQuest(kind) / DailyQuest::Of(kind).unit;
    // Walks up from the current step, using up progress on the way. With targets of 3, 5 and 10, a
    // progress of 9 leaves 6, then 1, then falls below zero: two steps are reached, even if none
    // is claimed yet.
    for (int step = StepOf(kind); Target(kind, step) > 0; ++step) {
        left -= Target(kind, step);
        if (left < 0) return;
        if (CUtils::GetIndexQuestUnlock(kind) >= step) continue;
        ++Prefs::CountUnlockDailyQuest;
        UpdateNumAchievement();
        if (Prefs::CountUnlockDailyQuest > kStepsADay) return;
        Analytics::CompleteTask(kind);
        CUtils::SetIndexQuestUnlock(kind, step);
        if (Prefs::CountUnlockDailyQuest == kStepsADay) Analytics::CompleteQuest("dailyQuest");
    }
}

void AchievementController::UpdateNumAchievement() {
    // Goes from 0 to 1 when something can first be claimed that day, and to 2 with a claim.
    if (Prefs::FirstDoneQuest == 0 && CanClaimDailyQuest()) Prefs::FirstDoneQuest = 1;
    onNumAchievemntUpdate();
}

std::vector<QuestEventDaily> AchievementController::GetTaskInProgress() {
    std::vector<QuestEventDaily> kinds;
    for (int kind : KindsOfToday())
        kinds.push_back(static_cast<QuestEventDaily>(kind));
    return kinds;
}

AchievementController::Quest AchievementController::Get(QuestEventDaily kind) {
    Quest quest{.step = StepOf(kind)};
    quest.isUsedUp = Target(kind, quest.step) == 0;
    // A used-up ladder has no target, so it shows that of its last step, and below a full
    // progress.
    quest.target = Target(kind, quest.step - quest.isUsedUp);
    const int progress = CUtils::GetProgressItemQuest(kind);
    quest.progress = quest.isUsedUp ? quest.target : progress / DailyQuest::Of(kind).unit;
    // With a unit of 60, a progress of 130 and 50 of it unseen, 80 were seen, which gives 1 of 2.
    // A claim lowers the progress but not the unseen part, so the difference can fall below zero.
    quest.seen =
        std::max(0, progress - CUtils::GetProgressQuestInLevel(kind)) / DailyQuest::Of(kind).unit;
    quest.coins = kCoins[std::clamp(quest.step, 0, 2)];
    return quest;
}

void AchievementController::Seen(QuestEventDaily kind) {
    CUtils::SetProgressQuestInLevel(kind, 0);
}

// Returns nothing and changes nothing if the step isn't reached or the kind isn't one of today's.
std::optional<AchievementController::Claim> AchievementController::ClaimStep(QuestEventDaily kind) {
    const Quest quest = Get(kind);
    std::vector<int> today = KindsOfToday();
    if (!quest.IsDone() || !IsOneOf(kind, today)) return std::nullopt;
    Claim claim;
    claim.ticket = CurrencyController::Owe({.amount = quest.coins,
                                            .from = VirtualCurrencyFrom::QUEST,
                                            .valueType = VirtualCurrencyValueType::GAME});
    // What goes beyond the target counts for the next step: 7 of 5 leaves 2.
    CUtils::SetProgressItemQuest(
        kind, CUtils::GetProgressItemQuest(kind) - quest.target * DailyQuest::Of(kind).unit);
    CUtils::SetIndexItemQuest(kind, quest.step + 1);
    // Only now, as Target answers differently for the first step once this is set.
    if (kind == PassLevel) Prefs::IsCompleteGuideAchievement = true;
    Prefs::FirstDoneQuest = 2;
    ++Prefs::QuestClaimInDay;
    // Equal, not at least: a ninth claim doesn't begin the free bees again.
    claim.completesDay = Prefs::QuestClaimInDay == kStepsADay;
    if (claim.completesDay) Prefs::TimeLimitedFirefly.Begin();

    if (Prefs::QuestClaimInDay < kStepsADay && Get(kind).isUsedUp) {
        std::vector<int> done = CUtils::GetDailyQuestComplete();
        done.push_back(static_cast<int>(kind));
        CUtils::SetQuestComplete(done);
        // The finished kinds are stored already; today's join the list only to keep them out of
        // the draw. If nothing is left to draw, the used-up kind keeps its place.
        done.insert(done.end(), today.begin(), today.end());
        const std::vector<int> others = Candidates(done);
        if (!others.empty()) {
            std::ranges::replace(today, static_cast<int>(kind), others.front());
            CUtils::SetDailyQuestItems(today);
            claim.next = static_cast<QuestEventDaily>(others.front());
        }
    }
    UpdateNumAchievement();
    return claim;
}

bool AchievementController::CanClaimDailyQuest() {
    return std::ranges::any_of(GetTaskInProgress(),
                               [](QuestEventDaily kind) { return Get(kind).IsDone(); });
}

int AchievementController::NumberItemIsClaim() {
    const auto kinds = GetTaskInProgress();
    const auto ofToday =
        std::ranges::count_if(kinds, [](QuestEventDaily kind) { return Get(kind).IsDone(); });
    const auto once = std::ranges::count_if(LifetimeQuest::All(), [](const LifetimeQuest& quest) {
        return quest.isDone() && !quest.isClaimed();
    });
    return static_cast<int>(ofToday + once);
}

// Rounded up, so that the last fraction of a second still counts as 1 and the day doesn't end
// early.
int AchievementController::SecondsToNextDay() {
    return static_cast<int>(std::ceil(Prefs::TimeNextDailyQuest.Get().SecondsSince(Clock::Now())));
}

int AchievementController::SecondsOfFreeBees() {
    return static_cast<int>(Prefs::TimeLimitedFirefly.SecondsLeft());
}
