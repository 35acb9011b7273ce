/*
 * Uses the boosters on real boards and checks three things together: which letters show, what was
 * paid, and whether the wheel and the dialogs are open or closed. A stage starts a level, a tap
 * goes through the same touch check as a finger, and the result is read from the board's model,
 * the stored counts and the coin balance. What has been paid and shown must be right in the frame
 * of the tap, while the wheel opens again some seconds later. One test ends the game in between
 * and starts it again from the same device.
 */
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "game/level_flow/boosters/acorn_master_controller.h"
#include "game/level_flow/boosters/booster.h"
#include "game/level_flow/boosters/booster_bar.h"
#include "game/play/cell.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/drawer_base.h"
#include "game/shell/dialog_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/trivia_main_controller.h"
#include "tests/level_flow/play_stage.h"
#include "tests/test_game.h"
#include "tests/ui/finger.h"

namespace {

// Tests that start without BoosterStage store one less than this as the highest level reached, so
// that this one is the level to play.
constexpr int kAllOpen = 64;

// The newest level, with its boosters.
struct BoosterStage : PlayStage {
    explicit BoosterStage(int level = kAllOpen) : PlayStage(level) { Step(1); }
    BoosterBar& Bar() { return *MainController::instance->boosters; }
    BoardBase& Board() { return *BoardBase::current; }
    // Counts in the model, not in what is drawn, so it drops in the frame in which a booster is
    // used. It is unsigned: subtract the later count from the earlier one.
    size_t Hidden() { return Board().Model().HiddenCells().size(); }

    // As a finger would; false when something lies over it.
    bool Tap(std::string_view path) {
        // A path that leads nowhere or to something other than a button also ends in false,
        // because the cast then gives null. A false result alone doesn't tell a covered button
        // from an absent one.
        auto* button = dynamic_cast<Button*>(TheWorld().Root().Find(path));
        if (!button || !Input::IsOpenToTouch(*button)) return false;
        button->Press();
        return true;
    }
};

// Compares what is stored for the level with the model as it is now. Words instead of a bool make
// a failed check readable.
std::string Stored(const BoardModel& model) {
    return CUtils::GetDataProcessLevel() == model.Progress() ? "saved" : "lost";
}

}   // namespace

TEST(Boosters, PayWhatLapsesFirstThenStockThenCoins) {
    BoosterStage stage;
    AcornMasterController::AddTimeAcornItem(ItemName::PICK_UP, 5);
    // Written after the time was added, so it is exactly 1 whatever that call did to the count.
    Prefs::AcornNumPickUpEarn = 1;
    Prefs::numPickUp = 1;
    CurrencyController::SetBalance(399);
    struct Left {
        int earned, owned, coins;
    };
    // What is left after each of three uses: the first takes the earned one, the second the owned
    // one, the third 200 of the 399 coins.
    for (const Left& left : {Left{0, 1, 399}, Left{0, 0, 399}, Left{0, 0, 199}}) {
        SCOPED_TRACE(left.coins);
        const size_t hidden = stage.Hidden();
        ASSERT_TRUE(stage.Tap("buttonPickUp"));
        stage.Step(0.5f);
        EXPECT_EQ(stage.Hidden(), hidden);   // It can still be closed.
        ASSERT_TRUE(stage.Tap("marks/target_mark"));
        // In this frame, so that a kill loses neither the letter nor what was paid for it.
        EXPECT_EQ(stage.Hidden(), hidden - 1);
        EXPECT_EQ(Stored(stage.Board().Model()), "saved");
        EXPECT_EQ(Prefs::AcornNumPickUpEarn, left.earned);
        EXPECT_EQ(Prefs::numPickUp, left.owned);
        EXPECT_EQ(CurrencyController::GetBalance(), left.coins);
        EXPECT_FALSE(DrawerBase::current->IsOpen());
        // The wheel is shut while the letter is on its way, and two seconds are enough for it to
        // open again. The next round needs that.
        stage.Step(2);
        EXPECT_TRUE(DrawerBase::current->IsOpen());
    }
    // The button still opens with too few coins. It is the mark on the board that must not be open
    // to touch.
    ASSERT_TRUE(stage.Tap("buttonPickUp"));   // 199 coins buy none.
    stage.Step(0.5f);
    EXPECT_FALSE(stage.Tap("marks/target_mark"));
}

