/*
 * Plays a small crossword board through its public calls and checks which letters stand open, what
 * has been saved at that moment, and what the board takes from or reports to the game around it.
 * Open() destroys the running board and builds another from the preferences, so a test that opens
 * twice sees what was really stored. The stage moves time on, which lets tests look into the
 * middle of a bee's flight. The saved board is a text with one digit per cell, and several tests
 * read it digit by digit.
 */
#include "game/play/word_region.h"

#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/play/cell.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/items/board_bees.h"
#include "game/play/items/board_squirrel.h"
#include "game/play/items/squirrel.h"
#include "game/play/play_host.h"
#include "game/play/solved_level.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_progress.h"
#include "tests/play/crossed_level.h"
#include "tests/ready_ads.h"
#include "tests/test_stage.h"

namespace {

class Host : public PlayHost {
public:
    int acorns = 0, offers = 0, won = 0;

    void AddAcorn(int count) override { acorns += count; }
    void OfferHints() override { ++offers; }
    void LevelWon() override { ++won; }
};

// The newest level is the fifth. A board opened again finds what the last one left.
class WordRegionTest : public testing::Test {
protected:
    WordRegionTest() {
        Prefs::currentLevel = 4;
        // Equal to currentLevel, so this is the newest level. With 5 here the same board would be
        // an older one, and its saved cells would be ignored.
        Prefs::unlockedLevel = 4;
        CUtils::SetIsShowGuideLevelOne(true);
        CUtils::SetIDLanguage(0);
        // The order of the five letters on the wheel. A saved board is taken up again only while
        // this order fits its wheel.
        Prefs::SetPanWordIndexes(0, 0, 4, {4, 2, 0, 1, 3});
    }

    WordRegion& Open() {
        // The last board has to be gone before the next one opens, hence the frame in between. A
        // reference from an earlier Open() must not be used after this.
        if (WordRegion::instance) WordRegion::instance->Destroy();
        stage.Frames(1);
        WordRegion& board = stage.Open<WordRegion>("word_region");
        board.Load(kCrossedLevel);
        board.Run(board.Enter());
        stage.Step(2);
        return board;
    }
    static std::string Shown(const WordRegion& board) {
        std::string letters;
        for (const BoardCell& cell : board.Model().cells)
            letters += cell.shown ? cell.letter : ".";
        return letters;
    }

