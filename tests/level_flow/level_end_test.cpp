/*
 * Follows a level from its last word to the next one: the win panel, its coins and points, ads in
 * between, and what is stored when the player leaves or the game is killed on the way. Solve gives
 * the board its answers, the controller opens the panel, the panel counts until its stage is
 * Buttons, and OnContinueClick pays the chapter and loads the next level. The tests stop at chosen
 * moments of that course and compare balance and stored level before and after. Clicks and ad
 * callbacks are often repeated, because each may take effect once. The play screen's layout and
 * the panel's number format are checked at the end.
 */
#include <gtest/gtest.h>

#include "engine/anim/animator.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_remote.h"
#include "game/level_flow/boosters/booster_bar.h"
#include "game/level_flow/level_items.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/side_offers.h"
#include "game/level_flow/win_dialog.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/play/cell.h"
#include "game/play/found/extra_word.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/wheel/wheel_base.h"
#include "game/play/word_region.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "tests/level_flow/play_stage.h"
#include "tests/ready_ads.h"
#include "tests/test_game.h"

namespace {

using Stage = MainController::Stage;

constexpr float kUntilButtons = 8;     // From the last word on, whatever the level ends.
constexpr float kUntilNextLevel = 6;   // From the panel on, also into another landscape.

}   // namespace

// For level 5 the balance is the same when the buttons appear as before the counting, and 25
// higher after Continue, with level 6 open. Level 10 replayed by someone at level 20 fills its
// chapter to 5/5 as well, but is no chapter end for the panel and pays nothing.
TEST(LevelEnd, LeadsOnAndPaysEachChapterOnce) {
    const NoPrompts quiet;
    const DateTime saturday = DateTime::Of(2026, 12, 26, 10), tuesday = DateTime::Of(2026, 12, 22);
    struct Case {
        int level;
        int newest;
        DateTime now;
        int coins;
        const char* progress;   // In the chapter, when the panel has counted.
    };
    for (const Case& c : {Case{1, 1, tuesday, 0, "1/5"},
                          {5, 5, tuesday, 25, "5/5"},
                          {6, 6, tuesday, 0, "1/5"},
                          {10, 10, tuesday, 25, "5/5"},
                          {11, 11, tuesday, 0, "1/10"},
                          {10, 20, tuesday, 0, "5/5"},       // An older one again.
                          {40, 40, saturday, 25, "10/10"},   // Weekends pay more from 50 on.
                          {60, 60, saturday, 75, "10/10"},
                          {150, 150, tuesday, 25, "10/10"}}) {
        SCOPED_TRACE(c.level);
        PlayStage stage(c.level, c.newest, c.now);
        const int score = CUtils::GetScoreUser();
        stage.Solve();
        stage.Step(1.5f);   // Coins of the squirrel's squares have landed.
        const int before = CurrencyController::GetBalance();
        stage.Step(kUntilButtons);
        WinDialog& panel = stage.Panel();
        ASSERT_EQ(panel.GetStage(), WinDialog::Stage::Buttons);
        EXPECT_EQ(panel.chapterText->ShownText(), c.progress);
        EXPECT_EQ(panel.IsChapterEnd(), c.coins > 0);
        EXPECT_EQ(CurrencyController::GetBalance(), before);
        // Points of a level are kept apart until the panel adds them to the player's score, so by
        // now the level's own score must be back at zero.
        EXPECT_GE(CUtils::GetScoreUser(), score);
        EXPECT_EQ(CUtils::GetScoreThisLevel(), 0);

        // An impatient player clicks more than once, yet the coins may be paid once and the level
        // may advance by one.
        for (int i = 0; i < 3; ++i)
            panel.OnContinueClick();
        stage.Step(kUntilNextLevel);
        EXPECT_EQ(CurrencyController::GetBalance(), before + c.coins);
        EXPECT_EQ(stage.Controller().currentPlayingLevel, c.level + 1);
        EXPECT_EQ(stage.Controller().GetStage(), Stage::Playing);
        // Stored levels count from zero. Level 5 leads to max(5, 6) - 1 = 5, which is level 6,
        // while the replayed level 10 leaves max(20, 11) - 1 = 19 untouched.
        EXPECT_EQ(ConfigController::GetLevelMaxReached(), std::max(c.newest, c.level + 1) - 1);
    }
}