// People double-click. Whoever buys on purpose isn't held up.
TEST(Boosters, SellNothingToADoubleTapOnTheLastOne) {
    struct Case {
        int owned, coins, taps;
        float seconds;   // From one tap to the next.
        size_t letters;
        int left;   // Coins.
    };
    // A hint costs 100 coins. With one owned, a third tap 0.4 seconds after the first still buys
    // nothing, but a second one after 0.6 seconds does: two letters, 100 coins left. With three
    // owned, the fourth quick tap is dropped. Whoever starts with none owned buys at full speed:
    // three taps, 300 coins.
    for (const Case& c : {Case{1, 200, 2, 0.1f, 1, 200}, Case{1, 200, 3, 0.2f, 1, 200},
                          Case{1, 200, 2, 0.6f, 2, 100}, Case{1, 0, 2, 0.2f, 1, 0},
                          Case{3, 200, 4, 0.1f, 3, 200}, Case{0, 300, 3, 0.1f, 3, 0}}) {
        SCOPED_TRACE(Join(c.owned, " owned, ", c.taps, " taps, ", c.seconds, " s"));
        BoosterStage stage;
        Prefs::numHint = c.owned;
        CurrencyController::SetBalance(c.coins);
        const size_t hidden = stage.Hidden();
        for (int i = 0; i < c.taps; ++i) {
            // Set before the tap, so that time which the tap itself takes comes off the wait and
            // the taps keep their distance.
            const double next = Clock::RealTime() + c.seconds;
            TapOn(stage, *stage.Bar().buttonHint);
            stage.Step(static_cast<float>(next - Clock::RealTime()));
        }
        EXPECT_EQ(hidden - stage.Hidden(), c.letters);
        EXPECT_EQ(CurrencyController::GetBalance(), c.left);
        // With one owned and no coins, the second tap must not bring up a dialog either.
        EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    }
}

// The letters are still on their way.
TEST(Boosters, SurviveAKill) {
    struct Case {
        void (BoosterBar::*use)();
        // Written in the first game and read through the same reference in the second, where it
        // shows what the device has kept.
        const Pref<int>& stock;
        int letters;   // At least.
    };
    for (const Case& c : {Case{&BoosterBar::OnHintClick, Prefs::numHint, 1},
                          Case{&BoosterBar::OnRocketClick, Prefs::numPowUp, 3}}) {
        SCOPED_TRACE(c.letters);
        TestDevice device;
        {
            // The inner block destroys this game before a second one is built on the same data.
            TestGame game(device.Data());
            CUtils::SetIDLanguage(0);
            ConfigController::SetLevelMaxReached(kAllOpen - 1);
            ConfigController::CheckSetMaxLevel();
            Prefs::isShowNoXLettersWord = true;
            c.stock = 1;
            Scenes::Load(Const::INDEX_SCENE_MAIN);
            game.Step(2);
            (*MainController::instance->boosters.*c.use)();
            game.Step(0.1f);
            // Comes a tenth of a second after the use, so whatever is stored later than that is
            // lost. Payment and letters must both have been written by then.
            device.Kill();
        }
        TestGame game(device.Data());
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        game.Step(2);
        EXPECT_EQ(c.stock, 0);
        const BoardModel& board = BoardBase::current->Model();
        // At least that many cells are shown. With 20 cells and a rocket, 17 or fewer may be
        // hidden. Adding avoids a subtraction of unsigned counts.
        EXPECT_GE(board.cells.size(), board.HiddenCells().size() + c.letters);
    }
}

