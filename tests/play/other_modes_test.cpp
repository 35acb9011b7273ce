/*
 * Plays one board class under the rules of daily, pack and trivia levels. The derived board
 * supplies the rules and keeps its progress in a string of its own. Each case first puts marks
 * into the main level's storage, then plays its words to the end and checks that these marks are
 * untouched and that the full board was told once.
 */
#include <gtest/gtest.h>

#include "engine/core/scene_class.h"
#include "game/play/board_base.h"
#include "game/play/found/word_list_controller.h"
#include "game/state/cutils_play.h"
#include "tests/test_stage.h"

namespace {

// What a mode adds to the core: its rules, where its progress lies, and what follows the last word.
class OtherBoard : public BoardBase {
public:
    // Shared by all boards of the class, because the stage creates them without arguments. It must
    // be set before the board is added.
    static inline const ModeRules* rules = &kMainRules;
    std::string saved;
    int filled = 0;

    const ModeRules& Rules() const override { return *rules; }
    std::string StoredProgress() override { return saved; }
    void StoreProgress(const std::string& progress) override { saved = progress; }
    void OnFull() override { ++filled; }
};
SCENE_CLASS(OtherBoard, BoardBase)

// A found answer belongs to the main level that is half played.
TEST(OtherModes, PlayTheSameBoardByTheirOwnRules) {
    // T belongs to both answers, so the cells are C, A, T, O. CAT first gives 1110, TO first gives
    // 0011.
    const GameLevel crossed{.name = "Level_1",
                            .word = "CATO",
                            .answers = "TO|CAT",
                            .dataGrid = {"C1|A1|T01", "-|-|O0"}};
    // Without a grid the answer lies in a single row, which gives 111 for its three letters.
    const GameLevel question{.name = "", .word = "TCA", .answers = "cat", .dataGrid = {}};
    struct Case {
        const ModeRules& rules;
        const GameLevel& level;
        std::vector<std::string> words;
        std::string afterFirst;
        bool keepsFound;
    };
    for (const Case& c : {Case{kDailyRules, crossed, {"cat", "TO"}, "1110", false},
                          Case{kPackRules, crossed, {"TO", "CAT"}, "0011", false},
                          Case{kTriviaRules, question, {"CAT"}, "111", true}}) {
        SCOPED_TRACE(static_cast<int>(c.rules.mode));
        TestStage stage;
        CUtils::SetIsShowGuideLevelOne(true);
        // Stands for a half played main level; storing any other progress there would replace it.
        CUtils::SetDataProcessLevel("0123");
        WordListController::AddToExtraWord({.word = "DOG"});
        OtherBoard::rules = &c.rules;
        auto& board = stage.Add<OtherBoard>();
        board.Load(c.level);
        stage.Step(1);
        EXPECT_FALSE(board.CheckAnswer("TAC"));
        for (const std::string& word : c.words) {
            EXPECT_TRUE(board.CheckAnswer(word));
            // Asked after the first word only, before a second one completes the board. In trivia
            // the first word is also the last.
            if (word == c.words.front()) {
                EXPECT_EQ(board.Model().Progress(), c.afterFirst);
            }
        }
        EXPECT_EQ(board.filled, 1);
        EXPECT_EQ(CUtils::GetDataProcessLevel(), "0123");
        // The extra word DOG does not count as an answer, so this list stays empty in daily and
        // pack levels.
        EXPECT_EQ(!WordListController::GetAnswerProcess().empty(), c.keepsFound);
    }
}

}   // namespace
