/*
 * Checks the rules of the board without any scene. The parser turns rows of text into a model of
 * cells and answers. The model gives out hints, and writes and restores its progress as one
 * character per cell. The judge weighs a word against a model, the rules of a mode and a few
 * facts, and the booster picks among hidden cells. Small boards and tables of cases carry the
 * tests, most of them on the crossed board built first.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "game/play/booster_pick.h"
#include "game/play/grid_parser.h"
#include "game/play/word_judge.h"

namespace {

// CAT across; TO and COD down from its last and first letter.
BoardModel Board() {
    // Fields are parted by bars, and a dash is a gap. After the letter stand the indexes of the
    // answers that use the square: C1,2 belongs to CAT (1) and COD (2). Cells are numbered row by
    // row without the gaps, so C, A, T are 0 to 2, the O of COD is 3, the O of TO is 4 and D is 5.
    const std::string rows[] = {"C1,2|A1|T0,1", "O2|-|O0", "D2|-|-"};
    return GridParser::Parse("TO|CAT|COD|", rows);
}

void Show(BoardModel& board, int answer) {
    for (int i : board.CellsOf(answer))
        board.cells[i].shown = true;
}

TEST(GridParser, ReadsSquaresAndTheOrderOfAnswers) {
    const BoardModel board = Board();
    EXPECT_EQ(board.rows, 3);
    EXPECT_EQ(board.columns, 3);
    EXPECT_EQ(board.answers, (std::vector<std::string>{"TO", "CAT", "COD"}));
    // The lines stand in another order than the answers: CAT and COD, which begin at cell 0, come
    // before TO, which begins at cell 2.
    EXPECT_EQ(board.lines, (std::vector<std::vector<int>>{{0, 1, 2}, {0, 3, 5}, {2, 4}}));
    EXPECT_EQ(board.ShortestAnswerLength(), 2);
}

TEST(GridParser, ReadsLettersBeyondAscii) {
    // Indexes of one digit may also stand without a comma: 01 means answers 0 and 1.
    const std::string rows[] = {"é0|t0|é01|-", "-|-|ß1|-"};
    const BoardModel board = GridParser::Parse("ÉTÉ|éß", rows);
    ASSERT_EQ(board.cells.size(), 4u);
    EXPECT_EQ(board.cells[0].letter, "É");
    // This letter has no single capital in the usual case mapping, so it stays as it is while the
    // others are raised.
    EXPECT_EQ(board.cells[3].letter, "ß");
    EXPECT_EQ(board.ContainAnswer("été"), 0);
    // Lengths count letters, not bytes: in UTF-8 the second answer takes four bytes.
    EXPECT_EQ(board.ShortestAnswerLength(), 2);
    EXPECT_EQ(GridParser::OneRow("Œuf").cells.size(), 3u);
}

TEST(GridParser, RefusesRowsOfDifferentLength) {
    const std::string rows[] = {"C0|A0|T0", "O0|-"};
    // One row of the wrong length empties the whole board, so an empty list of cells is the sign
    // of a failed parse.
    EXPECT_TRUE(GridParser::Parse("CAT", rows).cells.empty());
}

TEST(BoardModel, HintsFirstLettersOfAllAnswersFirst) {
    BoardModel board = Board();
    std::string order;
    // A hint is only a proposal. The cell must be shown before the next question, or the same one
    // would come again and the loop would not end.
    for (int cell = board.HintCell(); cell >= 0; cell = board.HintCell()) {
        board.cells[cell].shown = true;
        order += board.cells[cell].letter;
    }
    // C begins CAT and COD, and T begins TO. The rest follows by cell number: A, O, O, D.
    EXPECT_EQ(order, "CTAOOD");
    EXPECT_TRUE(board.IsWinGame());
}

TEST(BoardModel, KeepsItsStoredForm) {
    BoardModel board = Board();
    // Progress that shows nothing is refused, and so is the next one, with five characters for six
    // cells.
    EXPECT_FALSE(board.Restore("000000"));
    EXPECT_FALSE(board.Restore("10000"));
    // 0 is a hidden cell and 1 a shown one; other characters stand for badges. The unknown x is
    // read as no badge and does not spoil the rest.
    ASSERT_TRUE(board.Restore("1234x0"));
    EXPECT_TRUE(board.cells[0].shown);
    EXPECT_EQ(board.cells[1].badge, TypeCell::BEE);
    EXPECT_EQ(board.cells[3].badge, TypeCell::STAR);
    EXPECT_EQ(board.cells[4].badge, TypeCell::NONE);
    board.cells[4].badge = TypeCell::TUESDAY;
    board.cells[5].badge = TypeCell::GIFT;
    EXPECT_EQ(board.Progress(), "1234a0");

    // The loop ends at the first value without a name, so a new kind of badge is tested as soon as
    // it has one.
    for (int kind = 0; !EnumName(static_cast<TypeCell>(kind)).empty(); ++kind) {
        const auto badge = static_cast<TypeCell>(kind);
        if (badge == TypeCell::GIFT) continue;   // Never stored.
        board.cells[4].badge = badge;
        ASSERT_TRUE(board.Restore(board.Progress()));
        EXPECT_EQ(board.cells[4].badge, badge);
    }
}

TEST(BoardModel, KnowsProgressThatIsNotItsOwn) {
    struct Case {
        std::string progress;
        std::vector<std::string> found;
        bool agrees;
    };
    // A found word must be an answer with all its cells shown: 110000 lacks the T of CAT. A board
    // without any progress agrees here, although Restore refuses it.
    for (const Case& c :
         {Case{"111000", {"cat"}, true}, Case{"000000", {}, true}, Case{"11100", {}, false},
          Case{"110000", {"cat"}, false}, Case{"111000", {"dog"}, false}}) {
        EXPECT_EQ(Board().Agrees(c.progress, c.found), c.agrees) << c.progress;
    }
}

TEST(WordJudge, TellsWhatAWordIsWorth) {
    BoardModel board = Board();   // Answers of two and three letters,
    Show(board, 1);               // CAT is known.
    const std::string longRows[] = {"T0|O0|A0|D0"};
    const BoardModel longBoard = GridParser::Parse("TOAD", longRows);
    const WordJudge::Facts known{.inDictionary = true, .level = 5};
    const WordJudge::Facts unknown{.inDictionary = false, .level = 5};
    struct Case {
        std::string word;
        const BoardModel& board;
        const ModeRules& rules;
        WordJudge::Facts facts;
        Verdict verdict;
        bool lengthNotice = false;
        bool tellsShort = false;
    };
    // ACT is in the dictionary but no answer. It is extra by the main rules once the first level
    // is passed, extra in packs even before that, and wrong in trivia. The length notice comes
    // where no answer has the word's length, as with the four letters of TACO against two and
    // three, but not on level 1.
    const Case cases[] = {
        {"", board, kMainRules, known, Verdict::Nothing},
        {"Cod", board, kMainRules, known, Verdict::Answer},
        {"cat", board, kMainRules, known, Verdict::Repeated},
        {"TAC", board, kMainRules, unknown, Verdict::Wrong},
        {"ACT", board, kMainRules, known, Verdict::Extra},
        {"ACT",
         board,
         kMainRules,
         {.inDictionary = true, .firstLevelPassed = false},
         Verdict::Wrong},
        {"ACT",
         board,
         kPackRules,
         {.inDictionary = true, .firstLevelPassed = false},
         Verdict::Extra},
        {"ACT", board, kTriviaRules, known, Verdict::Wrong},
        {"AT", board, kMainRules, known, Verdict::Wrong},
        {"TACO", board, kMainRules, unknown, Verdict::Wrong, true},
        {"TACO", board, kMainRules, {.inDictionary = false, .level = 1}, Verdict::Wrong},
        {"ADO", longBoard, kMainRules, known, Verdict::TooShort},
        {"OTA", longBoard, kMainRules, unknown, Verdict::Wrong, true, true},
        {"OT", longBoard, kMainRules, unknown, Verdict::Wrong, true, false},
        {"OTA", longBoard, kTriviaRules, unknown, Verdict::Wrong, true, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.word);
        const Judgement judgement = WordJudge::Judge(c.word, c.board, c.rules, c.facts);
        EXPECT_EQ(judgement.verdict, c.verdict);
        EXPECT_EQ(judgement.lengthNotice, c.lengthNotice);
        EXPECT_EQ(judgement.tellsShort, c.tellsShort);
    }
}

TEST(WordJudge, HelpsAfterThreeSingleLettersInARow) {
    WordJudge judge;
    std::string told;
    for (const char* word : {"A", "B", "C", "D", "E", "AB", "F", "G", "H"})
        told += judge.CountsAsLostTouch(word, false) ? '!' : '.';
    // The third single letter, C, is told and the count begins again. D and E make two, AB clears
    // them, and so H is the next third one.
    EXPECT_EQ(told, "..!.....!");
    EXPECT_FALSE(judge.CountsAsLostTouch("A", true));
}

TEST(BoosterPick, ShowsAllOfAFewAndNeverAllOfMany) {
    Random random(7);
    struct Case {
        int hidden, least, most;
    };
    // Up to three hidden cells are all taken. Beyond that at least three are taken, at most five,
    // and at least one stays hidden: four cells give three, five give three or four.
    for (const Case& c : {Case{2, 2, 2}, Case{3, 3, 3}, Case{4, 3, 3}, Case{5, 3, 4}, Case{6, 3, 5},
                          Case{30, 3, 5}}) {
        std::vector<int> hidden(c.hidden);
        std::iota(hidden.begin(), hidden.end(), 0);
        for (int round = 0; round < 50; ++round) {
            std::vector<int> picked = BoosterPick::Rocket(hidden, random);
            EXPECT_GE(static_cast<int>(picked.size()), c.least);
            EXPECT_LE(static_cast<int>(picked.size()), c.most);
            // Sorting brings equal cells side by side, where a cell picked twice is found.
            std::ranges::sort(picked);
            EXPECT_EQ(std::ranges::adjacent_find(picked), picked.end());
        }
    }
}

}   // namespace
