/*
 * Once a second this lets the piggy bank's time run out and hides the icon when the bank is no
 * longer open. Starting with an open bank, it refreshes the coins and shows their number.
 */
#include "game/monetization/check_icon_piggy_bank.h"

#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/prefs_boosters.h"

SCENE_CLASS(CheckIconPiggyBank, Behaviour)

void CheckIconPiggyBank::OnEnable() {
    CallEvery("RunTime", 1, 1, [this] {
        DialogControllerNew::instance->EndPiggyBankInTime();
        if (!DialogControllerNew::IsPiggyBankOpen()) Owner().Hide();
    });
}

void CheckIconPiggyBank::OnStart() {
    if (!DialogControllerNew::IsPiggyBankOpen()) return;
    DialogControllerNew::UpdateCoinPiggyBank();
    static_cast<Plate&>(Owner()).SetText(Join(Prefs::NumberCointPiggyBankEvent));
}

void CheckIconPiggyBank::OnDisable() {
    CancelCalls("RunTime");
}
