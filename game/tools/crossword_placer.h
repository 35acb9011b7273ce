#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/tools/crossword_grid.h"
#include "game/tools/deterministic_random.h"

// Lays words out as a small crossword on 10 × 10 squares: a search that places the longest word
// first and goes back where it gets stuck. The same words and random numbers give the same rows.
class CrosswordPlacer {
public:
    static constexpr int MaxNodes = 4000;   // Steps of one search.
    static constexpr int MaxBranching = 10;
    static constexpr int MaxAnswers = 20;

    // The rows of the level's grid. None when the words don't fit together, when there are none or
    // too many, or when one has fewer than 2 or more than 10 letters.
    static std::optional<std::vector<std::string>> TryBuild(const std::vector<std::string>& answers,
                                                            DeterministicRandom random);

private:
    struct Candidate {
        CrosswordPlace place;
        int score = 0;   // The lower, the better.
    };

    CrosswordPlacer(std::vector<std::string> words, int letterKinds, DeterministicRandom random);

    bool Place(size_t step);
    std::vector<Candidate> GetFirstWordCandidates(const std::string& word);
    std::vector<Candidate> GetCrossingCandidates(const std::string& word);

    const std::vector<std::string> words_;   // One byte a letter, as the grid takes them.
    std::vector<int> order_;
    std::vector<CrosswordPlace> places_;
    DeterministicRandom random_;
    CrosswordGrid grid_;
    CrosswordBounds bounds_;
    int nodes_ = 0;
};
