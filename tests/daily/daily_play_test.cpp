/*
 * Plays daily puzzles in a running game and checks the board, the stored day, the streak and the
 * scene that follows. OpenDay names a day and loads the daily scene, answers then go through the
 * current board, and stepping the stage lets delayed effects and scene changes happen. The results
 * are read from the controller and the preferences, which the tests share with the game. The last
 * test uses a whole game on a test device, so that a second run can start from what the first one
 * saved.
 */
#include <gtest/gtest.h>

#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/daily/daily_main_controller.h"
#include "game/daily/daily_word_region.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_quests.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

namespace {

// Serves as the stage's current day: opening it adds no retry and solving it lengthens the streak,
// unlike the day before.
const DateTime kToday = DateTime::Of(2026, 12, 22);

void OpenDay(DateTime day) {
    // Must be set before the load, because the scene takes its day from here.
    DailyChallengeController::IndexDayClick = day;
    Scenes::Load(Const::INDEX_SCENE_DAILY);
}

DailyChallengeDayData Stored(DateTime day) {
    return DailyChallengeController::instance->GetDayData(day);
}

struct DailyStage : TestStage {
    explicit DailyStage(DateTime day = kToday) {
        CUtils::SetIsShowGuideLevelOne(true);
        DonotDestroyOnLoad::Create();
        Play(day);
    }
    void Play(DateTime day) {
        OpenDay(day);
        Step(2);
    }
    BoardBase& Board() { return *BoardBase::current; }
    void Solve(size_t answers = 99) {
        // A copy, so the loop doesn't depend on the board's own list while answers change the
        // game. Asking for more answers than there are solves the whole board.
        const auto all = Board().Model().answers;
        for (size_t i = 0; i < std::min(answers, all.size()); ++i)
            Board().CheckAnswer(all[i]);
    }
};

// The answers that have a butterfly now, and fail when one has two.
std::vector<int> WithButterflies(const BoardModel& board) {
    std::vector<int> answers;
    for (const BoardCell& cell : board.cells) {
        // Cells already shown don't count, as their butterfly is no longer waiting. The first
        // answer of the cell stands for the butterfly, so meeting the same number twice means two
        // on one answer.
        if (cell.badge != TypeCell::GIFT || cell.shown) continue;
        EXPECT_EQ(std::ranges::count(answers, cell.answers.front()), 0);
        answers.push_back(cell.answers.front());
    }
    return answers;
}

}   // namespace

// In our levels an answer's number says nothing about its place on the board.
TEST(DailyBoard, LaysAButterflyForEachOneCaught) {
    DailyStage stage;
    for (int day = 1; day <= 12; ++day) {
        SCOPED_TRACE(day);
        stage.Play(DateTime::Of(2026, 12, day));
        // A reference, so the counts below follow the board as it changes. The answers are copied,
        // because they get shuffled.
        const BoardModel& board = stage.Board().Model();
        std::vector<std::string> order = board.answers;
        Random::shared.Shuffle(std::span(order));
        EXPECT_EQ(WithButterflies(board).size(), 3u);
        for (const std::string& answer : order) {
            const size_t before = WithButterflies(board).size();
            const int had = DailyWordRegion::instance->ItemCollected();
            stage.Board().CheckAnswer(answer);
            const int all = DailyWordRegion::instance->ItemCollected();
            const size_t after = WithButterflies(board).size();
            EXPECT_LE(after, before);
            // Caught and waiting butterflies together can't outnumber the answers, as each answer
            // has at most one.
            EXPECT_LE(all + after, board.answers.size());
            // None may get lost: with 3 waiting and none caught, catching one must leave at least
            // 2 waiting. The sum may grow when another is laid in its place.
            EXPECT_GE(all + static_cast<int>(after), had + static_cast<int>(before));
        }
        EXPECT_EQ(Stored(DateTime::Of(2026, 12, day)).ti,
                  DailyWordRegion::instance->ItemCollected());
    }
}

