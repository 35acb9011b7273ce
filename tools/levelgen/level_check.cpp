#include "tools/levelgen/level_check.h"

#include <algorithm>
#include <iostream>
#include <map>
#include <set>

#include "engine/core/letters.h"
#include "engine/core/to_text.h"
#include "game/play/levels/game_level_loader.h"
#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/word_rest.h"

namespace {

constexpr int kMostRows = 8;
constexpr int kMostCols = 10;
constexpr int kWheelDistance = 300;   // Levels between two equal wheels, where there are enough.
constexpr int kFirstCounted = 200;    // From here on a word's share counts.
constexpr int kMostPermille = 30;

struct Square {
    std::string letter;   // Empty for an empty square.
    std::vector<int> answers;
};

// The board as the text describes it.
struct Grid {
    std::vector<std::vector<Square>> rows;

    explicit Grid(const GameLevel& level) {
        for (const auto& text : level.dataGrid) {
            auto& row = rows.emplace_back();
            for (std::string_view cell : SplitLevelText(text)) {
                Square& square = row.emplace_back();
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
        const auto Take = [&](const Square& square) {
            if (!square.letter.empty()) return run.push_back(&square);
            if (run.size() > 1) runs.push_back(run);
            run.clear();
        };
        const Square end;
        for (const auto& row : rows) {
            for (const Square& square : row)
                Take(square);
            Take(end);
        }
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
        if (!word.starts_with(pieces[i])) continue;
        auto others = pieces;
        others.erase(others.begin() + static_cast<int>(i));
        if (Spells(std::move(others), word.substr(pieces[i].size()))) return true;
    }
    return false;
}

class SetCheck {
public:
    SetCheck(const Lexicon& lexicon, Course course, const LevelSet& set,
             const std::map<int, LevelJsonData>& chosen)
        : lexicon_(lexicon), course_(course), set_(set), chosen_(chosen) {}

    int Run() {
        for (index_ = 0; index_ < set_.levels; ++index_) {
            const auto level = GameLevelLoader::LoadFromJson(set_.folder, index_, index_ % 10,
                                                             course_ == Course::Main);
            if (level)
                CheckLevel(*level);
            else
                Fault("can't be loaded");
        }
        for (const auto& [word, uses] : uses_) {
            const int counted = set_.levels - kFirstCounted;
            if (uses * 1000 >= counted * kMostPermille) {
                Fault(Join("too many of the levels hold ", word, ": ", uses));
            }
        }
        return faults_;
    }

private:
    void Fault(const std::string& text) {
        if (++faults_ <= 20) std::cerr << set_.folder << ' ' << index_ + 1 << ": " << text << '\n';
    }

    void CheckLevel(const GameLevel& level) {
        std::vector<std::string> answers;
        for (std::string_view answer : SplitLevelText(level.answers))
            answers.emplace_back(answer);
        CheckWords(answers);
        CheckGrid(level, answers);
        CheckWheel(level, answers);
    }

    void CheckWords(const std::vector<std::string>& answers) {
        for (const auto& answer : answers) {
            const std::string letters = ToLetters(answer);
            if (!lexicon_.IsAnswer(letters) && !chosen_.contains(index_ + 1))
                Fault(answer + " is not among the answers");
            if (!lexicon_.IsValid(letters)) Fault(answer + " is not in the dictionary");
            if (lexicon_.IsBlocked(letters)) Fault(answer + " is blocked");
            if (index_ >= kFirstCounted) ++uses_[answer];
        }
        auto sorted = answers;
        std::ranges::sort(sorted);
        if (std::ranges::adjacent_find(sorted) != sorted.end()) Fault("an answer comes twice");
        std::string key;
        for (const auto& answer : sorted)
            key += answer + '|';
        if (!answerSets_.insert(std::move(key)).second) Fault("its answers have come before");
        const std::string repetition = words_.FindRepetition(index_, answers);
        if (!repetition.empty()) Fault(repetition);
        words_.Add(index_, answers);
    }

    void CheckGrid(const GameLevel& level, const std::vector<std::string>& answers) {
        const Grid grid(level);
        if (grid.rows.size() > kMostRows || grid.rows.front().size() > kMostCols) {
            Fault("its board is too large");
        }
        CheckRuns(grid, answers);
        CheckSquares(grid, answers);
    }

    void CheckRuns(const Grid& grid, const std::vector<std::string>& answers) {
        // Every run is an answer, and all squares of an answer lie in one run.
        std::vector<int> runsOf(answers.size());
        std::vector<bool> crosses(answers.size());
        for (const auto& run : grid.Runs()) {
            std::string word;
            for (const Square* square : run)
                word += square->letter;
            const auto found = std::ranges::find(answers, word);
            if (found == answers.end()) {
                Fault(word + " stands on the board and is no answer");
                continue;
            }
            const int answer = static_cast<int>(found - answers.begin());
            ++runsOf[answer];
            for (const Square* square : run) {
                if (!std::ranges::count(square->answers, answer)) Fault(word + " misses a square");
                if (square->answers.size() > 1) crosses[answer] = true;
            }
        }
        for (size_t i = 0; i < answers.size(); ++i) {
            if (runsOf[i] != 1) Fault(answers[i] + " doesn't stand in one line");
            if (!crosses[i]) Fault(answers[i] + " crosses no other answer");
        }
    }

    void CheckSquares(const Grid& grid, const std::vector<std::string>& answers) {
        size_t letters = 0;
        size_t indexes = 0;
        for (const auto& answer : answers)
            letters += Letters::Length(answer);
        std::string shape;
        for (const auto& row : grid.rows) {
            for (const Square& square : row) {
                indexes += square.answers.size();
                shape += square.letter.empty() ? '-' : 'x';
            }
            shape += '|';
        }
        if (letters != indexes) Fault("a square belongs to a foreign answer");
        if (shape == lastShape_) Fault("its board has the shape of the one before");
        lastShape_ = shape;
    }

    void CheckWheel(const GameLevel& level, const std::vector<std::string>& answers) {
        std::vector<std::string> pieces = WheelPieces(level.word, course_);
        if (course_ == Course::Pack) {
            const auto isLong = [](const std::string& piece) { return piece.size() > 1; };
            const auto longPiece = std::ranges::find_if(pieces, isLong);
            if (std::ranges::count_if(pieces, isLong) != 1) {
                Fault("not one piece has two or more letters");
                return;
            }
            for (const auto& answer : answers) {
                if (answer.find(*longPiece) == std::string::npos)
                    Fault(answer + " lacks " + *longPiece);
            }
        }
        for (const auto& answer : answers) {
            if (!Spells(pieces, answer)) Fault(level.word + " doesn't spell " + answer);
        }
        const int count = static_cast<int>(pieces.size());
        for (const auto& arrangement : FirstArrangements(course_, index_, count)) {
            if (count > 3 && ShowsAnswer(pieces, arrangement, answers)) {
                Fault("its wheel shows an answer at first");
            }
        }
        CheckCrude(level, pieces);
        std::ranges::sort(pieces);
        std::string key;
        for (const auto& piece : pieces)
            key += piece + '|';
        const auto [last, isNew] = lastWheel_.try_emplace(key, index_);
        if (!isNew && index_ - last->second < kWheelDistance) {
            Fault(Join("its wheel is that of level ", last->second + 1));
        }
        last->second = index_;
    }

    // Some letters show a crude word in whatever order.
    void CheckCrude(const GameLevel& level, const std::vector<std::string>& pieces) {
        const int shown = CountCrude(pieces, lexicon_.Crude(), course_, index_);
        if (shown == 0) return;
        LevelJsonData cleaner{.word = level.word, .answers = level.answers};
        HideCrudeWords(cleaner, lexicon_.Crude(), course_, index_);
        if (cleaner.word != level.word)
            Fault("its wheel shows more crude words than " + cleaner.word);
        else
            std::cout << set_.folder << ' ' << index_ + 1 << ": no order of " << level.word
                      << " is clean\n";
    }

    const Lexicon& lexicon_;
    const Course course_;
    const LevelSet& set_;
    const std::map<int, LevelJsonData>& chosen_;   // May hold any valid word.
    int index_ = 0;
    int faults_ = 0;
    std::map<std::string, int> uses_;
    std::set<std::string> answerSets_;
    WordRest words_;
    std::map<std::string, int> lastWheel_;
    std::string lastShape_;
};

}   // namespace

int CheckSet(const Lexicon& lexicon, Course course, const LevelSet& set,
             const ChosenLevels& chosen) {
    return SetCheck(lexicon, course, set, chosen.Of(std::string(set.folder))).Run();
}
