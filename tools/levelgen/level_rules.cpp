/*
 * Judges one level at a time: LevelRules::FaultsOf has a LevelCheck look at the level alone and,
 * only if that finds nothing, compares it with the levels recorded by Add. The comparison rests on
 * keys that ignore order, on a table of board shapes and on a count of each answer's uses.
 * FaultsOf has to be asked while the level itself isn't recorded, since the count adds one for the
 * candidate. Remove undoes an Add of the same level at the same index.
 */
#include "tools/levelgen/level_rules.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/to_text.h"
#include "game/play/levels/game_level_loader.h"
#include "tools/levelgen/letter_order.h"

namespace {

constexpr int kMostRows = 8;
constexpr int kMostCols = 10;
constexpr int kWheelRest = 299;      // Levels until a wheel may return.
// An index from 0, so the first level that counts is number 201 for the player.
constexpr int kFirstCounted = 200;   // From here on a word's share counts.
constexpr int kMostPermille = 30;

struct Square {
    std::string letter;   // Empty for an empty square.
    // Places in the level's list of answers; two or more where answers cross.
    std::vector<int> answers;
};

// The board as the text describes it.
struct Grid {
    std::vector<std::vector<Square>> rows;

    explicit Grid(const LevelJsonData& level) {
        for (const auto& text : level.dataGrid) {
            auto& row = rows.emplace_back();
            for (std::string_view cell : SplitLevelText(text)) {
                Square& square = row.emplace_back();
                // A cell of a single letter marks an empty square. One in use has its letter first
                // and the indexes of its answers behind it.
                if (Letters::Length(cell) == 1) continue;
                square.letter = Letters::First(cell);
                square.answers = AnswerIndexes(cell.substr(square.letter.size()));
            }
        }
    }

    // The runs of two or more letters, across or down, each with the squares it takes.
    std::vector<std::vector<const Square*>> Runs() const {
        std::vector<std::vector<const Square*>> runs;
        std::vector<const Square*> run;
        // Collects letters until an empty square closes the run. A run of one is dropped, since it
        // is only a letter of a word in the other direction.
        const auto Take = [&](const Square& square) {
            if (!square.letter.empty()) return run.push_back(&square);
            if (run.size() > 1) runs.push_back(run);
            run.clear();
        };
        // Put behind each line, so that a run touching the edge is closed and doesn't go on in the
        // next line. Being empty it is never stored; the pointers that are stored lead into this
        // Grid, which has to outlive the runs.
        const Square end;
        for (const auto& row : rows) {
            for (const Square& square : row)
                Take(square);
            Take(end);
        }
        // The first row gives the width, so there must be a first row, and none may be shorter
        // than it.
        for (size_t col = 0; col < rows.front().size(); ++col) {
            for (const auto& row : rows)
                Take(row[col]);
            Take(end);
        }
        return runs;
    }
};

// Whether the pieces, each used once, can be put in a row that gives the word.
bool Spells(std::vector<std::string> pieces, std::string_view word) {
    if (word.empty()) return true;
    for (size_t i = 0; i < pieces.size(); ++i) {
        // The first piece that fits may be the wrong one. For ST from the pieces S and ST, taking
        // S leaves T, which ST doesn't begin; only the next turn of the loop, with ST, succeeds.
        if (!word.starts_with(pieces[i])) continue;
        auto others = pieces;
        others.erase(others.begin() + static_cast<int>(i));
        if (Spells(std::move(others), word.substr(pieces[i].size()))) return true;
    }
    return false;
}

std::vector<std::string> AnswersOf(const LevelJsonData& level) {
    const auto answers = SplitLevelText(level.answers);
    return {answers.begin(), answers.end()};
}

// The same for the same texts in whatever order.
std::string KeyOf(std::vector<std::string> texts) {
    std::ranges::sort(texts);
    std::string key;
    // The bar behind each text keeps different lists apart: AB and C give AB|C|, while A and BC
    // give A|BC|.
    for (const auto& text : texts)
        key += text + '|';
    return key;
}

std::string ShapeOf(const LevelJsonData& level) {
    std::string shape;
    // The loop holds a reference to a member of the temporary Grid, and that keeps the whole Grid
    // alive until the loop ends.
    for (const auto& row : Grid(level).rows) {
        for (const Square& square : row)
            shape += square.letter.empty() ? '-' : 'x';
        shape += '|';
    }
    return shape;
}

// What a level is by itself.
class LevelCheck {
public:
    LevelCheck(const Lexicon& lexicon, Course course, int index, const LevelJsonData& level)
        : lexicon_(lexicon),
          course_(course),
          index_(index),
          level_(level),
          answers_(AnswersOf(level)) {}

