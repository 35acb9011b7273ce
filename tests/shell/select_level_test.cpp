/*
 * Checks the screens that choose a level against stored progress. SelectStage stores the language,
 * the newest level and the current one, loads the scene and finds things in the list by the text
 * the player reads. The tests then tap or select, and look at the toast, the scene, the level
 * being played or the stored progress. Levels are counted from one here but from zero in storage,
 * so most calls subtract or add one.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/win_dialog.h"
#include "game/play/word_region.h"
#include "game/shell/select_level/button_level_new.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/shell/select_level/level_item_trelvan.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/shell/select_level/world_item.h"
#include "game/shell/select_level/world_list.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_progress.h"
#include "game/ui/toast.h"
#include "tests/ui/finger.h"

namespace {

using StatePoint = LevelItemTrelvan::StatePoint;

// For a player who has come to one level and plays another one; both as she reads them.
struct SelectStage : TestStage {
    // The language and the progress must be stored before the scene loads, since the list takes
    // its opening place from them. The two frames let the scene start before anything is looked
    // up.
    SelectStage(int newest, int current, int language = 0) {
        CUtils::SetIDLanguage(language);
        LanguageControl::instance.SetLanguage(language);
        GoTo(newest, current);
        Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL);
        Frames(2);
    }
    static void GoTo(int newest, int current) {
        // The newest level is stored as one less than its number: 446 is kept as 445.
        ConfigController::SetLevelMaxReached(newest - 1);
        Prefs::SetCurrentPosition(Position::At(current - 1));
    }

    ContentTrelvan& List() { return *ContentTrelvan::instance; }
    // Null while it is out of sight.
    LevelItemTrelvan* Point(int number) {
        for (auto* point : List().GetInChildren<LevelItemTrelvan>()) {
            if (point->Active() && point->label->ShownText() == Join(number)) return point;
        }
        return nullptr;
    }
    // Taps the first active button with exactly this text. When there is none the failure is
    // recorded but the test goes on, so later checks may fail as a consequence.
    void TapOnTitle(std::string_view text) {
        for (auto* button : List().GetInChildren<Button>()) {
            if (button->Active() && button->label->ShownText() == text)
                return TapOn(*this, *button);
        }
        ADD_FAILURE() << "there is no " << text;
    }
    bool Sees(std::string_view text) {
        return std::ranges::any_of(List().GetInChildren<Label>(), [text](const Label* label) {
            return label->Active() && label->ShownText() == text;
        });
    }
};

}   // namespace

TEST(SelectLevel, OpensAtTheNewestLevelThatTheLanguageHas) {
    struct Case {
        // The level stored as reached and the one the list must open at. They differ when the
        // language has fewer levels: 40,000 in language 1 opens at 16,900, its last.
        int language, reached, shown;
        const char* word;
        int world, lastWorld;
        const char* progress;
    };
    // The world numbers fit worlds of 150 levels: 266 worlds hold 39,900, so level 40,000 lies in
    // world 267. A player past the last level sees the last group as finished, 10/10.
    for (const Case& c :
         {Case{0, 1, 1, "WORLD", 1, 667, "0/5"}, Case{0, 8, 8, "WORLD", 1, 667, "2/5"},
          Case{0, 40'000, 40'000, "WORLD", 267, 667, "9/10"},
          Case{0, 100'001, 100'000, "WORLD", 667, 667, "10/10"},
          Case{1, 40'000, 16'900, "MONDE", 113, 113, "10/10"},
          Case{2, 17'001, 17'000, "WELT", 114, 114, "10/10"}}) {
        SCOPED_TRACE(c.reached);
        SelectStage stage(c.reached, c.reached, c.language);
        LevelItemTrelvan* point = stage.Point(c.shown);
        ASSERT_TRUE(point);
        // The point must not merely exist but be scrolled to within 400 units of the middle.
        EXPECT_LT(std::abs(point->WorldPosition().y), 400);
        EXPECT_EQ(point->statePoint, StatePoint::Current);
        EXPECT_TRUE(stage.Sees(c.progress));
        // The level after the newest is listed, though locked, unless the language has run out of
        // levels.
        EXPECT_EQ(stage.Point(c.shown + 1) != nullptr, c.reached == c.shown);

        // Worlds are counted from zero here. The titles of the first and last worlds are then
        // looked for at the two ends of the list.
        stage.List().ResetOnWordOpend(c.world - 1);   // Closes it.
        stage.Step(0.5f);
        EXPECT_TRUE(stage.Sees(Join(c.word, " ", c.world)));
        stage.List().ScrollToTop();
        stage.Frames(1);
        EXPECT_TRUE(stage.Sees(Join(c.word, " ", c.lastWorld)));
        stage.List().ScrollToBottom();
        stage.Frames(1);
        EXPECT_TRUE(stage.Sees(Join(c.word, " 1")));
    }
}

TEST(SelectLevel, PlaysWhatHasBeenReachedAndNothingElse) {
    SelectStage stage(446, 3);   // The player has replayed the second level.
    // The newest level is only playable, because the current one is 3.
    EXPECT_EQ(stage.Point(446)->statePoint, StatePoint::Playable);
    TapOn(stage, *stage.Point(447));
    EXPECT_EQ(Toast::instance->label->ShownText(), "Level Locked!");
    stage.Step(3);
    // World 4 begins at level 451, past the newest, 446.
    stage.TapOnTitle("WORLD 4");
    EXPECT_EQ(Toast::instance->label->ShownText(), "World Locked!");

    // Another world opens at its beginning, and a hasty second touch doesn't start a level there.
    stage.TapOnTitle("WORLD 3");
    // World 3 holds level 446 and was already open, so the tap on its title closes it and leaves
    // no world open, which is -1.
    EXPECT_EQ(stage.List().OpenWord(), -1);
    stage.Step(0.5f);
    stage.TapOnTitle("WORLD 2");
    ASSERT_TRUE(stage.Point(151));
    // No time passes between opening world 2 and this tap. The half second after it would be
    // enough to show a level starting by mistake.
    TapOn(stage, *stage.Point(155));
    stage.Step(0.5f);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_SELECT_LEVEL);

    // Brings the list from world 2 back to the current level, 3, in world 1.
    stage.List().MoveToLevelCurrent();
    stage.Step(0.5f);
    ASSERT_TRUE(stage.Point(3));
    EXPECT_EQ(stage.Point(3)->statePoint, StatePoint::Current);
    TapOn(stage, *stage.Point(5));
    stage.Frames(2);
    ASSERT_EQ(Scenes::Current(), Const::INDEX_SCENE_MAIN);
    EXPECT_EQ(MainController::instance->currentPlayingLevel, 5);
    // Playing level 5 must not pull the newest level back from 446, stored as 445.
    EXPECT_EQ(ConfigController::GetLevelMaxReached(), 445);
}

// Also when it is the one before, whose end leads on to the newest.
TEST(SelectLevel, AReplayLeavesTheNewestLevelAsItWas) {
    const NoPrompts quiet;
    // An early level, one in the middle, and 29, whose continue button leads straight into the
    // newest level, 30.
    for (int again : {4, 12, 29}) {
        SCOPED_TRACE(again);
        SelectStage stage(30, 30);
        // Starts a level through the controller instead of a tap, so the list needn't be scrolled
        // to it. The 2.5 seconds let the board appear before its answers are read.
        const auto play = [&stage](int level) {
            const Position at = Position::At(level - 1);
            SelectLevelTrelvanController::instance->LevelItemSelect(at.world, at.subWorld,
                                                                    at.level);
            stage.Step(2.5f);
            return BoardBase::current->Model().answers;
        };
        // Puts all that is stored for level 30 into one text: the progress of its words, the
        // newest level and the order of its letters. One comparison then catches a change in any
        // of them.
        const auto newest = [] {
            const Position at = Position::At(29);
            std::string order;
            for (int letter : Prefs::GetPanWordIndexes(at.world, at.subWorld, at.level))
                order += Join(letter, " ");
            return Join(CUtils::GetDataProcessLevel(), " of ",
                        ConfigController::GetLevelMaxReached(), ", letters ", order);
        };
        // One found word and a shuffle give level 30 a state of its own that a replay could spoil.
        const std::string word = play(30).front();
        BoardBase::current->CheckAnswer(word);
        MainController::instance->OnShuffleClick();
        stage.Step(2);
        const std::string before = newest();

        Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL);
        stage.Frames(2);
        const auto answers = play(again);
        BoardBase::current->CheckAnswer(answers.front());
        stage.Step(2);
        // The balance is read after the first answer, so it is the remaining answers and the win
        // that must add no coins. The first answer is given again in the loop and must not pay
        // either.
        const int coins = CurrencyController::GetBalance();
        for (const std::string& answer : answers)
            BoardBase::current->CheckAnswer(answer);
        stage.Step(8);
        ASSERT_TRUE(MainController::instance->IsWinPanelOpen());
        EXPECT_EQ(newest(), before);
        EXPECT_EQ(CurrencyController::GetBalance(), coins);
        WinDialog::instance->OnContinueClick();
        stage.Step(6);
        // After 29 this is level 30 itself, opened by the continue button, and its state must
        // still be the one left before the replay.
        EXPECT_EQ(MainController::instance->currentPlayingLevel, again + 1);
        EXPECT_EQ(newest(), before);

        Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL);
        stage.Frames(2);
        EXPECT_EQ(stage.Point(30)->statePoint,
                  again == 29 ? StatePoint::Current : StatePoint::Playable);
        play(30);
        EXPECT_EQ(newest(), before);
        // Two snapshots would also be equal if both were blank. A '1' in the progress shows that
        // something had been recorded.
        EXPECT_NE(CUtils::GetDataProcessLevel().find('1'), std::string::npos);
    }
}

TEST(WorldList, StartsNoLockedLevel) {
    struct Case {
        int chapter, played;
    };
    // The row that holds the current level, 9, keeps it. The third row holds the newest, 24, and
    // must lead there and no further.
    for (const Case& c : {Case{0, 9}, Case{2, 24}}) {
        SCOPED_TRACE(c.chapter);
        TestStage stage;
        SelectStage::GoTo(24, 9);
        auto& list = stage.Add().Spawn<WorldList>("world_list");
        stage.Frames(1);
        const auto rows = list.GetInChildren<WorldItem>();
        ASSERT_EQ(rows.size(), 15u);
        // With ten levels to a row, the first two rows take 20 of the 23 finished levels, which
        // leaves 3 for the third. The fourth has not been reached and can't be pressed.
        EXPECT_EQ(rows[2]->numLevels->ShownText(), "3/10");
        EXPECT_FALSE(rows[3]->Enabled());
        rows[c.chapter]->Press();
        EXPECT_EQ(ConfigController::GetLevelCurrent() + 1, c.played);
    }
}

TEST(ButtonLevelNew, LocksWhatLiesAheadAlsoInTheNextWorld) {
    TestStage stage;
    // Level 151 is the first of world 2, while 150 is the last of world 1. Comparing only the
    // places within their worlds would take 151 for an earlier level and leave it open.
    SelectStage::GoTo(150, 151);
    auto& button = stage.Add().Spawn<ButtonLevelNew>("button_level_new");
    stage.Frames(1);
    EXPECT_EQ(button.button->label->ShownText(), "LEVELS 151");
    EXPECT_TRUE(button.btn_ShowToastInLevel->ActiveSelf());
    EXPECT_FALSE(button.button->Enabled());
}
