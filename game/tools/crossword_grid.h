#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// A set of squares, one bit a square.
using Squares = unsigned __int128;

inline int CountSquares(Squares squares) {
    return std::popcount(static_cast<uint64_t>(squares)) +
           std::popcount(static_cast<uint64_t>(squares >> 64));
}
// Of a set that isn't empty.
inline int FirstSquare(Squares squares) {
    const auto low = static_cast<uint64_t>(squares);
    return low ? std::countr_zero(low)
               : 64 + std::countr_zero(static_cast<uint64_t>(squares >> 64));
}

enum class Direction { Across, Down };

// Where a word stands.
struct CrosswordPlace {
    int start = 0;   // The square of its first letter, see `CrosswordGrid::At`.
    Direction direction = Direction::Across;
};

// A crossword under construction on 10 × 10 squares. A word has one byte for each letter, a number
// below the count given to the constructor. All squares where a word fits are found at once, by
// shifting sets of squares.
class CrosswordGrid {
public:
    using Word = std::string_view;
    static constexpr int kSize = 10;
    // One more column, always empty, keeps words from running on into the next row.
    static constexpr int kStride = kSize + 1;

    explicit CrosswordGrid(int letterKinds) : byLetter_(letterKinds) {}

    static constexpr int At(int row, int col) { return row * kStride + col; }
    static constexpr int Step(Direction direction) {
        return direction == Direction::Across ? 1 : kStride;
    }
    // The squares of a word that begins at `start`.
    static Squares Covered(int length, int start, Direction direction);

    // The first squares from which the word crosses another one and touches none beside or behind
    // it.
    Squares CrossingStarts(Word word, Direction direction) const;
    int CountCrossings(Word word, int start, Direction direction) const {
        return CountSquares(Covered(static_cast<int>(word.size()), start, direction) & filled_);
    }

    // Returns the squares that were empty before, for Undo.
    Squares Apply(Word word, int start, Direction direction);
    void Undo(Word word, int start, Direction direction, Squares wereEmpty);
    void Clear();

    Squares Filled() const { return filled_; }
    bool Holds(int square, char letter) const {
        return (byLetter_[static_cast<uint8_t>(letter)] >> square) & 1;
    }
    // Whether no two squares touch unless a word runs through both.
    bool HasExactlyTheAnswersAsRuns() const;

private:
    Squares filled_ = 0;
    Squares used_[2] = {};            // Squares that a word across, or down, runs through.
    std::vector<Squares> byLetter_;   // Squares that hold each letter.
};

// The rectangle that words take; at first an empty one.
struct CrosswordBounds {
    int top = CrosswordGrid::kSize;
    int left = CrosswordGrid::kSize;
    int bottom = -1;
    int right = -1;

    CrosswordBounds With(CrosswordPlace place, int length) const {
        const int last = place.start + (length - 1) * CrosswordGrid::Step(place.direction);
        return {std::min(top, place.start / CrosswordGrid::kStride),
                std::min(left, place.start % CrosswordGrid::kStride),
                std::max(bottom, last / CrosswordGrid::kStride),
                std::max(right, last % CrosswordGrid::kStride)};
    }
    int Rows() const { return bottom - top + 1; }
    int Cols() const { return right - left + 1; }
};

// The rows of a level's `dataGrid`, no larger than the words need: each square is "-", or its
// letter followed by the numbers of the words that run through it. Takes the words in UTF-8.
std::vector<std::string> CrosswordRows(std::span<const std::string> words,
                                       std::span<const CrosswordPlace> places);