// Continue comes late only if three things meet: a level above 50, the video switched on and an ad
// ready to play. Then it is still missing one second after the buttons' stage began and there
// after 1.6. The other three cases each lack one of these and show it at once.
TEST(LevelEnd, HoldsThePlainWayOnBackBesideAVideo) {
    struct Case {
        int level;
        bool video;
        bool canPlay;
        bool atOnce;
    };
    for (const Case& c : {Case{50, true, true, true},
                          {51, true, true, false},
                          {51, true, false, true},
                          {51, false, true, true}}) {
        SCOPED_TRACE(Join(c.level, c.canPlay));
        using Units = std::set<platform::AdUnit>;
        ReadyAds ads(c.canPlay ? Units{platform::AdUnit::Rewarded} : Units{});
        PlayStage stage(c.level, 100);   // An older one again: no chapter ends.
        Analytics::EnableRewardEndLevel = c.video;
        stage.Solve();
        while (stage.Panel().GetStage() != WinDialog::Stage::Buttons)
            stage.Frames(1);
        stage.Step(1);
        EXPECT_EQ(stage.Panel().continueButton->Active(), c.atOnce);
        stage.Step(0.6f);
        EXPECT_TRUE(stage.Panel().continueButton->Active());
    }
    // The switch belongs to no stage and would outlive this test, so it is put back for those that
    // follow.
    Analytics::EnableRewardEndLevel = true;
}

// Quick hands go on within a second, and what is told after the counting would never be seen. What
// they leave for home comes on a later panel.
TEST(LevelEnd, KeepsThePlayerOnlyWhereSomethingIsNew) {
    for (const bool goesHome : {false, true}) {
        for (const int level : {24, 25}) {   // Then the quests begin.
            SCOPED_TRACE(Join(level, goesHome ? ", goes home" : ""));
            PlayStage stage(level);
            Prefs::FirstShowBrainMaster = 1;
            stage.Solve();
            while (!stage.Controller().IsWinPanelOpen())
                stage.Frames(1);
            stage.Step(0.9f);
            // After 0.9 seconds level 24 has its buttons, while level 25 still holds the player
            // for the quests. At 1.25 seconds both have them.
            EXPECT_EQ(stage.Panel().GetStage() == WinDialog::Stage::Buttons, level == 24);
            if (goesHome) stage.Panel().OnHomeClick();
            stage.Step(0.35f);
            EXPECT_EQ(stage.Panel().GetStage(), WinDialog::Stage::Buttons);
            // Going home early leaves the guide to the quests marked as not shown, so that it is
            // still owed to the player.
            EXPECT_EQ(CUtils::GetIsShowFirstGuildeQuest(), level == 25 && !goesHome);
        }
    }
}

TEST(LevelEnd, ShowsItsButtonsAlsoWhenThePanelIsDisturbed) {
    // A level inside a chapter, one that ends a chapter, and one with something new to tell take
    // different ways to the buttons.
    for (int level : {4, 5, 25}) {
        PlayStage stage(level);
        stage.Solve();
        while (!stage.Controller().IsWinPanelOpen())
            stage.Frames(1);
        stage.Panel().Hide();   // Ends what it was about to do.
        stage.Frames(1);
        // Hiding has broken off the panel's course, so showing it must begin the way to the
        // buttons again. Otherwise the player would be stuck on a panel that leads nowhere.
        stage.Panel().Show();
        stage.Step(level == 25 ? 2.1f : 1);   // Something is new there.
        EXPECT_EQ(stage.Panel().GetStage(), WinDialog::Stage::Buttons);
        stage.Panel().OnContinueClick();
        stage.Step(kUntilNextLevel);
        EXPECT_EQ(stage.Controller().currentPlayingLevel, level + 1);
    }
}

