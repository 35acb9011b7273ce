#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/play/board_base.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/wheel_base.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/vip/main_vip_puzzle_controller.h"
#include "game/vip/vip_puzzle_controller.h"
#include "tests/test_stage.h"

namespace {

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

TEST(PackPlay, JudgesExtraWordsInEnglishWhateverTheTextsAre) {
    PackStage stage(1);
    CUtils::SetIDLanguage(1);
    DictionaryManager::Init();
    DictionaryManager::UpdateExtraWord([] {});
    stage.Step(0.1f);
    stage.Play(1);   // Of OR, M, N and A.
    EXPECT_TRUE(stage.Board().CheckAnswer("MORN"));
    EXPECT_FALSE(WordListController::GetExtraWord().empty());
    EXPECT_FALSE(stage.Board().CheckAnswer("OR"));
    DictionaryManager::Close();
}
