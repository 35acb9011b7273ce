/*
 * Searches for a crossword layout by building many at random and keeping the best. A try starts
 * with one word in PutFirst or with part of the best board in PutSome; PutRest hangs the other
 * words on it, and Finished moves the result to the top left corner and values it. The grid,
 * places_, waiting_ and bounds_ belong to the try at hand: Improve resets the first three, and
 * PutFirst or PutSome resets the bounds before the first Put.
 */
#include "tools/levelgen/board_layout.h"

#include <algorithm>
#include <array>
#include <numeric>

namespace {

constexpr int kMostRows = 8;
constexpr int kMostCols = CrosswordGrid::kSize;

// The side of a square in tenths of a canvas unit, by rows and columns: the board is 610 wide and
// 405 high. 0 for a grid that is too high.
constexpr auto kSquareSize = [] {
    constexpr int kGap = 40;
    // Sizes that the loops don't reach stay 0, which is below the least size of 1 that a search
    // without a board starts with.
    std::array<std::array<int, kMostCols + 1>, CrosswordGrid::kSize + 1> sizes{};
    for (int rows = 1; rows <= kMostRows; ++rows) {
        for (int cols = 1; cols <= kMostCols; ++cols) {
            // Each square but the last has a gap behind it, so one more gap makes all shares
            // equal. 5 rows and 7 columns give min(6140 / 7, 4090 / 5) - 40 = min(877, 818) - 40 =
            // 778.
            sizes[rows][cols] = std::min((6100 + kGap) / cols, (4050 + kGap) / rows) - kGap;
        }
    }
    return sizes;
}();

}   // namespace

std::optional<Board> BoardLayout::Find(const std::vector<std::string>& words, int tries,
                                       DeterministicRandom& random) {
    std::optional<Board> board;
    // A board with words on it never has the shape 0, so this rules out none.
    Improve(words, tries, 0, random, board);
    return board;
}

void BoardLayout::Improve(const std::vector<std::string>& words, int tries, Squares unlike,
                          DeterministicRandom& random, std::optional<Board>& best) {
    words_ = &words;
    // Squares may not get smaller than those of the best board. If that board has the unwanted
    // shape it sets no bar, and another may replace it even with a lower value.
    int leastSize = best && best->shape != unlike ? kSquareSize[best->rows][best->cols] : 1;
    for (int i = 0; i < tries; ++i) {
        grid_.Clear();
        places_.resize(words.size());
        waiting_.resize(words.size());
        std::iota(waiting_.begin(), waiting_.end(), 0);
        // Decides which words PutSome tries first, and which of equally long ones comes first in
        // PutFirst and PutRest.
        random.Shuffle(waiting_);
        // Most tries tear a part of the best board down and build it anew.
        if (best && i % 8 != 0)
            PutSome(*best, random);
        else
            PutFirst(random);
        // What was torn down may have joined two squares that touch.
        if (!PutRest(leastSize, random) || !grid_.HasExactlyTheAnswersAsRuns()) continue;
        Board board = Finished();
        if (board.shape == unlike) continue;
        // An equal value passes, so the search moves on among equally good boards instead of
        // staying with the first.
        if (best && board.value < best->value && best->shape != unlike) continue;
        leastSize = kSquareSize[board.rows][board.cols];
        best = std::move(board);
    }
}

void BoardLayout::PutFirst(DeterministicRandom& random) {
    const auto longest =
        std::ranges::max_element(waiting_, {}, [&](int word) { return (*words_)[word].size(); });
    const int word = *longest;
    waiting_.erase(longest);
    const int along = (CrosswordGrid::kSize - static_cast<int>((*words_)[word].size())) / 2;
    const int beside = 3 + random.Next(4);
    bounds_ = {};
    // Three of four first words lie across, as the board is wider than it is high.
    if (random.Next(4))
        Put(word, {CrosswordGrid::At(beside, along), Direction::Across});
    else
        Put(word, {CrosswordGrid::At(along, beside), Direction::Down});
}

