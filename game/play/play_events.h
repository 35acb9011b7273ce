#pragma once

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/signal.h"
#include "game/play/word_judge.h"

class Cell;

struct DrawnWord {
    PlayMode mode;
    std::string word;   // As drawn.
    Judgement judgement;
    bool byHand;   // Not by a test or a guide: a wrong one sounds.
};

struct FoundAnswer {
    PlayMode mode;
    int answer;
    std::string word;           // Lower case.
    std::vector<Vec2> places;   // World positions of its squares.
};

// What happens in play, for all who show, count, guide or reward it: they listen, the board knows
// none of them.
struct PlayEvents {
    // All squares have come. Words can be drawn a moment later.
    static inline Signal<> onBoardEntered;
    // The finger has caught the first letter of a word. What the last one left gives way.
    static inline Signal<> onWordBegun;
    // It has let the word go, or was stopped. A word that counts is judged next.
    static inline Signal<> onWordLetGo;
    // Every word that the player has drawn, before anything follows from it. The bubble shows what
    // it was worth.
    static inline Signal<const DrawnWord&> onWordDrawn;
    // The player has drawn a new answer.
    static inline Signal<const FoundAnswer&> onAnswerFound;
    // An answer is complete, whoever brought its last letter. In the frame that saves it: what
    // counts or pays belongs here. Its letters may still fly.
    static inline Signal<const FoundAnswer&> onAnswerCompleted;
    // All letters of an answer have been seen to come.
    static inline Signal<const FoundAnswer&> onAnswerShown;
    // An answer that deserves a word of praise; the others earn an acorn.
    static inline Signal<> onPraise;
    // A letter counts as shown, whoever brought it. It may still fly.
    static inline Signal<Cell&> onLetterShown;
    // A square with something on it is being shown; what lay there is still its badge.
    static inline Signal<Cell&> onBadgeRevealed;
    // A letter shall fly into this square. Who flies it calls `EffectHintShowDone` when it arrives;
    // with nobody listening it is there at once.
    static inline Signal<Cell&> onHintFlight;
    // The player is stuck: this square's letter is on offer for a video. And whether it is the
    // first such offer ever, which needs a word of explanation.
    static inline Signal<Cell&, bool> onLetterOffered;
    static inline Signal<Cell&> onLetterWanted;   // The offer on this square has been tapped.
    static inline Signal<> onShuffled;
    // A new extra word.
    static inline Signal<const std::string&> onExtraWord;
    // It has reached the jar, as the first one ever.
    static inline Signal<> onFirstExtraWord;
    // The squirrel sits on this square, at first or after a hop.
    static inline Signal<Cell&> onSquirrelSat;
    static inline Signal<> onWordsLookedUp;   // Those of a tapped square.
    // The board is full.
    static inline Signal<PlayMode> onLevelWon;
};
