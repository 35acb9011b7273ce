/*
 * Opens, fills and ends the piggy bank, whose state lives in the preferences.
 * CheckOpenFirstPiggyBank compares the level reached with kLevel: below it the bank is reset, at
 * it the first cycle opens, and beyond it HandleUserUpdatePiggyBank catches up. The coins are
 * computed from the level, not added up. EndEventPiggyBank closes the bank and tells listeners
 * through onEnded.
 */
#include "game/monetization/sales/piggy_bank.h"

#include "game/monetization/sales/sales.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_progress.h"

namespace {

constexpr Log kLog{"PIGGY BANK"};
constexpr int kLevel = Const::PIGGY_BANK_LEVEL_START_EVENT - 1;   // From 0.

// The bank's next cycle. Its number starts anew after `last`.
void OpenPiggyBank(int last) {
    // With a `last` of 0 the numbers alternate: -1 becomes 0, 0 becomes 1, and 1 goes back to -1
    // and so to 0. With -1 it is always 0.
    if (CUtils::GetNumOpenPiggyBank() > last) CUtils::SetNumOpenPiggyBank(-1);
    CUtils::SetIsBuyedPiggyBankEvent(false);
    CUtils::SetNumOpenPiggyBank(CUtils::GetNumOpenPiggyBank() + 1);
    CUtils::SetOpenEventPiggyBank(true);
    CUtils::SetFirstFullPiggyBank(false);
    kLog.Info("start open id = ", CUtils::GetNumOpenPiggyBank());
}

}   // namespace

void PiggyBank::CheckOpenFirstPiggyBank() {
    int level = ConfigController::GetLevelMaxReached();
    bool open = CUtils::GetOpenEventPiggyBank();
    if (level < kLevel) {
        CUtils::SetOpenEventPiggyBank(false);
        CUtils::SetNumOpenPiggyBank(-1);
    } else if (open || Prefs::IsDonePiggy) {
        // Progress from the cloud brings coins with it.
        if (open && !Prefs::IsDonePiggy &&
            std::exchange(ConfigController::instance.isUserSyncData, false)) {
            HandleUserUpdatePiggyBank();
        }
    } else if (level == kLevel) {
        OpenPiggyBank(-1);
        if (CUtils::GetFirstIntroPiggyBank()) {
            Prefs::NumberCointPiggyBankEvent = GetPiggyBankData().goldStart;
        }
    } else {
        HandleUserUpdatePiggyBank();
    }
}

void PiggyBank::HandleUserUpdatePiggyBank() {
    // Must come before the coins are computed, because the cycle's number selects the data for
    // them.
    OpenPiggyBank(0);
    UpdateCoinPiggyBank();
    CUtils::SetFirstIntroPiggyBank(true);
}

void PiggyBank::UpdateCoinPiggyBank() {
    auto [start, full, step] = GetPiggyBankData();
    kLog.Info("Piggy bank full in level: ", (full - kFirstCoins) / step + kLevel + 1);
    // With a step of 10, three levels past kLevel give kFirstCoins + 30. The clamp holds it at
    // `full` from then on, and at kFirstCoins for lower levels.
    int coins = step * (ConfigController::GetLevelMaxReached() - kLevel) + kFirstCoins;
    Prefs::NumberCointPiggyBankEvent = std::clamp(coins, kFirstCoins, full);
}

Const::PiggyBankData PiggyBank::GetPiggyBankData() {
    // The number is -1 before the first cycle; as a size_t that is huge, so it falls back to the
    // first row like any number past the end.
    auto cycle = static_cast<size_t>(CUtils::GetNumOpenPiggyBank());
    return Const::piggyBankData[cycle < std::size(Const::piggyBankData) ? cycle : 0];
}

void PiggyBank::EndEventPiggyBank() {
    CUtils::SetOpenEventPiggyBank(false);
    CUtils::SetFirstFullPiggyBank(false);
    Prefs::IsDonePiggy = true;
    if (CUtils::GetNumOpenPiggyBank() > 2) CUtils::SetNumOpenPiggyBank(0);
    // Comes last, so that listeners already find the bank closed.
    onEnded();
}

void PiggyBank::EndPiggyBankInTime() {
    // Without a stored end the bank doesn't run out.
    const bool hasEnd = CUtils::GetTimeEndPiggyBank() != DateTime{};
    if (IsPiggyBankOpen() && hasEnd && !Sales::CheckTimeShowSale(DialogType::piggyBankDialog))
        EndEventPiggyBank();
}

bool PiggyBank::IsPiggyBankOpen() {
    return Prefs::IsLastLevel() && !Prefs::IsDonePiggy && CUtils::GetOpenEventPiggyBank();
}

// Later if it had no price then.
bool PiggyBank::CheckShowDialogPiggyBank() {
    const int level = ConfigController::GetLevelMaxReached();
    // At exactly kLevel the bank needn't be open yet; on later levels it must be.
    return !Prefs::IsDonePiggy && (level == kLevel || (level > kLevel && IsPiggyBankOpen()));
}
