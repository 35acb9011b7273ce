/*
 * Checks the lucky spin in three layers: LuckySpin, which draws a sector and books its prize, the
 * dialog, which pays when the wheel has stopped, and the wheel's own turning. A prize is owed
 * under a ticket until it is settled, so it can't be lost with the dialog. Prefs hold the spins
 * left and which sectors have won today, and a new day resets them.
 */
#include "game/monetization/spin/lucky_spin.h"

#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/monetization/spin/lucky_spin_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_progress.h"
#include "tests/test_stage.h"

namespace {

// Makes the next spin win the first sector.
void BeLucky() {
    // One spin uses this up, so it is needed again before each spin that has to win.
    Prefs::NumSpinSpecial = 1;
}

// Looks up a prize that isn't settled yet; afterwards there would be nothing to read.
int Owed(const LuckySpin::Win& win) {
    return CurrencyController::Owed(win.ticket)->amount;
}

}   // namespace

TEST(LuckySpin, PaysMoreOnceASectorHasWonThatDay) {
    TestStage stage;
    // Three entries instead of eight. Were they believed, the first sector would pay 250 at once.
    Prefs::DataWheelSpin = "1-1-1";   // Damaged: none has won.
    BeLucky();
    const auto first = LuckySpin::Spin(false);
    EXPECT_EQ(Owed(*first), 200);
    EXPECT_TRUE(first->improves);
    EXPECT_EQ(Prefs::DataWheelSpin.Get(), "1-0-0-0-0-0-0-0");
    BeLucky();
    const auto second = LuckySpin::Spin(false);
    EXPECT_EQ(Owed(*second), 250);
    EXPECT_FALSE(second->improves);
}

TEST(LuckySpin, NeedsASpinAndDrawsAllSectors) {
    TestStage stage;
    constexpr int kSpins = 4000;
    Prefs::NumLuckySpin = kSpins;
    std::vector<int> wins(LuckySpin::Sectors().size());
    for (int i = 0; i < kSpins; ++i) {
        const auto win = LuckySpin::Spin(false);
        ++wins[win->sector];
        EXPECT_FALSE(win->improves && (win->sector == 1 || win->sector == 3));
        // Settled each time, so that thousands of open prizes don't pile up.
        CurrencyController::Settle(win->ticket);
    }
    // With eight equal sectors 500 wins each are expected; 80 is almost four standard deviations.
    for (int count : wins)
        EXPECT_NEAR(count, kSpins / 8, 80);
    EXPECT_FALSE(LuckySpin::Spin(false));
}

TEST(LuckySpin, OneOfThreeSpinsIsSureToWinTheMost) {
    // Without the promise, three spins would hit the sector with a chance of only about 33
    // percent, so passing with 19 seeds is no luck.
    for (int seed = 1; seed < 20; ++seed) {
        TestStage stage;
        Random::Seed(seed);
        Prefs::SetCurrentPosition(Position::At(Const::LEVEL_UNLOCK_SPIN - 1));
        LuckySpin::PromisePrize();
        int best = 0;
        for (int i = 0; i < 3; ++i)
            best += LuckySpin::Spin(false)->sector == 0;
        EXPECT_GE(best, 1);
        LuckySpin::PromisePrize();   // Once is enough.
        EXPECT_EQ(Prefs::NumSpinSpecial.Get(), -1);
    }
}