TEST(DailyBoard, ComesBackAsItWasLeft) {
    DailyStage stage;
    stage.Solve(2);
    stage.Step(1);
    // A copy, since the other day's board takes the place of this one.
    const BoardModel before = stage.Board().Model();
    const int caught = DailyWordRegion::instance->ItemCollected();
    stage.Play(DateTime::Of(2026, 12, 1));
    // A fresh day starts at 0 and doesn't inherit the count of the day left before it.
    EXPECT_EQ(DailyWordRegion::instance->ItemCollected(), 0);
    stage.Play(kToday);
    const BoardModel& board = stage.Board().Model();
    for (size_t i = 0; i < board.cells.size(); ++i)
        EXPECT_EQ(board.cells[i].shown, before.cells[i].shown);
    auto with = WithButterflies(board), had = WithButterflies(before);
    // Sorted, because only the answers with a butterfly must match, not the cells that carry them.
    std::ranges::sort(with);
    std::ranges::sort(had);
    EXPECT_EQ(with, had);
    EXPECT_EQ(DailyWordRegion::instance->ItemCollected(), caught);
}

TEST(DailyScene, CountsADayOnceAndLeadsToTheCalendar) {
    struct Case {
        DateTime day;
        int streak;
    };
    for (const Case& c : {Case{kToday, 8}, Case{DateTime::Of(2026, 12, 21), 7}}) {
        SCOPED_TRACE(c.streak);
        DailyStage stage(c.day);
        Prefs::CountDailyStreak = 7;
        Prefs::MaxDailyStreak = 7;
        // Opening a past day notes a retry at once, while a day opened on its own date gets none.
        EXPECT_EQ(Stored(c.day).dr.size(), c.day == kToday ? 0u : 1u);
        stage.Solve();
        // Checked without a step in between: the day and the streak are recorded with the last
        // answer, before the scene leaves for home.
        EXPECT_TRUE(Stored(c.day).c);
        EXPECT_EQ(Prefs::CountDailyStreak.Get(), c.streak);
        EXPECT_EQ(Prefs::MaxDailyStreak.Get(), c.streak);
        EXPECT_EQ(CUtils::IsPlayedDailyChalleger(), c.day == kToday);
        EXPECT_EQ(Prefs::numDailyInGameAchivement, 1);
        stage.Step(6);
        EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_HOME);
        EXPECT_TRUE(DialogController::instance->IsDialogShowing(DialogType::DailyChallenge));
    }
}

// Solved shortly after midnight, a day doesn't lengthen the streak, but doesn't end it either.
TEST(DailyScene, KeepsTheStreakOverMidnight) {
    const NoPrompts quiet;
    // SolvedLater gives one answer before midnight and the rest after it. Left gives one answer
    // and then goes home.
    enum End { SolvedInTime, SolvedLater, Left };
    for (End end : {SolvedInTime, SolvedLater, Left}) {
        SCOPED_TRACE(end);
        DailyStage stage;
        Prefs::CountDailyStreak = 7;
        stage.Solve(end == SolvedInTime ? 99 : 1);
        Clock::SetNow(kToday.AddDays(1));
        // Gives the running game time to notice the new date while the board is still open.
        stage.Step(2);
        if (end == SolvedLater) stage.Solve();
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        // From 7, solving in time gives 8, solving late keeps 7, and leaving the day ends the
        // streak at 0. The two days that follow add one each, so the first case goes on to 9 and
        // 10.
        const int kept = end == SolvedInTime ? 8 : end == SolvedLater ? 7 : 0;
        EXPECT_EQ(Prefs::CountDailyStreak, kept);
        for (int day : {1, 2}) {   // The second one begins while home stays open.
            stage.Play(kToday.AddDays(day));
            stage.Solve();
            stage.Step(6);
            EXPECT_EQ(Prefs::CountDailyStreak, kept + day);
            Clock::SetNow(kToday.AddDays(day + 1));
            stage.Step(2);
        }
    }
}

