/*
 * Plays puzzles of the pack by handing answers to the board, then checks what is kept, paid and
 * shown. PackStage prepares the saved state, and its Play loads a puzzle and gives the scene time
 * to start. The test of the killed game runs two games on one device instead, because it has to
 * read what was really stored.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "game/play/board_base.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/wheel/wheel_base.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/vip/main_vip_puzzle_controller.h"
#include "game/vip/vip_puzzle_controller.h"
#include "game/vip/win_vip_puzzle_dialog.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

namespace {

// The constructor just prepares the saved state. No puzzle is open until Play, so Board and Solve
// have to come after it; Play may be called again to enter another puzzle.
struct PackStage : TestStage {
    explicit PackStage(int newest) {
        CUtils::SetIsShowGuideLevelOne(true);
        Prefs::isShowGuildeVipPuzzle = true;
        Prefs::isShowNoXLettersWord = true;   // Its notice would wait for a touch.
        DonotDestroyOnLoad::Create();
        ConfigController::SetLevelMaxReachedVip(newest - 1);
    }
    void Play(int level) {
        VipPuzzleController::SetCurrent(Position::At(level - 1));
        Scenes::Load(Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
        Step(2);
    }
    BoardBase& Board() { return *BoardBase::current; }
    void Solve() {
        for (const std::string& answer : std::vector(Board().Model().answers))
            Board().CheckAnswer(answer);
    }
};

}   // namespace

TEST(PackPlay, KeepsOnlyTheNewestPuzzleHalfPlayed) {
    PackStage stage(7);
    stage.Play(7);
    stage.Board().CheckAnswer(stage.Board().Answer(0));
    const std::string newest = stage.Board().Model().Progress();
    stage.Play(3);
    // A 1 in the progress marks something found, so none means a fresh start. Puzzle 3 lies before
    // the newest one, and what is found in it is gone at the next visit.
    EXPECT_EQ(stage.Board().Model().Progress().find('1'), std::string::npos);
    stage.Board().CheckAnswer(stage.Board().Answer(0));
    stage.Play(3);
    EXPECT_EQ(stage.Board().Model().Progress().find('1'), std::string::npos);
    stage.Play(7);
    EXPECT_EQ(stage.Board().Model().Progress(), newest);

    // A restored position has another level.
    ConfigController::SetLevelMaxReachedVip(6);
    stage.Play(7);
    EXPECT_EQ(stage.Board().Model().Progress().find('1'), std::string::npos);
}

TEST(PackPlay, PaysTheNewestPuzzleOnceWhenTheGameIsKilled) {
    struct Case {
        int level;
        bool newest;
        float moment;   // Seconds after its last letter.
        int coins;
        int constellation;
    };
    // Puzzle 5 pays 25, while 50 ends a constellation, pays 150 and raises its count to 1. Killed
    // at once or after 5 s, the sum must be the same, so the pay has to be stored with the last
    // letter and not added again later. A replayed 50 pays nothing.
    for (const Case& c : {Case{5, true, 0, 25, 0}, Case{50, true, 0, 150, 1},
                          Case{50, true, 5, 150, 1}, Case{50, false, 2.5f, 0, 1}}) {
        SCOPED_TRACE(Join(c.level, " after ", c.moment));
        TestDevice device;
        int before = 0;
        {
            TestGame game(device.Data());
            CUtils::SetIDLanguage(0);
            ConfigController::SetLevelMaxReachedVip(c.newest ? c.level - 1 : c.level);
            Prefs::landmarkChapterVipPuzzle = c.newest ? 0 : c.constellation;
            VipPuzzleController::SetCurrent(Position::At(c.level - 1));
            before = CurrencyController::GetBalance();
            Scenes::Load(Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
            game.Step(2);
            for (const std::string& answer : std::vector(BoardBase::current->Model().answers))
                BoardBase::current->CheckAnswer(answer);
            game.Step(c.moment);
            device.Kill();
        }
        // The first game is gone with its scope before this one reads the same device, so nothing
        // held in its memory can help.
        TestGame game(device.Data());
        EXPECT_EQ(ConfigController::GetLevelMaxReachedVip(), c.level);
        // Saved levels count from 0, so after puzzle 5 the value 5 stands for puzzle 6.
        EXPECT_EQ(ConfigController::GetLevelCurrentVip(), c.level);
        EXPECT_EQ(CurrencyController::GetBalance(), before + c.coins);
        EXPECT_EQ(Prefs::landmarkChapterVipPuzzle, c.constellation);
    }
}

// The bar stands where the newest puzzle does, also just after a constellation's end.
TEST(PackPlay, ShowsTheConstellationOfTheNewestPuzzle) {
    struct Case {
        int newest;
        int played;
        std::string name;
        std::string done;
        std::string lastMark;
    };
    // With 51 the newest, 50 are done, so the bar begins the next fifty at 0 although puzzle 3 was
    // played. Once 58 is solved it stands at 58 - 50 = 8, and its last mark is 100.
    for (const Case& c : {Case{50, 50, "LYRA", "50/50", "50"}, Case{51, 3, "CYGNUS", "0/50", "100"},
                          Case{58, 58, "CYGNUS", "8/50", "100"}}) {
        SCOPED_TRACE(Join(c.newest, " ", c.played));
        PackStage stage(c.newest);
        stage.Play(c.played);
        stage.Solve();
        stage.Step(6);
        const WinVipPuzzleDialog& panel = *WinVipPuzzleDialog::instance;
        EXPECT_EQ(panel.strStar->ShownText(), c.name);
        EXPECT_EQ(panel.textProgress->ShownText(), c.done);
        EXPECT_EQ(panel.marks.back()->level->ShownText(), c.lastMark);
    }
}

TEST(PackPlay, JudgesExtraWordsInEnglishWhateverTheTextsAre) {
    PackStage stage(1);
    CUtils::SetIDLanguage(1);
    DictionaryManager::Init();
    DictionaryManager::UpdateExtraWord([] {});
    stage.Step(0.1f);
    stage.Play(1);   // Of OR, M, N and A.
    // Laid from M, OR and N, it goes into the list of extra words although the texts are in
    // language 1.
    EXPECT_TRUE(stage.Board().CheckAnswer("MORN"));
    EXPECT_FALSE(WordListController::GetExtraWord().empty());
    EXPECT_FALSE(stage.Board().CheckAnswer("OR"));
    DictionaryManager::Close();
}