TEST(Boosters, ClosingTheTargetCostsNothing) {
    BoosterStage stage;
    CUtils::SetIsShowGuideLevelOne(true);
    CurrencyController::SetBalance(200);
    const size_t hidden = stage.Hidden();
    // Leaves once by the close button and once by the Back key; both must close the choice without
    // cost.
    for (bool byKey : {false, true}) {
        ASSERT_TRUE(stage.Tap("buttonPickUp"));
        stage.Step(0.5f);
        EXPECT_FALSE(stage.Tap("buttonHint"));   // The veil lies over all else.
        if (byKey)
            Input::Push({.kind = InputEvent::Kind::Back});
        else
            ASSERT_TRUE(stage.Tap("closeButton"));
        stage.Step(0.5f);
        EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    }
    EXPECT_EQ(stage.Hidden(), hidden);
    EXPECT_EQ(CurrencyController::GetBalance(), 200);
    EXPECT_TRUE(DrawerBase::current->IsOpen());
    EXPECT_TRUE(stage.Tap("buttonHint"));
}

// A late video shows letters while the player chooses one.
TEST(Boosters, AimAtNothingThatHasBeenShown) {
    BoosterStage stage;
    Prefs::numPickUp = 1;
    ASSERT_TRUE(stage.Tap("buttonPickUp"));
    stage.Step(0.5f);
    const Component& marks = *stage.TheWorld().Root().Find("marks");
    const auto panel = [&] { return marks.Parent()->Active(); };
    // Shows one letter per round behind the open choice. The panel has to stay as long as a letter
    // is hidden, with one mark for each.
    while (stage.Hidden() > 0) {
        ASSERT_TRUE(panel());
        const int square = stage.Board().Model().HiddenCells().front();
        stage.Board().CellAt(square).ShowAnswer(0);
        // Aims at the square that was shown a line earlier. Use has to return false and take
        // nothing, which is why one is still owned at the end.
        EXPECT_FALSE(Booster::Of(ItemName::PICK_UP).Use(stage.Board(), std::span(&square, 1), 0));
        // Called in each round, but the level can end here only after the last letter, and then
        // the panel has to go.
        stage.Board().CheckGameComplete();
        stage.Step(0.1f);
        EXPECT_EQ(marks.ChildCount(), stage.Hidden());
    }
    stage.Step(0.5f);
    EXPECT_FALSE(panel());   // It would lie over the win.
    EXPECT_EQ(Prefs::numPickUp, 1);
}

// The answer can't come any more. A finger may be down already.
TEST(Boosters, CostNothingOnceTimeIsUp) {
    TestStage stage;
    ConfigController::SetLevelMaxReached(kAllOpen - 1);
    ConfigController::CheckSetMaxLevel();
    MiniGameEvent::Begin();
    CurrencyController::SetBalance(1000);
    Prefs::numPowUp = 1;
    Scenes::Load(Const::INDEX_SCENE_MINI_GAME);
    stage.Step(18);
    // Fetched after the long step, when the scene has its bar.
    BoosterBar& bar = *TriviaMainController::instance->boosters;
    bar.OnTargetClick();   // Whoever still chooses a square hears of it, too.
    // Has no limit of its own: it relies on the clock of the mini game to complete the level.
    while (!BoardBase::current->LevelComplete())
        stage.Step(0.1f);
    stage.Step(0.5f);
    EXPECT_TRUE(TextPreview::instance->contentNotify->Active());
    // Goes past the buttons, which are shut by now, as a finger already down would. The 1000 coins
    // would pay for a hint or a chosen letter, so an unchanged balance means a refusal and not a
    // lack of money.
    for (const auto use :
         {&BoosterBar::OnHintClick, &BoosterBar::OnTargetClick, &BoosterBar::OnRocketClick}) {
        (bar.*use)();
        stage.Step(0.1f);
        EXPECT_FALSE(bar.CloseTarget());
        EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    }
    EXPECT_FALSE(Input::IsOpenToTouch(*bar.buttonHint));
    EXPECT_EQ(CurrencyController::GetBalance(), 1000);
    EXPECT_EQ(Prefs::numPowUp, 1);
}