    // Goes from what the later steps rely on to the finer points, and stops early where they would
    // make no sense. The faults are moved out at the end, so a LevelCheck serves for one Run.
    std::vector<std::string> Run(bool isChosen) {
        const auto error = GameLevelLoader::GetLevelError(level_.word, level_.answers,
                                                          level_.dataGrid, course_ == Course::Main);
        if (error) return {"it can't be loaded: " + *error};
        CheckWords(isChosen);
        auto sorted = answers_;
        std::ranges::sort(sorted);
        // CheckRuns looks an answer up by its text and would credit both copies to the first, so a
        // repeated answer has to be stopped before it.
        const auto twice = std::ranges::adjacent_find(sorted);
        if (twice != sorted.end()) return {*twice + " comes twice"};
        CheckGrid();
        CheckWheel();
        return std::move(faults_);
    }

private:
    template <class... Parts>
    void Fault(const Parts&... parts) {
        faults_.push_back(Join(parts...));
    }

    void CheckWords(bool isChosen) {
        for (const auto& answer : answers_) {
            // Throws for a letter that has no index, which ends the check with an exception
            // instead of a fault.
            const std::string letters = ToLetters(answer);
            if (!lexicon_.IsAnswer(letters) && !isChosen)
                Fault(answer, " is not among the answers");
            if (!lexicon_.IsValid(letters)) Fault(answer, " is not in the dictionary");
            if (lexicon_.IsBlocked(letters)) Fault(answer, " is blocked");
        }
    }

    void CheckGrid() {
        const Grid grid(level_);
        if (grid.rows.size() > kMostRows || grid.rows.front().size() > kMostCols) {
            Fault("its board is too large");
        }
        CheckRuns(grid);
        CheckSquares(grid);
    }

    void CheckRuns(const Grid& grid) {
        // Every run is an answer, and all squares of an answer lie in one run.
        std::vector<int> runsOf(answers_.size());
        std::vector<bool> crosses(answers_.size());
        for (const auto& run : grid.Runs()) {
            std::string word;
            for (const Square* square : run)
                word += square->letter;
            const auto found = std::ranges::find(answers_, word);
            if (found == answers_.end()) {
                Fault(word, " stands on the board and is no answer");
                continue;
            }
            const int answer = static_cast<int>(found - answers_.begin());
            ++runsOf[answer];
            for (const Square* square : run) {
                if (!std::ranges::count(square->answers, answer)) Fault(word, " misses a square");
                // A square that names two answers is a crossing. The other answer gets its own
                // mark when its run comes up.
                if (square->answers.size() > 1) crosses[answer] = true;
            }
        }
        for (size_t i = 0; i < answers_.size(); ++i) {
            // None means that the answer is missing or broken by a gap, two that it stands there
            // twice.
            if (runsOf[i] != 1) Fault(answers_[i], " doesn't stand in one line");
            if (!crosses[i]) Fault(answers_[i], " crosses no other answer");
        }
    }

    void CheckSquares(const Grid& grid) {
        size_t letters = 0;
        size_t indexes = 0;
        for (const auto& answer : answers_)
            letters += Letters::Length(answer);
        for (const auto& row : grid.rows)
            for (const Square& square : row)
                indexes += square.answers.size();
        // If CheckRuns found no fault, each square of a run names that run's answer, so one index
        // too many shows in the sum. CAT and TEN crossing in the T have 6 letters, and 6 indexes
        // on 5 squares.
        if (letters != indexes) Fault("a square belongs to a foreign answer");
    }

