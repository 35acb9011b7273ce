/*
 * Checks the bank once a second while the button is enabled and hides the button when the bank is
 * closed. On start it works out the coins anew and writes them on the button.
 */
#include "game/monetization/sales/check_icon_piggy_bank.h"

#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/state/prefs_boosters.h"

SCENE_CLASS(CheckIconPiggyBank, Behaviour)

void CheckIconPiggyBank::OnEnable() {
    CallEvery("RunTime", 1, 1, [this] {
        // Ends an expired bank first, so that the test below already sees it closed.
        PiggyBank::EndPiggyBankInTime();
        if (!PiggyBank::IsPiggyBankOpen()) Owner().Hide();
    });
}

void CheckIconPiggyBank::OnStart() {
    Listen(PiggyBank::onEnded, [this] { Owner().Hide(); });
    if (!PiggyBank::IsPiggyBankOpen()) return;
    PiggyBank::UpdateCoinPiggyBank();
    // The cast is unchecked: the owner has to be a Plate.
    static_cast<Plate&>(Owner()).SetText(Join(Prefs::NumberCointPiggyBankEvent));
}

void CheckIconPiggyBank::OnDisable() {
    CancelCalls("RunTime");
}