TEST(LevelEnd, ItsPanelIsBackAfterTheDictionary) {
    PlayStage stage(7);
    stage.Solve();
    stage.Step(kUntilButtons);
    // The alpha of this component tells whether the panel is seen: 0 while a dialog covers for it,
    // 1 once it is back.
    const Component& panel = stage.Panel().content->Owner();
    for (bool replaced : {false, true}) {
        SCOPED_TRACE(replaced);
        stage.Panel().OnDictionaryClick();
        stage.Panel().OnContinueClick();   // With two fingers: it would only flash by.
        stage.Step(1);
        EXPECT_EQ(panel.alpha, 0);
        auto& dialogs = *DialogController::instance;
        // In the second round another dialog takes the dictionary's place, so the panel has to
        // return on the closing of a dialog other than the one it made way for.
        if (replaced) dialogs.ShowDialog(DialogType::WordList, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        dialogs.CloseCurrentDialog();
        stage.Step(1);
        EXPECT_EQ(panel.alpha, 1);
    }
}

// The ad service reports a closed ad four times here: once before the level is solved, twice
// during the break and once on the panel. Together they may pay 3 coins.
TEST(LevelEnd, PaysForAnAdOnceAndGoesOn) {
    ReadyAds ads;
    PlayStage stage(13);
    Prefs::IsFirstShowInterstitial = true;
    AdsController::InterstitialAdsClosed();   // Of another screen.
    stage.Solve();
    stage.Step(3);
    // The level rests in this stage until the ad is reported closed. The balance is read after the
    // report that belonged to another screen, so whatever is gained from here on comes from the
    // later ones.
    EXPECT_EQ(stage.Controller().GetStage(), Stage::QuickBreak);
    EXPECT_EQ(ads.shown, 1);
    const int coins = CurrencyController::GetBalance();
    AdsController::InterstitialAdsClosed();
    AdsController::InterstitialAdsClosed();
    stage.Step(kUntilButtons);
    AdsController::InterstitialAdsClosed();
    stage.Step(2);
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 3);
    EXPECT_EQ(stage.Panel().GetStage(), WinDialog::Stage::Buttons);
    EXPECT_EQ(ConfigController::GetLevelCurrent() + 1, 14);
}

TEST(LevelEnd, SaysWhenNoLevelIsLeft) {
    for (int language : {0, 1}) {
        SCOPED_TRACE(language);
        const int last = kMainLevels[language].levels;
        PlayStage stage(1);
        CUtils::SetIDLanguage(language);
        LanguageControl::instance.SetLanguage(language);
        // Levels are stored from zero, so last - 1 means the last one. CheckSetMaxLevel then takes
        // the current level there, and the scene must be loaded again because PlayStage has opened
        // level 1.
        ConfigController::SetLevelMaxReached(last - 1);
        ConfigController::CheckSetMaxLevel();
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        stage.Step(2);
        ASSERT_EQ(stage.Controller().currentPlayingLevel, last);
        stage.Solve();
        stage.Step(1.5f);   // Coins of the squirrel's squares have landed.
        const int coins = CurrencyController::GetBalance();
        stage.Step(2.5f);
        // With no next level to lead to, a dialog stands in for the win panel, and closing it goes
        // home.
        ASSERT_TRUE(DialogController::instance->IsDialogShowing(DialogType::limitLevelDialog));
        EXPECT_FALSE(stage.Controller().IsWinPanelOpen());
        DialogController::instance->CloseCurrentDialog();
        stage.Step(1);
        EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_HOME);
        EXPECT_EQ(CurrencyController::GetBalance(), coins);   // It could be solved for ever.
    }
}

