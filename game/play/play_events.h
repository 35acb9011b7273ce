#pragma once

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/signal.h"
#include "game/play/word_judge.h"
#include "game/state/kinds.h"

class Cell;

struct DrawnWord {
    PlayMode mode;
    std::string word;   // As drawn.
    Judgement judgement;
};

struct FoundAnswer {
    PlayMode mode;
    int answer;
    std::string word;           // Lower case.
    std::vector<Vec2> places;   // World positions of its squares.
};

// What happens in play, for quests, events, guides and analytics: they listen, play knows none of
// them.
struct PlayEvents {
    // Every word that the player has drawn, before anything follows from it.
    static inline Signal<const DrawnWord&> onWordDrawn;
    // The player has drawn a new answer.
    static inline Signal<const FoundAnswer&> onAnswerFound;
    // All letters of an answer have come, whoever brought them.
    static inline Signal<const FoundAnswer&> onAnswerShown;
    // A square with something on it has been shown; what lay there is still its badge.
    static inline Signal<Cell&> onBadgeRevealed;
    // A new extra word.
    static inline Signal<const std::string&> onExtraWord;
    static inline Signal<> onHintUsed;
    // The board is full.
    static inline Signal<PlayMode> onLevelWon;
};
