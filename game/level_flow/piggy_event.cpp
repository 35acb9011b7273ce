/*
 * Shows the piggy bank's coins on its win panel button and decides when a full bank is offered for
 * sale. The two static functions need no button: `IsOfferDue` only reads saved state, and
 * `NoteOffer` must follow once the offer is really made, because it moves on the limits that the
 * next check reads.
 */
#include "game/level_flow/piggy_event.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(PiggyEvent, Behaviour)

namespace {

constexpr Log kLog{"PIGGY BANK"};
constexpr int kMostOffers = 4;   // A day.
constexpr float kWait = 1.3f;    // Seconds; the panel counts first.
constexpr float kCounting = 0.5f;

// Tests for equality, so it relies on the saved count never going past `goldFull`.
bool IsFull() {
    return Prefs::NumberCointPiggyBankEvent == PiggyBank::GetPiggyBankData().goldFull;
}

}   // namespace

void PiggyEvent::OnStart() {
    auto& button = static_cast<FeatureButton&>(Owner());
    button.SetActive(PiggyBank::IsPiggyBankOpen());
    Listen(PiggyBank::onEnded, [&button] { button.Hide(); });
    Listen(button.click, [] {
        ConfigController::instance.isShowIntroPiggyBank = false;
        DialogController::instance->ShowDialog(DialogType::piggyBankDialog,
                                               DialogShow::REPLACE_CURRENT);
    });

    const int coins = Prefs::NumberCointPiggyBankEvent;
    // A bank that was full and already offered gained nothing in this level, so its number stands
    // still. Otherwise the level's share is taken off first: with 100 coins and a share of 20 it
    // counts from 80 to 100.
    const bool wasFull = IsFull() && CUtils::GetFirstFullPiggyBank();
    const int before = wasFull ? coins : coins - PiggyBank::GetPiggyBankData().goldAddd;
    button.SetText(Join(before));
    if (wasFull) return;
    ValueTo(*this, static_cast<float>(before), static_cast<float>(coins), kCounting,
            [&button](float value) { button.SetText(Join(std::lround(value))); })
        .After(kWait);
}

bool PiggyEvent::IsOfferDue() {
    if (!PiggyBank::IsPiggyBankOpen() || !IsFull()) return false;
    // The first offer of a full bank skips the limits below, which only `NoteOffer` gives their
    // values.
    if (!CUtils::GetFirstFullPiggyBank()) return true;
    return CUtils::GetTimeEndPiggyBank() > Clock::Now() &&
           CUtils::GetCountShowMaxOut() < kMostOffers &&
           ConfigController::GetLevelMaxReached() >= CUtils::GetLevelShowPiggyBankFull();
}

void PiggyEvent::NoteOffer() {
    const int newest = ConfigController::GetLevelMaxReached();
    // The end time is set with the first offer alone, so later ones don't prolong the sale.
    if (!CUtils::GetFirstFullPiggyBank()) {
        CUtils::SetFirstFullPiggyBank(true);
        CUtils::SetTimeEndPiggyBank(Clock::Now().AddDays(Const::PIGGY_BANK_TIME_END));
    }
    CUtils::SetLevelShowPiggyBankFull(newest + Const::STEP_LEVEL_SHOW_PIGGYBANK_FULL);
    CUtils::SetLevelShowMaxOut(newest + 1);
    // The first offer counts towards `kMostOffers` too.
    CUtils::SetCountShowMaxOut(CUtils::GetCountShowMaxOut() + 1);
    kLog.Info("full; next offer from level ", newest + Const::STEP_LEVEL_SHOW_PIGGYBANK_FULL);
}
