#pragma once

#include <string_view>

#include "game/play/board_model.h"
#include "game/play/mode_rules.h"

// What a drawn word is worth.
enum class Verdict {
    Nothing,    // An empty word.
    Answer,     // A new one.
    Repeated,   // An answer that is on the board already.
    Extra,      // A word of the dictionary that is no answer here.
    TooShort,   // The same, shorter than all answers: it doesn't count.
    Wrong,
};

struct Judgement {
    Verdict verdict = Verdict::Nothing;
    int answer = -1;
    bool lengthNotice = false;   // No answer has this length, and no dictionary knows the word.
    bool tellsShort = false;     // A wrong word that is also too short for this board.
};

class WordJudge {
public:
    struct Facts {
        bool inDictionary = false;
        int level = 1;                  // Number of the level being played.
        bool firstLevelPassed = true;   // Of the main levels.
    };

    static Judgement Judge(std::string_view word, const BoardModel& board, const ModeRules& rules,
                           const Facts& facts);

    // Counts single letters in a row; true for the third, when the player is told how to swipe.
    bool CountsAsLostTouch(std::string_view word, bool noticeShows);

private:
    int singleLetters_ = 0;
};