TEST(Boosters, RocketsEndALevelAfterItsLastLetterWasSeen) {
    BoosterStage stage;
    // More than the level needs, so that coins don't come into it.
    Prefs::numPowUp = 50;
    int rockets = 0;
    while (stage.Hidden() > 0) {
        const size_t hidden = stage.Hidden();
        ASSERT_TRUE(stage.Tap("buttonPowUp"));
        // Counts the rocket within the check: after the first tap 49 must be left.
        EXPECT_EQ(Prefs::numPowUp, 50 - ++rockets);
        EXPECT_LT(stage.Hidden(), hidden);
        // Leaves before the check for saved progress, because a finished level stores an empty
        // string, as tested after the loop.
        if (stage.Hidden() == 0) break;
        EXPECT_EQ(Stored(stage.Board().Model()), "saved");
        EXPECT_FALSE(stage.Tap("buttonPowUp"));   // One at a time.
        // Long enough for the rocket's letters to land. Without it the next tap would be refused
        // like the one above.
        stage.Step(3.5f);
        EXPECT_TRUE(DrawerBase::current->IsOpen());
    }
    EXPECT_TRUE(MainController::instance->IsWin());
    EXPECT_EQ(CUtils::GetDataProcessLevel(), "");
    stage.Step(1.5f);   // The letters have come; a moment is left to read them.
    EXPECT_EQ(MainController::instance->GetStage(), MainController::Stage::Solved);
    stage.Step(3);
    EXPECT_FALSE(DrawerBase::current->IsOpen());
    // Compares stages by their order, so a stage that follows Solved must also be declared after
    // it.
    EXPECT_GT(MainController::instance->GetStage(), MainController::Stage::Solved);
}

TEST(Boosters, ComeWithTheirLevel) {
    struct Case {
        int level;
        bool target, rocket;
    };
    // The rows lie on both sides of levels 30 and 50, where the guides tell of these two boosters.
    for (const Case& c : {Case{29, false, false}, Case{31, true, false}, Case{49, true, false},
                          Case{51, true, true}}) {
        SCOPED_TRACE(c.level);
        BoosterStage stage(c.level);
        EXPECT_EQ(stage.Bar().buttonPickUp->Active(), c.target);
        EXPECT_EQ(stage.Bar().buttonPowUp->Active(), c.rocket);
        EXPECT_TRUE(stage.Bar().buttonHint->Active());
    }
}

TEST(Boosters, EarnedOnesLapse) {
    BoosterStage stage;
    Prefs::numHint = 1;
    AcornMasterController::AddTimeAcornItem(ItemName::HINT, 2);
    Prefs::AcornNumHintEarn = 2;
    const BoosterButton& hint = *stage.Bar().buttonHint;
    // With 61 of 120 seconds gone the label adds both kinds, 1 owned and 2 earned. After 60 more,
    // at 121, the earned ones are gone and the owned one stays.
    stage.Step(61);
    EXPECT_EQ(hint.stock->label->ShownText(), "3");
    EXPECT_TRUE(hint.time->Active());
    stage.Step(60);
    EXPECT_EQ(Prefs::AcornNumHintEarn, 0);
    EXPECT_EQ(hint.stock->label->ShownText(), "1");
    EXPECT_FALSE(hint.time->Active());

    // The largest unit that fits is shown, rounded down: 3900 seconds are an hour and five
    // minutes, shown as 1 hour, and 119 seconds are 1 min. Less than a minute, or a time already
    // past, still reads 1 min.
    for (const auto& [seconds, text] : std::map<double, std::string>{{-5, "1 min"},
                                                                     {119, "1 min"},
                                                                     {120, "2 mins"},
                                                                     {3900, "1 hour"},
                                                                     {26 * 3600, "1 day"},
                                                                     {49 * 3600, "2 days"}}) {
        EXPECT_EQ(AcornMasterController::FomatTime_2(seconds), text);
    }
    LanguageControl::instance.SetLanguage(1);
    EXPECT_EQ(AcornMasterController::FomatTime_2(49 * 3600), "2 jours");
    // One has no numbers, one has five fields where the last has six, and one has a thirteenth
    // month. Each must count as lapsed, so that damaged data doesn't make earned boosters last for
    // ever.
    for (const char* unreadable : {"timeShow", "2027|3|7|9|5", "2027|13|1|0|0|0"}) {
        CUtils::SetDateTimeAcornUsingPowUp(unreadable);
        // Set anew in each round, since the check below takes it to zero.
        Prefs::AcornNumPowUpEarn = 2;
        AcornMasterController::CheckOffItem();
        EXPECT_EQ(Prefs::AcornNumPowUpEarn, 0) << unreadable;
    }
}
