#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/signal.h"

// The grammar quiz without its screens: 94 sentences with a gap, which main levels unlock one after
// the other. English only.
class WordSpellingQuiz {
public:
    struct Question {
        std::string question;   // A '_' marks the gap.
        std::array<std::string, 3> answerOptions;
        int answerIndex = 0;
    };

    static inline Signal<> onChanged;   // An answer was given, or the quiz was closed.

    static bool IsOffered(int levelsReached);
    static int Waiting();      // Questions that are unlocked and not answered.
    static int NextLevel();    // Unlocks another one.
    static float Progress();   // On the way there, from 0 to 1.
    static bool IsComplete();
    static const Question* Next();   // None when it is complete, or missing.
    static int Answer(
        bool isRight);    // Uses the question up. A ticket of what it pays; 0 for none.
    static void Open();   // By a touch on its button.
};