    TestStage stage;
    Host host;
};

TEST_F(WordRegionTest, KeepsTheHalfPlayedBoard) {
    WordRegion& board = Open();
    // DOC has the right letters but is no answer. Lower case counts as well, and an answer that
    // was found before is refused the second time.
    EXPECT_FALSE(board.CheckAnswer("DOC"));
    EXPECT_TRUE(board.CheckAnswer("cod"));
    EXPECT_FALSE(board.CheckAnswer("COD"));
    // CAT lies on cells 0 to 2, COD on 0, 3 and 5, TO on 2 and 4. So COD alone sets the digits 0,
    // 3 and 5.
    EXPECT_EQ(CUtils::GetDataProcessLevel(), "100101");   // At once: a kill loses nothing.
    EXPECT_EQ(Shown(Open()), "C..O.D");
}

TEST_F(WordRegionTest, BeginsAfreshWhenTheSavedBoardIsAnother) {
    struct Case {
        const char* what;
        std::function<void()> change;
    };
    // Each case changes one thing after COD was found. Five digits cannot belong to six cells, nor
    // a wheel of three letters to a level with five.
    const Case cases[] = {
        {"language", [] { CUtils::SetIDLanguage(1); }},
        {"size", [] { CUtils::SetDataProcessLevel("10010"); }},
        {"wheel",
         [] {
             Prefs::SetPanWordIndexes(0, 0, 4, {0, 1, 2});
         }},
        {"older level", [] { Prefs::unlockedLevel = 5; }},
        {"found word", [] { WordListController::AddToExtraWord({.word = "DOG", .level = 4}); }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        Open().CheckAnswer("COD");
        c.change();
        EXPECT_EQ(Shown(Open()), "......");
        // Puts everything back, so that the next round differs by its own change alone.
        CUtils::SetIDLanguage(0);
        Prefs::unlockedLevel = 4;
        Prefs::SetPanWordIndexes(0, 0, 4, {});
    }
}

TEST_F(WordRegionTest, MovesThePlayerOnOncePerSolvedBoard) {
    for (bool killed : {false, true}) {   // Or else left, before anything follows the last letter.
        SCOPED_TRACE(killed);
        // The first round leads from 4 to 5, the second from 5 to 6, so the second also shows that
        // the first moved on by exactly one.
        const int before = Prefs::unlockedLevel;
        Prefs::currentLevel = before;
        WordRegion& board = Open();
        for (const char* word : {"CAT", "COD", "TO"})
            board.CheckAnswer(word);
        EXPECT_TRUE(board.LevelComplete());
        EXPECT_EQ(CUtils::GetDataProcessLevel(), "");
        EXPECT_TRUE(Prefs::GetPanWordIndexes(0, 0, before).empty());   // One more for each level.
        EXPECT_EQ(Prefs::currentLevel, before);
        // The board goes first: the step to the next level has to work without it, from what was
        // stored when the last answer was found.
        board.Destroy();
        killed ? SolvedLevel::Advance() : Scenes::onUnloading();   // The next start.
        EXPECT_EQ(Prefs::currentLevel, before + 1);
        EXPECT_EQ(Prefs::unlockedLevel, before + 1);
    }
    EXPECT_EQ(host.won, 2);
}

TEST_F(WordRegionTest, TakesHintsFromTheStockBeforeCoins) {
    WordRegion& board = Open();
    Prefs::AcornNumHintEarn = 1;
    Prefs::numHint = 1;
    CurrencyController::SetBalance(100);
    struct Case {
        int acornHints, hints, coins, offers;
        std::string shown;
    };
    // Each round is one click. The earned hint pays for C, the stocked one for T, the 100 coins
    // for A, and the fourth click finds nothing to pay with: it opens no letter and makes an offer
    // instead.
    for (const Case& c : {Case{0, 1, 100, 0, "C....."}, Case{0, 0, 100, 0, "C.T..."},
                          Case{0, 0, 0, 0, "CAT..."}, Case{0, 0, 0, 1, "CAT..."}}) {
        board.HintClick();
        EXPECT_EQ(Prefs::AcornNumHintEarn, c.acornHints);
        EXPECT_EQ(Prefs::numHint, c.hints);
        EXPECT_EQ(CurrencyController::GetBalance(), c.coins);
        EXPECT_EQ(host.offers, c.offers);
        EXPECT_EQ(Shown(board), c.shown);
    }
    EXPECT_EQ(host.acorns, 1);   // For the answer that the last hint completed.
}

TEST_F(WordRegionTest, OffersALetterToWhoIsStuckAndPoor) {
    struct Case {
        int level, coins;
        bool adReady;
        int offers;
    };
    // Only the first case meets all conditions. Each of the others misses one: the level is 19,
    // the coins reach 100, or no ad is ready.
    for (const Case& c : {Case{20, 99, true, 1}, Case{19, 99, true, 0}, Case{20, 100, true, 0},
                          Case{20, 99, false, 0}}) {
        SCOPED_TRACE(Join(c.level, " ", c.coins, " ", c.adReady));
        ReadyAds ads(c.adReady);
        Prefs::currentSubWorld = 1;
        // In subworld 1 the stored index is 11 less than the level's number: 9 stands for level
        // 20, and 8 for level 19.
        Prefs::currentLevel = c.level - 11;
        CurrencyController::SetBalance(c.coins);
        WordRegion& board = Open();
        int offers = 0;
        board.Listen(PlayEvents::onLetterOffered, [&](Cell& cell, bool) {
            ++offers;
            cell.ToggleAdsInCell(false);
        });
        // Five wrong answers are too few for an offer. The nine after them are enough for one, and
        // would show a second if it came too early.
        for (int i = 0; i < 5; ++i)
            board.CheckAnswer("DOC");
        EXPECT_EQ(offers, 0);
        for (int i = 0; i < 9; ++i)
            board.CheckAnswer("DOC");
        EXPECT_EQ(offers, c.offers);   // The next one waits until this is gone.
        EXPECT_EQ(
            std::ranges::count_if(board.Cells(), [](auto& cell) { return cell->IsHasReward5s; }),
            c.offers);
    }
}

TEST_F(WordRegionTest, SavesWhatABeeBringsWhenItSetsOut) {
    CurrencyController::SetBee(1);
    WordRegion& board = Open();
    board.Run(board.bees->Send());
    stage.Step(0.55f);   // It is in the air.
    EXPECT_EQ(CurrencyController::GetBee(), 0);
    // The bee goes to CAT: its first cell is already saved as shown (1), and the other two as
    // holding an item (2), though nothing has landed yet.
    EXPECT_EQ(CUtils::GetDataProcessLevel(), "122000");
    stage.Step(3);
    EXPECT_EQ(Shown(Open()), "C.....");
    EXPECT_TRUE(WordRegion::instance->CellAt(1).itemEvent);
}

// While a bee sets out the player goes on: it takes an answer that is still open, or stays.
TEST_F(WordRegionTest, SendsNoBeeToWhatWasFoundMeanwhile) {
    for (bool solves : {false, true}) {
        SCOPED_TRACE(solves);
        CurrencyController::SetBee(3);
        WordRegion& board = Open();
        board.Run(board.bees->Send());
        stage.Step(0.4f);
        board.CheckAnswer("CAT");
        if (solves) board.CheckAnswer("COD");
        if (solves) board.CheckAnswer("TO");
        stage.Step(5);
        // With CAT found on the way, COD and TO are still open and take a bee each: 3 - 2 = 1. On
        // a solved board all three stay.
        EXPECT_EQ(CurrencyController::GetBee(), solves ? 3 : 1);
    }
}

TEST_F(WordRegionTest, ScattersCoinsWhenABeeFindsTheSquirrel) {
    CurrencyController::SetBee(1);
    WordRegion& board = Open();
    board.CellAt(0).InitState(TypeCell::SQUIRREL);   // Where the bee shows the letter.
    board.Run(board.bees->Send());
    stage.Step(0.55f);
    // Cell 0 is saved as shown and no longer as the squirrel's, cells 1 and 2 hold the bee's
    // items, and the three remaining cells have coins (5).
    EXPECT_EQ(CUtils::GetDataProcessLevel(), "122555");   // The player's, whatever follows.
    stage.Step(3);
    EXPECT_TRUE(board.GetInChildren<Squirrel>().empty());
}

TEST_F(WordRegionTest, LetsTheSquirrelHopAndScatterItsCoins) {
    WordRegion& board = Open();
    board.squirrel->Place();
    // The digit 3 marks the squirrel's cell, so its place in the text is the cell's index.
    const auto squirrel = [&] { return CUtils::GetDataProcessLevel().find('3'); };
    ASSERT_NE(squirrel(), std::string::npos);
    // It hops on with every answer, until its own is found.
    for (const char* word : {"CAT", "COD", "TO"}) {
        const size_t before = squirrel();
        const int answer = board.Model().ContainAnswer(word);
        // Worked out before the answer is given, because the squirrel moves or vanishes with it.
        const bool caught = board.Model().cells[before].IsPartOf(answer);
        board.CheckAnswer(word);
        if (caught) {
            const std::string saved = CUtils::GetDataProcessLevel();
            EXPECT_EQ(saved.find_first_not_of("15"), std::string::npos) << saved;
            return;
        }
        // It may stay only when no plain cell is left. After CAT and COD just cell 4 is closed,
        // and that belongs to TO, so the last word catches it at the latest.
        EXPECT_TRUE(squirrel() != before || board.Model().PlainCells().empty());
        stage.Step(1);
    }
    FAIL() << "nobody caught the squirrel";
}

}   // namespace
