/*
 * Tests two quizzes against their real data and rules. The trivia part checks that each question
 * can be played as a level, then follows an event through its runs, prizes, continues and losses.
 * The grammar part goes through all questions and through the levels that unlock them. PlayerStage
 * puts a player at a chosen level, on which both depend, and coins are settled before a balance is
 * compared.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "game/level_flow/play_controller.h"
#include "game/play/levels/game_level_loader.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/word_spelling_quiz.h"
#include "tests/packaged_files.h"
#include "tests/test_stage.h"

namespace {

// A player on that level, counted from 0.
struct PlayerStage : TestStage {
    explicit PlayerStage(int level) {
        // Made before any test loads a scene or looks for dialogs.
        DonotDestroyOnLoad::Create();
        StandOn(level);
    }
    void StandOn(int level) {
        // Splits the running number into world, sub-world and level. What is unlocked is set to
        // the same place, so that this is also the furthest the player has come.
        const Position at = Position::At(level);
        Prefs::SetCurrentPosition(at);
        Prefs::unlockedWorld = at.world;
        Prefs::unlockedSubWorld = at.subWorld;
        Prefs::unlockedLevel = at.level;
    }
};

}   // namespace

TEST(Trivia, AsksWhatCanBeAnswered) {
    constexpr size_t kLeast[] = {40, 60, 100};
    for (int language = 0; language < 3; ++language) {
        const DataMiniGame data = DataMiniGame::Read(language);
        std::set<std::string> asked;
        std::set<std::pair<int, std::string>> answers;
        size_t count[3] = {};
        for (const MiniGameQuestion& row : data.questions) {
            SCOPED_TRACE(row.question);
            ++count[row.landmark];
            EXPECT_TRUE(asked.insert(row.question).second);
            // An answer may come again at another landmark, but not within one; a question may not
            // come twice in its language.
            EXPECT_TRUE(answers.insert({row.landmark, row.answer}).second) << row.answer;
            EXPECT_LE(Letters::Length(row.question), 50);
            const int letters = Letters::Length(row.answer);
            EXPECT_TRUE(letters >= 3 && letters <= 8) << row.answer;
            EXPECT_EQ(row.answer, Letters::Upper(row.answer));
            // Compared in capitals and anywhere in the text, so that "category" would give away
            // CAT as well.
            EXPECT_EQ(Letters::Upper(row.question).find(row.answer), std::string::npos);
            const GameLevel level = row.Level();
            // Builds the board that the answer is played on; nullopt means that no error was found
            // in it.
            EXPECT_EQ(
                GameLevelLoader::GetLevelError(level.word, level.answers, level.dataGrid, true),
                std::nullopt);
        }
        for (int landmark = 0; landmark < 3; ++landmark)
            EXPECT_GE(count[landmark], kLeast[landmark]);
        EXPECT_TRUE(data.HasEvent());
    }
}

// Its letters could be put in no order that hides it.
TEST(Trivia, AsksNothingWithoutAnAnswer) {
    PackagedFiles files;
    // The first row ends after its question. It has to be left out without taking the complete row
    // after it along.
    files.Add("assets/MiniGame/questions_en.tsv",
              "landmark\tquestion\tanswer\n0\tWhat is lost?\n0\tWhat purrs?\tCAT\n");
    const DataMiniGame data = DataMiniGame::Read(0);
    ASSERT_EQ(data.questions.size(), 1u);
    EXPECT_EQ(data.questions[0].answer, "CAT");
    // Holds the index of the landmark's last question, not their number: 0 stands for one
    // question.
    EXPECT_EQ(data.dataMiniGames[0], 0);
}

TEST(Trivia, LeadsPastThreeLandmarksToTheNextEvent) {
    PlayerStage stage(49);
    EXPECT_FALSE(MiniGameEvent::MayBegin());
    stage.StandOn(50);
    ASSERT_TRUE(MiniGameEvent::MayBegin());
    MiniGameEvent::Begin();
    EXPECT_FALSE(MiniGameEvent::MayBegin());

    const int coins = CurrencyController::GetBalance();
    std::set<int> asked;
    for (int run = 1; run <= 9; ++run) {
        SCOPED_TRACE(run);
        const int questions = MiniGameEvent::QuestionsInRun();
        // Two runs of 2 questions, three of 3 and four of 4 make 4 + 9 + 16 = 29, all of them
        // different. Each group leads past one landmark, hence the passes after runs 2, 5 and 9.
        EXPECT_EQ(questions, run <= 2 ? 2 : run <= 5 ? 3 : 4);
        for (int i = 1; i <= questions; ++i) {
            EXPECT_TRUE(asked.insert(MiniGameEvent::Draw()).second);
            // True with the last answer of a run, which completes it.
            EXPECT_EQ(MiniGameEvent::CountAnswer(), i == questions);
        }
        const MiniGameEvent::Advance advance = MiniGameEvent::ShowRuns();
        EXPECT_EQ(advance.to - advance.from, 1);
        EXPECT_EQ(advance.passes, run == 2 || run == 5 || run == 9);
        EXPECT_EQ(advance.ticket > 0, run == 9);
        // The first call has already shown this run's advance, so a second one must not give the
        // ticket again.
        EXPECT_EQ(MiniGameEvent::ShowRuns().ticket, 0);   // Opened again.
    }
    CurrencyController::SettleAll();
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 500);
    EXPECT_EQ(MiniGameEvent::Spins(), 2);
    EXPECT_TRUE(MiniGameEvent::IsComplete());

    // It ends after two days; spins stay. The next one wants thirty more levels.
    Clock::SetVirtual(Clock::Now().AddDays(3));
    EXPECT_FALSE(MiniGameEvent::MayBegin());
    stage.StandOn(80);
    ASSERT_TRUE(MiniGameEvent::MayBegin());
    MiniGameEvent::Begin();
    EXPECT_EQ(MiniGameEvent::Landmark(), 0);
    EXPECT_EQ(MiniGameEvent::Spins(), 2);
}

TEST(Trivia, AsksAllBeforeAnyComesAgain) {
    PlayerStage stage(60);
    MiniGameEvent::Begin();
    // The entry is the last index, so one more gives the number of questions. That many draws must
    // all differ, and the next one can only repeat.
    const int all = DataMiniGame::Current().dataMiniGames[0] + 1;
    std::set<int> asked;
    for (int i = 0; i < all; ++i)
        asked.insert(MiniGameEvent::Draw());
    EXPECT_EQ(static_cast<int>(asked.size()), all);
    EXPECT_TRUE(asked.contains(MiniGameEvent::Draw()));
}

TEST(Trivia, SellsThreeContinuesALandmark) {
    PlayerStage stage(60);
    MiniGameEvent::Begin();
    EXPECT_FALSE(MiniGameEvent::MayContinue());   // There is nothing to hold.
    // One answer in the run is enough to have something worth continuing for.
    MiniGameEvent::CountAnswer();
    for (int price : {25, 50, 100}) {
        ASSERT_TRUE(MiniGameEvent::MayContinue());
        MiniGameEvent::TakeContinue();
        // Read after the continue was taken: 25 once the first is gone, then 50, then 100. After
        // the third no more are sold.
        EXPECT_EQ(MiniGameEvent::ContinuePrice(), price);
    }
    EXPECT_FALSE(MiniGameEvent::MayContinue());
}

// The key is often pressed again while the dialog leaves.
TEST(Trivia, LosesARunOnce) {
    PlayerStage stage(60);
    MiniGameEvent::Begin();
    MiniGameEvent::CountAnswer();
    Scenes::Load(Const::INDEX_SCENE_MINI_GAME);
    // Nobody plays, and after this time the run counts as lost.
    stage.Step(25);
    ASSERT_TRUE(DialogController::instance->IsDialogShowing(DialogType::LoseMiniGame));
    int boardsLeft = 0;
    // Counts how often the board is left. Three presses a tenth of a second apart may do it once;
    // a second time would end the run twice.
    PlayController::OnEndGame.Connect(stage.TheWorld().Root(), [&] { ++boardsLeft; });
    for (int press = 0; press < 3; ++press) {
        Input::Push({.kind = InputEvent::Kind::Back});
        stage.Step(0.1f);
    }
    stage.Step(4);
    EXPECT_EQ(boardsLeft, 1);
    EXPECT_TRUE(DialogController::instance->IsDialogShowing(DialogType::MiniGame));
    // The answer counted at the start is lost with the run.
    EXPECT_EQ(MiniGameEvent::Answered(), 0);
}

TEST(GrammarQuiz, HasOneRightAnswerEach) {
    PlayerStage stage(0);
    std::set<std::string> asked;
    int places[3] = {};
    // A wrong answer also moves on to the next question, so the loop ends when Next() has none
    // left.
    for (; const auto* question = WordSpellingQuiz::Next(); WordSpellingQuiz::Answer(false)) {
        SCOPED_TRACE(question->question);
        EXPECT_TRUE(asked.insert(question->question).second);
        EXPECT_EQ(std::ranges::count(question->question, '_'), 1);
        EXPECT_LE(question->question.size(), 60u);
        EXPECT_EQ(std::set(question->answerOptions.begin(), question->answerOptions.end()).size(),
                  3u);
        ++places[question->answerIndex];
    }
    EXPECT_EQ(asked.size(), 94u);
    // 94 questions over three places make about 31 each. Between 30 and 32 are allowed, so that no
    // place is the better guess.
    for (int count : places)
        EXPECT_NEAR(count, 31, 1);
}

TEST(GrammarQuiz, OpensWithTheLevels) {
    struct Case {
        int level;   // From 0.
        int unlocked;
        int next;
        float progress;
    };
    // Questions unlock at levels 3, 8, 15 and 25, then every ten levels. Progress is the way
    // between two such steps: at level 7 it is (7 - 3) / (8 - 3) = 0.8. Level 905 brings the 94th
    // and last question; beyond it the steps go on, but the number stays, as at 2000, halfway from
    // 1995 to 2005.
    for (const Case& c :
         {Case{2, 0, 3, 2 / 3.0f}, Case{3, 3, 8, 0}, Case{7, 3, 8, 0.8f}, Case{8, 4, 15, 0},
          Case{15, 5, 25, 0}, Case{24, 5, 25, 0.9f}, Case{25, 6, 35, 0}, Case{894, 92, 895, 0.9f},
          Case{905, 94, 915, 0}, Case{2000, 94, 2005, 0.5f}}) {
        SCOPED_TRACE(c.level);
        PlayerStage stage(c.level);
        EXPECT_EQ(WordSpellingQuiz::Waiting(), c.unlocked);
        EXPECT_EQ(WordSpellingQuiz::NextLevel(), c.next);
        EXPECT_NEAR(WordSpellingQuiz::Progress(), c.progress, 0.001f);
        // Nothing waits here that could be answered.
        if (c.unlocked == 0) continue;
        const int coins = CurrencyController::GetBalance();
        WordSpellingQuiz::Answer(true);
        WordSpellingQuiz::Answer(false);
        CurrencyController::SettleAll();
        // Of the two answers only the right one pays, 5 coins, but each uses up a waiting
        // question.
        EXPECT_EQ(CurrencyController::GetBalance(), coins + 5);
        EXPECT_EQ(WordSpellingQuiz::Waiting(), c.unlocked - 2);
    }
}