void BoardLayout::PutSome(const Board& board, DeterministicRandom& random) {
    // Anywhere on the grid, so that it may grow to all sides.
    const int top = random.Next(CrosswordGrid::kSize - board.rows + 1);
    const int left = random.Next(CrosswordGrid::kSize - board.cols + 1);
    // Places of a finished board count from its own corner, so adding a new corner moves the whole
    // board and keeps its shape.
    const int corner = CrosswordGrid::At(top, left);
    const int count = static_cast<int>(waiting_.size());
    int wanted = 1 + random.Next(count - 1);
    bounds_ = {};
    // Goes round again as long as a word was put: one that crossed nothing in this pass may cross
    // a word that came after it. Every word but the first needs a crossing, so the part that is
    // kept hangs together.
    for (bool grows = true; grows && wanted > 0;) {
        grows = false;
        for (size_t i = 0; i < waiting_.size() && wanted > 0; ++i) {
            const int word = waiting_[i];
            CrosswordPlace place = board.places[word];
            place.start += corner;
            const bool isFirst = static_cast<int>(waiting_.size()) == count;
            if (!isFirst && !grid_.CountCrossings((*words_)[word], place.start, place.direction))
                continue;
            Put(word, place);
            // The next word moves into slot i, so i steps back; at 0 it wraps round, and ++i
            // brings it to 0 again.
            waiting_.erase(waiting_.begin() + static_cast<int>(i--));
            --wanted;
            grows = true;
        }
    }
}

// Each round puts one word: the first in order that fits anywhere, at its best place. Words that
// don't fit are passed over and get another chance in the next round, when there is more to cross.
// A round in which none fits fails the try.
bool BoardLayout::PutRest(int leastSize, DeterministicRandom& random) {
    // Long words first: short ones fit in anywhere.
    std::ranges::stable_sort(waiting_, std::ranges::greater(),
                             [&](int word) { return (*words_)[word].size(); });
    while (!waiting_.empty()) {
        int best = -1;
        size_t next = 0;
        CrosswordPlace bestPlace;
        for (; next < waiting_.size() && best < 0; ++next) {
            const std::string& word = (*words_)[waiting_[next]];
            for (Direction direction : {Direction::Across, Direction::Down}) {
                for (Squares starts = grid_.CrossingStarts(word, direction); starts;
                     starts &= starts - 1) {
                    const CrosswordPlace place{FirstSquare(starts), direction};
                    const CrosswordBounds wider =
                        bounds_.With(place, static_cast<int>(word.size()));
                    const int size = kSquareSize[wider.Rows()][wider.Cols()];
                    if (size < leastSize) continue;
                    // A crossing is worth 60 tenths of a unit, and chance can outweigh one: 700 +
                    // 60 + 75 = 835 beats 700 + 120 + 10 = 830. That keeps the tries from all
                    // building the same board.
                    const int value = size +
                                      60 * grid_.CountCrossings(word, place.start, direction) +
                                      random.Next(80);
                    if (value <= best) continue;
                    best = value;
                    bestPlace = place;
                }
            }
        }
        if (best < 0) return false;
        // The loop has stepped past the word that fitted.
        --next;
        Put(waiting_[next], bestPlace);
        waiting_.erase(waiting_.begin() + static_cast<int>(next));
    }
    return true;
}

// Grid, places and bounds change together here; taking the word out of waiting_ is left to the
// caller.
void BoardLayout::Put(int word, CrosswordPlace place) {
    const std::string& letters = (*words_)[word];
    grid_.Apply(letters, place.start, place.direction);
    places_[word] = place;
    bounds_ = bounds_.With(place, static_cast<int>(letters.size()));
}

Board BoardLayout::Finished() const {
    Board board{.places = places_, .rows = bounds_.Rows(), .cols = bounds_.Cols()};
    const int corner = CrosswordGrid::At(bounds_.top, bounds_.left);
    for (auto& place : board.places)
        place.start -= corner;
    // The squares move as far as the places did, so the same layout has the same shape wherever it
    // was built, and Improve can compare them.
    board.shape = grid_.Filled() >> corner;
    // Words that cross often take fewer squares.
    board.value = kSquareSize[board.rows][board.cols] - 20 * CountSquares(board.shape);
    return board;
}
