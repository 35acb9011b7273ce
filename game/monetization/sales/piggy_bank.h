#pragma once

#include "engine/core/signal.h"
#include "game/state/const_tables.h"

// The piggy bank without its screens. A cycle opens at level 41 and fills as the player goes on;
// who buys it, or lets its time pass, has seen the last of it.
class PiggyBank {
public:
    static constexpr int kFirstCoins = 2400;   // Are in it as a cycle opens.

    static void CheckOpenFirstPiggyBank();   // As a scene begins.
    static void HandleUserUpdatePiggyBank();
    static void UpdateCoinPiggyBank();
    static Const::PiggyBankData GetPiggyBankData();

    static void EndEventPiggyBank();
    // Once its stored end has passed. It has none until it is full.
    static void EndPiggyBankInTime();
    static inline Signal<> onEnded;

    static bool IsPiggyBankOpen();
    static bool CheckShowDialogPiggyBank();   // Its introduction is due.
};