    void CheckWheel() {
        const std::vector<std::string> pieces = WheelPieces(level_.word, course_);
        if (pieces.size() > kWheelRoom)
            return Fault("its wheel has ", pieces.size(), " letters, and room for ", kWheelRoom);
        if (course_ == Course::Pack) {
            const auto isLong = [](const std::string& piece) { return piece.size() > 1; };
            const auto longPiece = std::ranges::find_if(pieces, isLong);
            // Past this count longPiece is known to point at a piece, so the loop below may
            // dereference it.
            if (std::ranges::count_if(pieces, isLong) != 1)
                return Fault("not one piece has two or more letters");
            for (const auto& answer : answers_) {
                if (answer.find(*longPiece) == std::string::npos)
                    Fault(answer, " lacks ", *longPiece);
            }
        }
        for (const auto& answer : answers_) {
            if (!Spells(pieces, answer)) Fault(level_.word, " doesn't spell ", answer);
        }
        if (pieces.size() > 3 && ShowsAnswerAtFirst(pieces, answers_, course_, index_))
            Fault("its wheel shows an answer at first");
        // HideCrudeWords changes the level it gets, so it works on a copy, and a wheel that comes
        // back as it was passes. WriteBlock makes the same call, with the level's index in the
        // set, as its last step before writing.
        LevelJsonData cleaner{.word = level_.word, .answers = level_.answers};
        HideCrudeWords(cleaner, lexicon_.Crude(), course_, index_);
        if (cleaner.word != level_.word)
            Fault("its wheel shows more crude words than ", cleaner.word);
    }

    const Lexicon& lexicon_;
    const Course course_;
    const int index_;
    const LevelJsonData& level_;
    const std::vector<std::string> answers_;
    std::vector<std::string> faults_;
};

}   // namespace

// With 200 levels or fewer counted_ is not positive, but then no index reaches kFirstCounted and
// it isn't used.
LevelRules::LevelRules(const Lexicon& lexicon, Course course, int levels)
    : lexicon_(lexicon), course_(course), counted_(levels - kFirstCounted), shapes_(levels + 2) {}

std::vector<std::string> LevelRules::FaultsOf(int index, const LevelJsonData& level,
                                              bool isChosen) const {
    std::vector<std::string> faults = LevelCheck(lexicon_, course_, index, level).Run(isChosen);
    if (!faults.empty()) return faults;
    const auto answers = AnswersOf(level);
    if (index >= kFirstCounted) {
        for (const auto& answer : answers) {
            const auto uses = uses_.find(answer);
            // The added one stands for this level. With 1200 levels 1000 are counted, and a word
            // in 29 of them is refused: 30 * 1000 >= 1000 * 30. A word without an entry passes
            // untested, so even in a small set a first use is allowed.
            if (uses != uses_.end() && (uses->second + 1) * 1000 >= counted_ * kMostPermille)
                faults.push_back(Join("too many levels hold ", answer));
        }
    }
    if (answerSets_.HasOtherLevelNear(KeyOf(answers), index, 0))
        faults.emplace_back("another level has its answers");
    // The key sorts the pieces, so the same letters in another order count as the same wheel.
    if (wheels_.HasOtherLevelNear(KeyOf(WheelPieces(level.word, course_)), index, kWheelRest))
        faults.push_back(Join("its letters stand in a level fewer than ", kWheelRest + 1, " away"));
    const std::string repetition = words_.FindRepetition(index, answers);
    if (!repetition.empty()) faults.push_back(repetition);
    const std::string shape = ShapeOf(level);
    // Level i is kept at i + 1, so these are the levels before and after it. An entry that is
    // still empty matches no board, because ShapeOf writes a bar for each row.
    if (shape == shapes_[index] || shape == shapes_[index + 2])
        faults.emplace_back("its board has the shape of a neighbour's");
    return faults;
}

void LevelRules::Add(int index, const LevelJsonData& level) {
    const auto answers = AnswersOf(level);
    wheels_.Add(KeyOf(WheelPieces(level.word, course_)), index);
    answerSets_.Add(KeyOf(answers), index);
    words_.Add(index, answers);
    shapes_[index + 1] = ShapeOf(level);
    if (index < kFirstCounted) return;
    for (const auto& answer : answers)
        ++uses_[answer];
}

// Needs the very level that Add got for this index: keys and counts are worked out from it anew,
// and other answers would lower counts that aren't theirs.
void LevelRules::Remove(int index, const LevelJsonData& level) {
    const auto answers = AnswersOf(level);
    wheels_.Remove(KeyOf(WheelPieces(level.word, course_)), index);
    answerSets_.Remove(KeyOf(answers), index);
    words_.Remove(index, answers);
    shapes_[index + 1].clear();
    if (index < kFirstCounted) return;
    for (const auto& answer : answers)
        --uses_[answer];
}
