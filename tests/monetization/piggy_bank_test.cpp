/*
 * Checks at which level the piggy bank opens, and which cycle and how many coins it then has.
 */
#include "game/monetization/sales/piggy_bank.h"

#include <gtest/gtest.h>

#include "game/state/config_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "tests/test_stage.h"

TEST(PiggyBank, FillsAsThePlayerGoesOn) {
    struct Case {
        int level;   // Its index.
        bool introShown;
        bool open;
        int cycle;
        int coins;
    };
    // Index 39 is too early: the bank stays closed, its cycle is -1 and the five coins are left
    // alone. At 40 it opens with cycle 0, and the coins go only if the intro has been shown. Later
    // levels start in cycle 1 with far more coins.
    for (const Case& c : {Case{39, true, false, -1, 5},
                          {40, false, true, 0, 5},
                          {40, true, true, 0, 0},
                          {55, false, true, 1, 2700},
                          {100, false, true, 1, 3000}}) {
        SCOPED_TRACE(c.level);
        TestStage stage;
        ConfigController::SetLevelMaxReached(c.level);
        Prefs::NumberCointPiggyBankEvent = 5;
        CUtils::SetFirstIntroPiggyBank(c.introShown);
        PiggyBank::CheckOpenFirstPiggyBank();
        PiggyBank::CheckOpenFirstPiggyBank();   // The next scene keeps the cycle.
        EXPECT_EQ(CUtils::GetOpenEventPiggyBank(), c.open);
        EXPECT_EQ(CUtils::GetNumOpenPiggyBank(), c.cycle);
        EXPECT_EQ(Prefs::NumberCointPiggyBankEvent.Get(), c.coins);
    }
}
