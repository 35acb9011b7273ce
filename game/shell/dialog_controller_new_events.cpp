// The piggy bank, the mini-game's window, events and the VIP offer.
#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "game/events/collect_event_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/monetization/sales.h"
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

constexpr Log kPiggyLog{"PIGGY BANK"};

constexpr int kPiggyLevel = Const::PIGGY_BANK_LEVEL_START_EVENT - 1;   // From 0.
constexpr int kPiggyFirstCoins = 2400;
constexpr int kMiniGameBreak = 30;   // Levels between two.
constexpr int kVipLevel = 80;

// The bank's next cycle. Its number starts anew after `last`.
void OpenPiggyBank(int last) {
    if (CUtils::GetNumOpenPiggyBank() > last) CUtils::SetNumOpenPiggyBank(-1);
    CUtils::SetIsBuyedPiggyBankEvent(false);
    CUtils::SetNumOpenPiggyBank(CUtils::GetNumOpenPiggyBank() + 1);
    CUtils::SetOpenEventPiggyBank(true);
    CUtils::SetFirstFullPiggyBank(false);
    kPiggyLog.Info("start open id = ", CUtils::GetNumOpenPiggyBank());
}

}   // namespace

void DialogControllerNew::CheckOpenFirstPiggyBank() {
    int level = ConfigController::GetLevelMaxReached();
    bool open = CUtils::GetOpenEventPiggyBank();
    if (level < kPiggyLevel) {
        CUtils::SetOpenEventPiggyBank(false);
        CUtils::SetNumOpenPiggyBank(-1);
    } else if (open || Prefs::IsDonePiggy) {
        // Progress from the cloud brings coins with it.
        if (open && !Prefs::IsDonePiggy &&
            std::exchange(ConfigController::instance.isUserSyncData, false)) {
            HandleUserUpdatePiggyBank();
        }
    } else if (level == kPiggyLevel) {
        OpenPiggyBank(-1);
        if (CUtils::GetFirstIntroPiggyBank()) {
            Prefs::NumberCointPiggyBankEvent = GetPiggyBankData().goldStart;
        }
    } else {
        HandleUserUpdatePiggyBank();
    }
}

void DialogControllerNew::HandleUserUpdatePiggyBank() {
    OpenPiggyBank(0);
    UpdateCoinPiggyBank();
    CUtils::SetFirstIntroPiggyBank(true);
}

void DialogControllerNew::UpdateCoinPiggyBank() {
    auto [start, full, step] = GetPiggyBankData();
    kPiggyLog.Info("Piggy bank full in level: ",
                   (full - kPiggyFirstCoins) / step + kPiggyLevel + 1);
    int coins = step * (ConfigController::GetLevelMaxReached() - kPiggyLevel) + kPiggyFirstCoins;
    Prefs::NumberCointPiggyBankEvent = std::clamp(coins, kPiggyFirstCoins, full);
}

Const::PiggyBankData DialogControllerNew::GetPiggyBankData() {
    auto cycle = static_cast<size_t>(CUtils::GetNumOpenPiggyBank());
    return Const::piggyBankData[cycle < std::size(Const::piggyBankData) ? cycle : 0];
}

void DialogControllerNew::EndEventPiggyBank() {
    CUtils::SetOpenEventPiggyBank(false);
    CUtils::SetFirstFullPiggyBank(false);
    for (std::string_view button : {"piggyBankButton", "piggyButton"}) {   // Home, win panel.
        Component* shown = Scenes::Root() ? Scenes::Root()->Find(button) : nullptr;
        if (shown) shown->Hide();
    }
    Prefs::IsDonePiggy = true;
    if (CUtils::GetNumOpenPiggyBank() > 2) CUtils::SetNumOpenPiggyBank(0);
}

void DialogControllerNew::EndPiggyBankInTime() {
    const bool hasEnd = CUtils::GetTimeEndPiggyBank() != DateTime{};
    if (IsPiggyBankOpen() && hasEnd && !Sales::CheckTimeShowSale(DialogType::piggyBankDialog))
        EndEventPiggyBank();
}

bool DialogControllerNew::IsPiggyBankOpen() {
    return Prefs::IsLastLevel() && !Prefs::IsDonePiggy && CUtils::GetOpenEventPiggyBank();
}

// Later if it had no price then.
bool DialogControllerNew::CheckShowDialogPiggyBank() const {
    const int level = ConfigController::GetLevelMaxReached();
    return !Prefs::IsDonePiggy &&
           (level == kPiggyLevel || (level > kPiggyLevel && IsPiggyBankOpen()));
}

void DialogControllerNew::StartMinigameEvent() {
    CUtils::IsMiniGameRunning = true;
    CUtils::TimeWhenMiniGameFinished.Begin();
}

void DialogControllerNew::EndMinigameEvent() {
    CUtils::IsMiniGameRunning = false;
    CUtils::LevelWhenMinigameDone = ConfigController::GetLevelCurrent();
}

bool DialogControllerNew::CheckIfCanStartMiniGame() const {
    int level = ConfigController::GetLevelCurrent();
    int last = CUtils::LevelWhenMinigameDone;
    bool rested = last == -1 || level - last >= kMiniGameBreak;
    return level >= Const::LEVEL_OPEN_MINIGAME && rested && !CUtils::IsMiniGameRunning;
}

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
    auto& dialog = WordSpellingHomeDialog::instance;
    if (!dialog) {
        DialogController::instance->ShowDialog(DialogType::MiniGameWordSpellingHomeDialog,
                                               DialogShow::STACK);
    }
    if (dialog) dialog->Init(status, isFirstLaunch);
}

int DialogControllerNew::GetNumEventOn() const {
    return Prefs::IsShowGuideMinigame + IsPiggyBankOpen() + IsEventEquaChapterReward() +
           (CollectEventManager::Running() != nullptr) +
           ButterfliesGardenController::IsShowEventButterGarden();
}

bool DialogControllerNew::IsEventEquaChapterReward() {
    if (ConfigController::GetLevelMaxReached() + 1 < Const::LEVEL_OPEN_QUAD_CHAPTER_REWARD)
        return false;
    int day = Clock::Now().DayOfWeek();
    bool weekend = day == 0 || day == 6;
    if (!weekend) CUtils::SetIsShowedQuadChapterReward(false);
    return weekend;
}

bool DialogControllerNew::HasShowVipDialog() const {
    int level = ConfigController::GetLevelMaxReached() + 1;
    return level > kVipLevel && level >= Prefs::NextLevelShowVipDialog && !StoreFlow::IsVipActive();
}

// It promises the day's coins, so it waits for a day on which they are still to be had.
bool DialogControllerNew::HasShowVipReSub() const {
    return CUtils::GetCountShowVipReSub() <= 2 && !CUtils::GetResubShowToday() &&
           StoreFlow::HasVipExpired() && !StoreFlow::TookVipReward();
}