// After a long pause the game goes on at home, whatever was to be seen.
TEST(LevelEnd, CountsALevelThatIsLeftBeforeItsPanel) {
    // Seconds after the last word, from the very same frame to a time when the panel may be about
    // to open. At each of them the level must be stored as solved although its panel was never
    // finished.
    for (float moment : {0.0f, 0.5f, 1.2f, 2.0f}) {
        SCOPED_TRACE(moment);
        PlayStage stage(5);
        stage.Solve();
        stage.Step(moment);
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        EXPECT_EQ(ConfigController::GetLevelMaxReached() + 1, 6);
        EXPECT_EQ(ConfigController::GetLevelCurrent() + 1, 6);
        // Of these coins 25 are the gift of the chapter that level 5 ends. They must be paid even
        // though nobody pressed Continue.
        EXPECT_EQ(CurrencyController::GetBalance(), 225);
    }
}

TEST(LevelEnd, AMissingLevelLeadsToTheLevelSelect) {
    // One level more than the first language has, so the load in the constructor can't stay in the
    // play scene.
    PlayStage stage(kMainLevels[0].levels + 1);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_SELECT_LEVEL);
}

// The fifth level ends a chapter of 25 coins.
TEST(LevelEnd, SurvivesAKillAtAnyMoment) {
    // Works like PlayStage::Solve, which can't be used here because these games run on a device
    // that outlives them.
    const auto solve = [] {
        for (const std::string& answer : BoardBase::current->Model().answers)
            BoardBase::current->CheckAnswer(answer);
    };
    // Prepared once and copied for each moment, so that all rounds start from the same stored
    // data. The inner block ends its game before the first copy is taken.
    TestDevice atLevelFive;
    {
        TestGame game(atLevelFive.Data());
        CUtils::SetIDLanguage(0);
        ConfigController::SetLevelMaxReached(4);
        ConfigController::CheckSetMaxLevel();
        game.Step(1);
    }
    constexpr float kContinue = 7;   // The panel has counted by then.
    for (float moment :
         {0.0f, 0.5f, 1.05f, 1.6f, 2.4f, 3.0f, 4.5f, 7.0f, 7.05f, 7.9f, 8.6f, 9.3f, 11.0f}) {
        SCOPED_TRACE(moment);
        TestDevice device = atLevelFive;
        // Depending on the moment, the points are still with the level or already with the player.
        // Their sum is what a kill may neither lose nor double.
        const auto points = [] { return CUtils::GetScoreUser() + CUtils::GetScoreThisLevel(); };
        int earned = 0;
        {
            TestGame game(device.Data());
            Scenes::Load(Const::INDEX_SCENE_MAIN);
            game.Step(2);
            ASSERT_EQ(ConfigController::GetLevelCurrent(), 4);
            solve();
            earned = points();
            // For 2.4 the game simply runs 2.4 seconds. For 7.9 it runs 7, Continue is clicked,
            // and 0.9 seconds of the way to the next level follow.
            game.Step(std::min(moment, kContinue));
            if (moment > kContinue) {
                WinDialog::instance->OnContinueClick();
                game.Step(moment - kContinue);
            }
            // Called while the game is still alive, so that nothing its orderly end does at the
            // closing brace can pass for data saved in time.
            device.Kill();
        }
        // A second game starts from what was left. It has to open the level after the solved one
        // with the gift paid once, whether the first game or this one finished the work.
        TestGame game(device.Data());
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        game.Step(2);
        EXPECT_EQ(ConfigController::GetLevelCurrent(), 5);
        EXPECT_EQ(ConfigController::GetLevelMaxReached(), 5);
        EXPECT_EQ(CurrencyController::GetBalance(), 225);
        EXPECT_EQ(points(), earned);
        EXPECT_EQ(Prefs::numLevelInDayAchivement, 1);
    }
}

