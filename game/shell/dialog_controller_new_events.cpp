// The piggy bank, the mini-game's window, events and the VIP offer.
#include "engine/core/clock.h"
#include "game/events/collect_event_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/monetization/piggy_bank.h"
#include "game/monetization/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "game/trivia/word_spelling_home_dialog.h"

namespace {

constexpr int kMiniGameBreak = 30;   // Levels between two.
// Compared with the level after the highest reached, so the offer first passes with 80 levels
// reached: 80 + 1 > 80.
constexpr int kVipLevel = 80;

}   // namespace

void DialogControllerNew::StartMinigameEvent() {
    CUtils::IsMiniGameRunning = true;
    CUtils::TimeWhenMiniGameFinished.Begin();
}

// The level noted here is where the break begins that CheckIfCanStartMiniGame counts.
void DialogControllerNew::EndMinigameEvent() {
    CUtils::IsMiniGameRunning = false;
    CUtils::LevelWhenMinigameDone = ConfigController::GetLevelCurrent();
}

bool DialogControllerNew::CheckIfCanStartMiniGame() const {
    int level = ConfigController::GetLevelCurrent();
    int last = CUtils::LevelWhenMinigameDone;
    // -1 stands for no earlier event, so no break is due. After an event that ended at level 50,
    // the next may start from level 80 on.
    bool rested = last == -1 || level - last >= kMiniGameBreak;
    return level >= Const::LEVEL_OPEN_MINIGAME && rested && !CUtils::IsMiniGameRunning;
}

// Asking also ends the event: the first call after the time has run out calls EndMinigameEvent, so
// the break counts from the level at that call.
bool DialogControllerNew::HasEventMiniGame() {
    if (!CUtils::IsMiniGameRunning) return false;
    if (GetRemainTimeOfMinigameEvent() > 0) return true;
    EndMinigameEvent();
    return false;
}

double DialogControllerNew::GetRemainTimeOfMinigameEvent() const {
    if (!CUtils::IsMiniGameRunning) return 0;
    return CUtils::TimeWhenMiniGameFinished.SecondsLeft();
}

void DialogControllerNew::ShowDialogWordSpelling(WordSpellingDialogStatus status,
                                                 bool isFirstLaunch) {
    // A reference, so the second test sees an instance set while the dialog was being opened. A
    // dialog already there is only initialised again.
    auto& dialog = WordSpellingHomeDialog::instance;
    if (!dialog) {
        DialogController::instance->ShowDialog(DialogType::MiniGameWordSpellingHomeDialog,
                                               DialogShow::STACK);
    }
    if (dialog) dialog->Init(status, isFirstLaunch);
}

int DialogControllerNew::GetNumEventOn() const {
    // Each bool adds 1. Counting has a side effect: on weekdays IsEventEquaChapterReward clears
    // its shown flag.
    return Prefs::IsShowGuideMinigame + PiggyBank::IsPiggyBankOpen() + IsEventEquaChapterReward() +
           (CollectEventManager::Running() != nullptr) +
           ButterfliesGardenController::IsShowEventButterGarden();
}

bool DialogControllerNew::IsEventEquaChapterReward() {
    if (ConfigController::GetLevelMaxReached() + 1 < Const::LEVEL_OPEN_QUAD_CHAPTER_REWARD)
        return false;
    int day = Clock::Now().DayOfWeek();
    bool weekend = day == 0 || day == 6;
    // Weekdays clear the flag, so that the next weekend starts with it unset; below the unlocking
    // level it stays untouched.
    if (!weekend) CUtils::SetIsShowedQuadChapterReward(false);
    return weekend;
}

bool DialogControllerNew::HasShowVipDialog() const {
    int level = ConfigController::GetLevelMaxReached() + 1;
    return level > kVipLevel && level >= Prefs::NextLevelShowVipDialog && !StoreFlow::IsVipActive();
}

// It promises the day's coins, so it waits for a day on which they are still to be had.
bool DialogControllerNew::HasShowVipReSub() const {
    // Counts 0, 1 and 2 pass; from 3 on the offer stays away.
    return CUtils::GetCountShowVipReSub() <= 2 && !CUtils::GetResubShowToday() &&
           StoreFlow::HasVipExpired() && !StoreFlow::TookVipReward();
}
