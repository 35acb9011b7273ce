/*
 * Holds the kinds of daily quest as a compile-time table, with what their cards show, their
 * ladders of targets and a test of whether they can be offered now. The helpers above the table
 * answer for single rows from the player's progress. Callers take the whole table through All or
 * one kind through Of, and both hand out static data that nobody has to free.
 */
#include "game/events/quests/daily_quest.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/monetization/shop/daily_shopping_reward.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_quests.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"

namespace {

using enum QuestEventDaily;

// The stored level is used as an index in MeetsExtraWords; the 1 turns it into the number that the
// level constants are compared with.
int NewestLevel() {
    return ConfigController::GetLevelMaxReached() + 1;
}

// A word counts once in a player's life, as an answer, too: who has solved thousands of levels
// hardly meets a new one. That is told by what the last levels have brought.
bool MeetsExtraWords() {
    // The loop runs only from index 300 on, so it can't go below 0: at 300 it reads 300 down to
    // 281. The words of all 20 levels are added up, and two in total are enough.
    constexpr int kManyLevels = 300, kLastLevels = 20;
    // Tied to the first target of FindExtraWords in the table; change both together.
    constexpr size_t kEnough = 2;   // The first step.
    const int newest = ConfigController::GetLevelMaxReached();
    if (newest < kManyLevels) return true;
    size_t found = 0;
    for (int index = newest; index > newest - kLastLevels; --index) {
        const Position at = Position::At(index);
        found += Prefs::GetExtraWords(at.world, at.subWorld, at.level).size();
    }
    return found >= kEnough;
}

// Entries left out of a ladder are 0, which ends it: {1} is a single step. A row without
// isPossible keeps the default, which is true. With a unit of 60, the SpendTime target of 10
// stands for 600 in the stored progress.
constexpr DailyQuest kQuests[] = {
    {.kind = PassLevel,
     .title = "achievement_finish_x_level",
     .hint = "quest_hint_levels",
     .picture = "icons/map",
     .targets = {2, 5, 7, 7, 7, 7, 7, 7},
     .testTargets = {1, 2, 1, 2, 1, 2, 1, 2}},
    {.kind = PassLevelDaily,
     .title = "achievement_finish_daily_puzzle",
     .hint = "quest_hint_daily",
     .picture = "icons/calendar",
     .targets = {1},
     .testTargets = {1},
     .isPossible =
         [] {
             // The date is asked for on each call, so the answer can change within a run.
             // GetDayData is reached only when the level is high enough and the controller exists.
             const auto& days = DailyChallengeController::instance;
             return NewestLevel() >= Const::LEVEL_UNLOCK_DAILY_PUZZLE && days &&
                    !days->GetDayData(Clock::Now().Date()).c;
         }},
    {.kind = PassLevelVip,
     .title = "achievement_complete_x_vip_puzzle",
     .hint = "quest_hint_packs",
     .picture = "icons/pack",
     .targets = {1},
     .testTargets = {1},
     .isPossible = [] { return NewestLevel() >= Const::LEVEL_START_VIP_PUZZLE; }},
    {.kind = WatchAds,
     .title = "achievement_watch_x_rewarded_ads",
     .hint = "quest_hint_videos",
     .picture = "icons/video",
     .color = Color::Hex(0x7A5AA8),
     .targets = {1, 2, 3, 4, 4, 4, 4, 4},
     .testTargets = {1, 2, 1, 2, 1, 2, 1, 2}},
    {.kind = FindWords,
     .title = "achievement_find_x_words",
     .hint = "quest_hint_words",
     .picture = "ui/word",
     .targets = {20, 30, 40, 50, 50, 50, 50, 75},
     .testTargets = {3, 4, 5, 3, 4, 5, 3, 4}},
    {.kind = FindExtraWords,
     .title = "achievement_find_x_extra_words",
     .hint = "quest_hint_extra",
     .picture = "icons/jar",
     .targets = {2, 3, 4, 5, 6, 6, 6, 6},
     .testTargets = {1, 1, 1, 1, 1, 1, 1, 1},
     .isPossible = MeetsExtraWords},
    {.kind = CollectCalmness,
     .title = "achievement_collect_x_calmness",
     .hint = "quest_hint_wisdom",
     .picture = "icons/acorn",
     .targets = {100, 150, 200, 200, 200, 200, 200, 200},
     .testTargets = {5, 6, 5, 6, 5, 6, 5, 6}},
    {.kind = CollectKey,
     .title = "achievement_collect_x_keys",
     .hint = "quest_hint_keys",
     .picture = "icons/key",
     .targets = {1, 1, 1, 1, 1, 1, 1, 1},
     .testTargets = {1, 1, 1, 1, 1, 1, 1, 1}},
    {.kind = SpendTime,
     .title = "achievement_play_x_minutes",
     .hint = "quest_hint_time",
     .picture = "icons/clock",
     .targets = {10, 15, 20, 20, 20, 20, 20, 20},   // Minutes.
     .testTargets = {1, 2, 1, 2, 1, 2, 1, 2},
     .unit = 60},
    {.kind = ScratchTicket,
     .title = "achievement_scratch_shop",
     .hint = "quest_hint_ticket",
     .picture = "icons/scratch",
     .targets = {1},
     .testTargets = {1},
     .isPossible = DailyShoppingReward::CanEarnStarShopNewDay},
};
// Only the first target of each ladder must be above 0, as a later one may end it.
static_assert(std::ranges::all_of(kQuests,
                                  [](const DailyQuest& quest) {
                                      return !quest.title.empty() && !quest.hint.empty() &&
                                             !quest.picture.empty() && quest.targets[0] > 0 &&
                                             quest.testTargets[0] > 0;
                                  }),
              "a quest wants a title, a hint, a picture and targets");

}   // namespace

std::span<const DailyQuest> DailyQuest::All() {
    return kQuests;
}

const DailyQuest& DailyQuest::Of(QuestEventDaily kind) {
    // Static, since a reference to it is returned. Its targets are all 0 but its isPossible still
    // answers true, so look at the targets to tell that there is no such quest.
    static constexpr DailyQuest kNone;
    const auto quest = std::ranges::find(kQuests, kind, &DailyQuest::kind);
    return quest == std::end(kQuests) ? kNone : *quest;
}