// The name has to stay between the side offers on its left and the coins on its right. A long
// level number and a balance of over a million leave it the least room.
TEST(PlayScreen, TheLevelsNameMakesWayForManyCoins) {
    for (int coins : {0, 1234567}) {
        SCOPED_TRACE(coins);
        PlayStage stage(33354);
        CurrencyController::IncreasedGold(coins);
        stage.Step(1);
        const Rect name = stage.Controller().levelNameText->WorldArea();
        EXPECT_LT(name.Right(), stage.Controller().coins->WorldArea().x);
        EXPECT_GT(name.x, stage.Controller().sideOffers->WorldArea().Right());
    }
}

// A level played again keeps its words only as long as its scene.
TEST(PlayScreen, FollowsANewSizeWithAllThatWasFound) {
    PlayStage stage(33, 60);
    const Vec2 pixels = Screen::Pixels();
    // Held from before the first change of size and checked after each: had the scene been loaded
    // anew, the found word would be lost.
    const Ref<MainController> scene = MainController::instance;
    BoardBase& board = *BoardBase::current;
    board.CheckAnswer(board.Model().answers.front());
    stage.Step(1);
    scene->boosters->OnTargetClick();
    // Read before the sizes change and in the order of the marks, as the i-th mark is compared
    // with the i-th hidden square below.
    const std::vector<int> hidden = board.Model().HiddenCells();
    // Two other shapes of screen, then the size from the start, which also leaves the screen as it
    // was found.
    for (Vec2 size : {Vec2{1080, 2340}, Vec2{1536, 2048}, pixels}) {
        Screen::Set(size);
        scene->FitToScreen();
        stage.Step(1);
        ASSERT_TRUE(scene);
        EXPECT_TRUE(board.Model().CheckLineWordIsShow(0));
        for (const Ref<Cell>& cell : board.Cells()) {
            EXPECT_EQ(cell->alpha, 1);
            // World y grows upwards, so these two lines keep each square below the coins and above
            // the wheel.
            EXPECT_LT(cell->WorldArea().Top(), scene->coins->WorldArea().y);
            EXPECT_GT(cell->WorldArea().y, WheelBase::current->WorldArea().Top());
        }
        EXPECT_NEAR(scene->items->beeButton->WorldPosition().x,
                    scene->shuffleButton->WorldPosition().x, 0.1f);
        const std::vector<Component*> marks = scene->Find("marks")->Children();
        ASSERT_EQ(marks.size(), hidden.size());
        for (size_t i = 0; i < marks.size(); ++i) {
            const Vec2 square = board.CellAt(hidden[i]).WorldPosition();
            EXPECT_LT(Distance(marks[i]->WorldPosition(), square), 1);
        }
    }
}

TEST(PlayScreen, OpensNothingOnItsWayHome) {
    PlayStage stage(7);
    // Collects as many different words as the target asks for, each a single letter from a on, so
    // that the next update would have a reason to open a dialog.
    for (char word = 'a'; word < 'a' + ExtraWord::Target(); ++word)
        WordListController::AddToExtraWord({.word = {word}, .isExtraWord = true});
    stage.Controller().OnBackClick();
    ExtraWord::instance->UpdateUI();   // The last one lands.
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    stage.Step(2);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_HOME);
}

// The cases lie on both sides of the places where a separator appears: 999 has none, 1000 gets the
// first and 1234567 the second. Language 2 separates with a point, so the sign must come from the
// language and not be fixed.
TEST(WinDialog, GroupsPointsByThousands) {
    TestStage stage;
    struct Case {
        int score;
        const char* text;
    };
    for (const Case& c : {Case{0, "0"},
                          {999, "999"},
                          {1000, "1,000"},
                          {12345, "12,345"},
                          {1234567, "1,234,567"},
                          {12345678, "12,345,678"}})
        EXPECT_EQ(WinDialog::valueCoreShow(c.score), c.text);
    LanguageControl::instance.SetLanguage(2);
    EXPECT_EQ(WinDialog::valueCoreShow(1'864), "1.864");
}
