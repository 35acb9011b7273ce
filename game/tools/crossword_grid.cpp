/*
 * Keeps a crossword's squares as bit sets, so that one pass over a word's letters tests all its
 * starts at once. `CrossingStarts` offers places, `Apply` fills one and `Undo` takes it back; they
 * share what is filled, what is used in each direction and where each letter stands.
 * `CrosswordRows` needs none of this state and writes finished places as text.
 */
#include "game/tools/crossword_grid.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/to_text.h"

namespace {

constexpr Squares kOne = 1;

// All squares but the empty column.
constexpr Squares kBoard = [] {
    Squares board = 0;
    for (int row = 0; row < CrosswordGrid::kSize; ++row) {
        board |= ((kOne << CrosswordGrid::kSize) - 1) << CrosswordGrid::At(row, 0);
    }
    return board;
}();

}   // namespace

Squares CrosswordGrid::Covered(int length, int start, Direction direction) {
    static constexpr Squares kColumn = [] {
        Squares column = 0;
        for (int row = 0; row < kSize; ++row)
            column |= kOne << At(row, 0);
        return column;
    }();
    // Length 3 gives the three lowest bits across, and bits 0, `kStride` and 2 * `kStride` down.
    const Squares word = direction == Direction::Across
                             ? (kOne << length) - 1
                             : kColumn & ((kOne << (length * kStride)) - 1);
    return word << start;
}

Squares CrosswordGrid::CrossingStarts(Word word, Direction direction) const {
    const int step = Step(direction);
    const int across = kStride + 1 - step;
    // A new letter may not touch a filled square beside the word, or both would form an unwanted
    // run. The empty column keeps the shifts from joining one row's end to the next row's start.
    const Squares freeSquares = kBoard & ~(filled_ | filled_ << across | filled_ >> across);
    // A word may share a square only with one of the other direction.
    const Squares crossable = ~used_[static_cast<int>(direction)];

    Squares fits = kBoard;
    Squares crosses = 0;
    int offset = 0;
    for (char letter : word) {
        const Squares same = byLetter_[static_cast<uint8_t>(letter)] & crossable;
        fits &= (freeSquares | same) >> offset;
        // Collects starts with at least one shared letter. An empty grid therefore offers none,
        // and its first word must be placed without this method.
        crosses |= same >> offset;
        // Ends at the square behind the word: 4 for four letters across.
        offset += step;
    }
    // The squares before and behind the word stay empty.
    return fits & crosses & ~(filled_ << step) & ~(filled_ >> offset);
}

Squares CrosswordGrid::Apply(Word word, int start, Direction direction) {
    const Squares covered = Covered(static_cast<int>(word.size()), start, direction);
    const Squares wereEmpty = covered & ~filled_;
    filled_ |= covered;
    used_[static_cast<int>(direction)] |= covered;
    Squares square = kOne << start;
    for (char letter : word) {
        byLetter_[static_cast<uint8_t>(letter)] |= square;
        square <<= Step(direction);
    }
    // Crossings are left out: four letters with one crossing return three squares, which `Undo`
    // needs.
    return wereEmpty;
}

// Words must be undone in reverse order: a later one that crosses this one would lose its letter
// there with `wereEmpty`.
void CrosswordGrid::Undo(Word word, int start, Direction direction, Squares wereEmpty) {
    filled_ &= ~wereEmpty;
    used_[static_cast<int>(direction)] &= ~Covered(static_cast<int>(word.size()), start, direction);
    for (char letter : word)
        byLetter_[static_cast<uint8_t>(letter)] &= ~wereEmpty;
}

void CrosswordGrid::Clear() {
    filled_ = 0;
    used_[0] = used_[1] = 0;
    std::ranges::fill(byLetter_, 0);
}

bool CrosswordGrid::HasExactlyTheAnswersAsRuns() const {
    for (Direction direction : {Direction::Across, Direction::Down}) {
        const Squares used = used_[static_cast<int>(direction)];
        const int step = Step(direction);
        // Filled neighbours must both be used in the direction that joins them. Two across words
        // that touch one above the other fail, unless down words cover both squares.
        if ((filled_ & filled_ >> step) & ~(used & used >> step)) return false;
    }
    return true;
}

std::vector<std::string> CrosswordRows(std::span<const std::string> words,
                                       std::span<const CrosswordPlace> places) {
    struct Square {
        std::string_view letter;
        std::vector<int> words;   // Ascending.
    };
    std::vector<Square> squares(CrosswordGrid::kSize * CrosswordGrid::kStride);
    CrosswordBounds bounds;
    for (size_t i = 0; i < words.size(); ++i) {
        bounds = bounds.With(places[i], Letters::Length(words[i]));
        int at = places[i].start;
        for (std::string_view rest = words[i]; !rest.empty();
             at += CrosswordGrid::Step(places[i].direction)) {
            // A letter can take several bytes, so the square holds a view into `words`, and `at`
            // moves by letters.
            squares[at].letter = Letters::First(rest);
            squares[at].words.push_back(static_cast<int>(i));
            rest.remove_prefix(squares[at].letter.size());
        }
    }
    std::vector<std::string> rows;
    for (int row = bounds.top; row <= bounds.bottom; ++row) {
        std::string& text = rows.emplace_back();
        for (int col = bounds.left; col <= bounds.right; ++col) {
            const Square& square = squares[CrosswordGrid::At(row, col)];
            if (col > bounds.left) text += '|';
            if (square.words.empty()) {
                text += '-';
                continue;
            }
            text += square.letter;
            // The last index is the greatest. At an E, 3 and 7 give "E37", but 3 and 12 give
            // "E,3,12", as bare digits would be ambiguous.
            const bool needsCommas = square.words.back() > 9;
            for (int word : square.words) {
                if (needsCommas) text += ',';
                AppendText(text, word);
            }
        }
    }
    return rows;
}
