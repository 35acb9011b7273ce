#pragma once

#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

#include "game/tools/deterministic_random.h"
#include "tools/levelgen/board_layout.h"
#include "tools/levelgen/course.h"
#include "tools/levelgen/wheels.h"

struct PickedLevel {
    std::vector<std::string> pieces;    // In the order that the level stores.
    std::vector<std::string> answers;   // One byte a letter.
    std::optional<Board> board;         // The first that was found, not yet a good one.
};

// Chooses wheels and answers, one level after the other: what came before decides what may come.
class LevelPicker {
public:
    LevelPicker(const Lexicon& lexicon, Course course);

    PickedLevel Next();

private:
    struct Candidate {
        int answer;
        int64_t weight;
    };
    struct WheelPool {
        std::vector<Wheel> wheels;
        std::vector<int> order;     // The wheel that has waited longest comes first.
        std::vector<int> lastUse;   // By wheel: the level, counted from 0.
    };

    void Pick(PickedLevel& level);
    void TakeChosen(const std::vector<int>& answers, PickedLevel& level);
    bool PickWheel(int size, const LevelGoal& goal, PickedLevel& level);
    bool PickFrom(const Wheel& wheel, const LevelGoal& goal, PickedLevel& level);
    bool Finish(const Wheel& wheel, PickedLevel& level);   // Lays the picked answers out.
    bool PickAnswers(const Wheel& wheel, const LevelGoal& goal);
    void AddCandidates(const std::vector<int>& answers, const LevelGoal& goal);
    bool RepeatsALevel() const;   // Most of one that was not long ago.
    void Remember(const PickedLevel& level);

    const Lexicon& lexicon_;
    const Course course_;
    DeterministicRandom random_;
    int index_ = 0;
    std::vector<WheelPool> pools_;          // By the number of pieces.
    std::vector<std::string> longPieces_;   // Those of the last packs.
    std::vector<int> picked_;
    std::vector<Candidate> candidates_;
    std::vector<int64_t> wordWeights_;   // By answer.
    // The answers of the last levels, and by answer those levels.
    std::vector<std::vector<int>> counted_;
    std::vector<std::vector<int>> levelsOf_;
    std::unordered_set<std::string> answerSets_;
    BoardLayout layout_{kLetterKinds};
};
