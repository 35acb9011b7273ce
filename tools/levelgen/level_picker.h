#pragma once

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
    LevelPicker(const Lexicon& lexicon, Course course, int64_t seed);

    PickedLevel Next();

private:
    bool Pick(const Wheel& wheel, const LevelGoal& goal, PickedLevel& level);
    bool PickAnswers(const Wheel& wheel, const LevelGoal& goal);
    bool HideAnswers(PickedLevel& level);
    int64_t WeightOf(int answer) const;
    void Remember(const std::vector<int>& answers);

    const Lexicon& lexicon_;
    Course course_;
    DeterministicRandom random_;
    int index_ = 0;
    std::vector<std::vector<Wheel>> wheels_;   // By length; the one used last stands last.
    std::vector<int> picked_;
    struct Candidate {
        int answer;
        int64_t weight;
    };
    std::vector<Candidate> candidates_;
    std::vector<int> lastUse_;   // By answer: the level, counted from 0.
    std::vector<int> uses_;      // By answer, within the last `kWindow` levels.
    std::vector<std::vector<int>> window_;
    std::unordered_set<std::string> answerSets_;
    BoardLayout layout_{kLetterKinds};
};