TEST(DailyScene, KeepsItsDayUnderACalendar) {
    DailyStage stage;
    stage.Solve(1);
    DialogController::instance->ShowDialog(DialogType::DailyChallenge, DialogShow::STACK);
    stage.Step(1);
    // The calendar changes the shared day while the board is open. The result must still go to the
    // day the board was opened for.
    DailyChallengeController::IndexDayClick = DateTime::Of(2026, 12, 3);   // Touched there.
    stage.Solve();
    EXPECT_TRUE(Stored(kToday).c);
    EXPECT_FALSE(Stored(DateTime::Of(2026, 12, 3)).c);
}

TEST(DailyScene, TheFirstVisitAsksForAWordWithAButterfly) {
    DailyStage stage;
    const BoardModel& board = stage.Board().Model();
    // Read once before any answer. A different word, here the first or else the second, must leave
    // the guide waiting for the same one.
    const int asked = DailyWordRegion::instance->FirstWithButterfly();
    const auto isExplained = [] {
        return DialogController::instance->IsDialogShowing(DialogType::DailyCollect);
    };
    stage.Board().CheckAnswer(board.answers[asked == 0 ? 1 : 0]);
    stage.Step(4);
    EXPECT_TRUE(DailyMainController::instance->IsGuiding());
    stage.Board().CheckAnswer(board.answers[asked]);
    // Already set by the answer itself, before the dialog appears, so leaving early doesn't bring
    // the guide back.
    EXPECT_TRUE(CUtils::IsFirstPlayDaily());
    stage.Step(4);
    EXPECT_FALSE(DailyMainController::instance->IsGuiding());
    EXPECT_TRUE(isExplained());
    stage.Play(kToday);
    EXPECT_FALSE(DailyMainController::instance->IsGuiding());
}

TEST(DailyScene, AFullBoardThatWasKeptEndsItsDayAtOnce) {
    DailyStage stage;
    DailyChallengeDayData day = Stored(kToday);
    // One 1 for each cell makes the board full, though the day isn't marked as completed yet.
    day.SetDataLevel(std::string(stage.Board().Model().cells.size(), '1'));
    DailyChallengeController::instance->SetDayData(day);
    stage.Play(kToday);
    EXPECT_TRUE(Stored(kToday).c);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_HOME);
}

TEST(DailyScene, AMissingLevelLeadsHome) {
    const NoPrompts quiet;
    // Lies long before the first puzzle, which is that of 1 January 2025, so there is no level to
    // load.
    DailyStage stage(DateTime::Of(2000, 1, 1));
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_HOME);
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
}

TEST(DailyScene, SurvivesAKillAtAnyMoment) {
    // The kill falls right after the last answer or during the steps that follow it.
    for (float moment : {0.0f, 1.0f, 2.5f, 4.0f}) {
        SCOPED_TRACE(moment);
        TestDevice device;
        int caught = 0;
        {
            TestGame game(device.Data());
            CUtils::SetIDLanguage(0);
            OpenDay(Clock::Now().Date());
            game.Step(2);
            for (const std::string& answer : std::vector(BoardBase::current->Model().answers))
                BoardBase::current->CheckAnswer(answer);
            caught = DailyWordRegion::instance->ItemCollected();
            game.Step(moment);
            // Comes while the game still exists, so that the game's regular end can't do the
            // saving. The block then ends the first run before the second one starts on the same
            // data.
            device.Kill();
        }
        TestGame game(device.Data());
        EXPECT_TRUE(Stored(Clock::Now().Date()).c);
        EXPECT_EQ(Stored(Clock::Now().Date()).ti, caught);
        EXPECT_EQ(Prefs::CountDailyStreak, 1);
        // Equal to the day's count, so the butterflies were added exactly once, whichever moment
        // the kill came at.
        EXPECT_EQ(Prefs::butterflyProcess, caught);
    }
}
