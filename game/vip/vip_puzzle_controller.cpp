#include "game/vip/vip_puzzle_controller.h"

#include "engine/core/clock.h"
#include "game/events/achievement_controller.h"
#include "game/state/config_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"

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
void VipPuzzleController::Advance() {
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::PassLevelVip);
    const Position solved = Current();
    if (IsVeryLast(solved)) return;
    const int next = solved.Index() + 1;
    if (!Prefs::IsLastLevelVip()) return SetCurrent(Position::At(next));
    ConfigController::SetLevelMaxReachedVip(next);
    if (Prefs::NumUnlockedVipPuzzleForWeek > 0) --Prefs::NumUnlockedVipPuzzleForWeek;
}

void VipPuzzleController::CheckForNewDayByStartOrPause() {
    if (!Prefs::IsShowIntrolVipPuzzle) return;
    if (!CUtils::GetDateTimeSaveNewDay().empty() && !CheckForNewDayVip()) return;
    CUtils::SetDateTimeSaveNewDay(CUtils::ConvertDateTimeToString(Clock::Now().Date().AddDays(1)));
    SetNewDayUnlock();
}

bool VipPuzzleController::CheckForNewDayVip() {
    const auto day = CUtils::ConvertStringToDateTime(CUtils::GetDateTimeSaveNewDay());
    return day && Clock::Now() >= *day;
}

void VipPuzzleController::SetNewDayUnlock() {
    if (!Prefs::IsShowIntrolVipPuzzle) return;
    auto& left = Prefs::NumUnlockedVipPuzzleForWeek;
    if (!left.Exists())
        left = kNewAtFirst;
    else if (left <= 0)
        left = kNewEachDay;
}