TEST(LuckySpinDialog, PaysWhenTheWheelHasStoppedHoweverItEnds) {
    enum End { Shown, Hidden, Gone };
    for (End end : {Shown, Hidden, Gone}) {
        SCOPED_TRACE(end);
        TestStage stage;
        auto& dialog = stage.Open<LuckySpinDialog>("lucky_spin_dialog");
        stage.Step(0.1f);
        BeLucky();
        dialog.spinButton->Press();
        // The second press, while the wheel turns, must not take another spin.
        dialog.spinButton->Press();
        EXPECT_EQ(Prefs::NumLuckySpin.Get(), 2);
        stage.Step(4);
        // After 4 seconds the wheel still turns and the prize of 200 isn't in the balance yet.
        EXPECT_EQ(CurrencyController::GetBalance(), 200);
        EXPECT_FALSE(dialog.closeButton->Enabled());
        if (end == Hidden) dialog.Hide();
        if (end == Gone) dialog.Destroy();
        // Hiding or destroying the dialog must pay at once, while an open one waits for the wheel.
        stage.Step(end == Shown ? 8 : 0.1f);
        EXPECT_EQ(CurrencyController::GetBalance(), 400);
        // A destroyed dialog must not be read, so its button is asked for only in the other two
        // cases.
        EXPECT_TRUE(end == Gone || dialog.closeButton->Enabled());
        stage.Step(8);
        EXPECT_EQ(CurrencyController::GetBalance(), 400);
    }
}

TEST(LuckySpinDialog, CountsMembersSpinsToMidnight) {
    TestStage stage(DateTime::Of(2026, 12, 22, 23, 59, 57));
    Prefs::NumLuckySpin = 0;
    Prefs::NumSpinVip = 2;
    stage.Open<LuckySpinDialog>("lucky_spin_dialog");
    stage.Step(5);
    EXPECT_EQ(Prefs::NumSpinVip.Get(), 0);
    EXPECT_TRUE(Prefs::IsResetSpinVip);   // The new day doesn't do it again.
}

// A new day begins with plain prizes, also under the player's eyes.
TEST(LuckySpinDialog, ShowsWhatItPaysAfterMidnight) {
    const NoPrompts quiet;
    TestStage stage(DateTime::Of(2026, 12, 22, 23, 59, 55));
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Frames(2);
    Prefs::NumLuckySpin = 3;
    Prefs::DataWheelSpin = "1-1-1-1-1-1-1-1";
    DialogController::instance->ShowDialog(DialogType::LuckySpin, DialogShow::STACK);
    const auto best = [] {
        int most = 0;
        auto& wheel = *DialogController::instance->Current<LuckySpinDialog>()->wheel;
        // Looked up afresh on each call, as the labels may change with the day. A text that
        // doesn't begin with a number counts as 0.
        for (const Label* label : wheel.GetInChildren<Label>())
            most = std::max(most, std::atoi(label->ShownText().c_str()));
        return most;
    };
    // Still three seconds before midnight; the next step goes past it.
    stage.Step(2);
    EXPECT_EQ(best(), 250);
    stage.Step(5);
    EXPECT_EQ(best(), 200);
}

// Also from where the last spin has left it, it turns for long and comes to rest on its prize.
TEST(PrizeWheel, BringsTheSectorUnderThePointer) {
    TestStage stage;
    auto& dialog = stage.Open<LuckySpinDialog>("lucky_spin_dialog");
    stage.Frames(2);
    PrizeWheel& wheel = *dialog.wheel;
    for (int sector : {7, 0, 1}) {
        SCOPED_TRACE(sector);
        bool stopped = false;
        const float before = std::fmod(wheel.turning[0]->rotation, 360.0f);
        wheel.Spin(sector, 6, 5, [&] { stopped = true; });
        stage.Step(4.9f);
        EXPECT_FALSE(stopped);
        stage.Step(0.2f);
        EXPECT_TRUE(stopped);
        // The resting angle doesn't add up over the spins: six turns, 45 degrees a sector and half
        // a sector to its middle. Sector 7 ends at 2160 + 22.5 + 315 = 2497.5, which is 337.5
        // within a turn. From there sector 0 at 2182.5 is still 1845 degrees away, more than five
        // turns.
        EXPECT_NEAR(wheel.turning[0]->rotation, 6 * 360 + 22.5f + 45 * sector, 0.01f);
        EXPECT_GT(wheel.turning[0]->rotation - before, 5 * 360);
        EXPECT_NEAR(wheel.PrizePosition(sector).x, wheel.WorldPosition().x, 0.1f);
        EXPECT_GT(wheel.PrizePosition(sector).y, wheel.WorldPosition().y);
    }
}
