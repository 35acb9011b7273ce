#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/tools/crossword_grid.h"
#include "game/tools/deterministic_random.h"

// Where the words of a level stand.
struct Board {
    std::vector<CrosswordPlace> places;   // One for each word.
    int rows = 0;
    int cols = 0;
    int value = 0;       // The better board has more.
    Squares shape = 0;   // Its filled squares; the board touches the top and the left edge.
};

// Lays words out as a crossword that fills the board's wide rectangle with large squares.
class BoardLayout {
public:
    explicit BoardLayout(int letterKinds) : grid_(letterKinds) {}

    // The best board of that many tries; none if all failed.
    std::optional<Board> Find(const std::vector<std::string>& words, int tries,
                              DeterministicRandom& random);
    // Makes a better board of this one, whose shape is not `unlike`.
    void Improve(const std::vector<std::string>& words, int tries, Squares unlike,
                 DeterministicRandom& random, std::optional<Board>& board);

private:
    void PutFirst(DeterministicRandom& random);
    void PutSome(const Board& board, DeterministicRandom& random);
    bool PutRest(int leastSize, DeterministicRandom& random);
    void Put(int word, CrosswordPlace place);
    Board Finished() const;

    const std::vector<std::string>* words_ = nullptr;
    CrosswordGrid grid_;
    std::vector<CrosswordPlace> places_;
    std::vector<int> waiting_;
    CrosswordBounds bounds_;
};
