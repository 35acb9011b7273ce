/*
 * Keeps the player's place in the packs and moves it on when a puzzle is solved. The place is
 * stored as world, sub-world and level, and turned into one index wherever it is counted. Advance
 * makes the whole step: a replay moves only the current place, while the newest puzzle raises the
 * level reached and may book coins. A daily count of new puzzles is refilled here as well.
 */
#include "game/vip/vip_puzzle_controller.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "game/events/achievement_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"
#include "game/vip/constellation.h"

namespace {

constexpr int kNewAtFirst = 5;
constexpr int kNewEachDay = 1;

}   // namespace

Position VipPuzzleController::Current() {
    return Position::At(ConfigController::GetLevelCurrentVip());
}

void VipPuzzleController::SetCurrent(Position position) {
    Prefs::currentWorldVipPuzzle = position.world;
    Prefs::currentSubWorldVipPuzzle = position.subWorld;
    Prefs::currentLevelVipPuzzle = position.level;
}

bool VipPuzzleController::IsVeryLast(Position position) {
    return position.Index() + 1 >= ConfigController::TotalLevelInGameVipPuzzle;
}

// The very last one pays nothing, as it can be solved again and again.
int VipPuzzleController::CoinsOf(Position position) {
    if (IsVeryLast(position)) return 0;
    // Places count from 1: with 50 puzzles to a constellation, index 59 is place 10 of the second
    // one.
    const int place = position.Index() % Constellation::kPuzzles + 1;
    const auto& marks = Const::CURRENT_LANDMARK_ORIGIN_VIP_PUZZLE;
    // The slot found in marks is also the slot in the pay table, so both must keep the same order.
    const auto found = std::ranges::find(marks, place);
    return found == std::end(marks) ? 0 : Const::GOLD_EARN_VIP_PUZZLE[found - marks];
}

bool VipPuzzleController::IsOpen() {
    return Prefs::IsShowIntrolVipPuzzle ||
           ConfigController::GetLevelMaxReached() + 1 >= Const::LEVEL_START_VIP_PUZZLE;
}

// Who has solved the very last one stays there.
void VipPuzzleController::Advance() {
    // Cleared first, since several ways out below book nothing and must not leave an earlier
    // puzzle's ticket behind.
    ticket = 0;
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::PassLevelVip);
    const Position solved = Current();
    const int next = solved.Index() + 1;
    // Comes before the return for the very last puzzle, so that this one can complete its
    // constellation too.
    if (Prefs::IsLastLevelVip()) Prefs::landmarkChapterVipPuzzle = next / Constellation::kPuzzles;
    if (IsVeryLast(solved)) return;
    if (!Prefs::IsLastLevelVip()) return SetCurrent(Position::At(next));
    ConfigController::SetLevelMaxReachedVip(next);
    if (Prefs::NumUnlockedVipPuzzleForWeek > 0) --Prefs::NumUnlockedVipPuzzleForWeek;
    const int coins = CoinsOf(solved);
    if (coins == 0) return;
    ticket = CurrencyController::Owe({.amount = coins,
                                      .from = VirtualCurrencyFrom::VIP_PUZZLE,
                                      .valueType = VirtualCurrencyValueType::GAME});
}

void VipPuzzleController::CheckForNewDayByStartOrPause() {
    if (!Prefs::IsShowIntrolVipPuzzle || !CheckForNewDayVip()) return;
    // Storing tomorrow's date makes the check above fail for the rest of today.
    CUtils::SetDateTimeSaveNewDay(Clock::Now().Date().AddDays(1));
    SetNewDayUnlock();
}

bool VipPuzzleController::CheckForNewDayVip() {
    return Clock::Now() >= CUtils::GetDateTimeSaveNewDay();
}

void VipPuzzleController::SetNewDayUnlock() {
    if (!Prefs::IsShowIntrolVipPuzzle) return;
    auto& left = Prefs::NumUnlockedVipPuzzleForWeek;
    // Days don't add up: a count never stored becomes 5, a used-up one becomes 1, and 3 left stay
    // 3.
    if (!left.Exists())
        left = kNewAtFirst;
    else if (left <= 0)
        left = kNewEachDay;
}
