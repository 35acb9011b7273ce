#pragma once

#include "game/play/play_mode.h"

// How the modes of play differ. Everything else about board, wheel and words is the same. A mode
// says what isn't as below.
struct ModeRules {
    enum class ExtraWords { Never, AfterFirstLevel, Always };
    enum class Praise { FullOrItemOrLuck, EveryAnswer };   // Luck is one answer in ten.
    enum class Order { Stored, OfLevel };                  // Of the letters on the wheel.

    PlayMode mode{};

    // Board.
    bool hasItems = false;     // Bees, the squirrel and what events lay on hidden squares.
    float revealStagger = 0;   // Seconds from one letter of a found answer to the next.
    bool notesWords = true;    // Words shown in full count as found, and can be looked up.

    // Words.
    ExtraWords extraWords = ExtraWords::AfterFirstLevel;
    int lengthNoticeFromLevel = 0;   // "Words which match the required length".
    int longestNoticedWord = 9;
    bool tellsShortWords = true;        // "No 3 letters words".
    bool repeatedIsWrong = true;        // A repeated answer counts as a wrong swipe.
    bool offersLetterByVideo = false;   // After six wrong swipes.
    Praise praise = Praise::FullOrItemOrLuck;
    float previewSeconds = 0.5f;   // A judged word is still seen in the bubble.
    float levelEndDelay = 1;       // Seconds from the full board to the end sequence.

    // Wheel and line.
    Order letterOrder = Order::Stored;
    bool lettersPopIn = true;
    float wheelFadeSeconds = 0.3f;
    float shuffleHideSeconds = 0.05f;   // The button leaves while a word is drawn; 0: it stays.
    float shuffleShowSeconds = 0.05f;
    bool tailWithAllLetters = true;   // The line still reaches for the finger with no letter left.
    bool ticksPerLetter = true;       // A haptic tick for each letter.

    // Boosters. Main levels open them for all modes.
    bool showsClosedBoosters = false;   // With a lock; else they aren't there yet.
    bool introducesHint = false;        // It comes with a first one for free.
    bool introducesTarget = false;
    bool introducesRocket = false;
    bool guidesFirstTarget = false;   // By a hand on a square.

    bool introducesDictionary = false;   // To those who play in English.

    // Its start and its end are reported so many seconds later.
    float startToldAfter = 0;
    float endToldAfter = 0;
};

inline constexpr ModeRules kMainRules{
    .mode = PlayMode::MAIN,
    .hasItems = true,
    .revealStagger = 0.1f,
    .lengthNoticeFromLevel = 2,
    .offersLetterByVideo = true,
    .shuffleHideSeconds = 0.1f,
    .shuffleShowSeconds = 0.2f,
    .tailWithAllLetters = false,
    .introducesHint = true,
    .introducesTarget = true,
    .introducesRocket = true,
    .guidesFirstTarget = true,
    .introducesDictionary = true,
    .startToldAfter = 1.5f,
    .endToldAfter = 1.5f,
};

inline constexpr ModeRules kDailyRules{
    .mode = PlayMode::DAILY,
    .repeatedIsWrong = false,
    .levelEndDelay = 0.8f,
    .wheelFadeSeconds = 1,
    .ticksPerLetter = false,
    .endToldAfter = 0.8f,
};

inline constexpr ModeRules kPackRules{
    .mode = PlayMode::VIP_PUZZLE,
    .extraWords = ModeRules::ExtraWords::Always,
    .offersLetterByVideo = true,
    .praise = ModeRules::Praise::EveryAnswer,
    .letterOrder = ModeRules::Order::OfLevel,
    .showsClosedBoosters = true,
    .introducesRocket = true,
    .guidesFirstTarget = true,
    .introducesDictionary = true,
};

inline constexpr ModeRules kTriviaRules{
    .mode = PlayMode::MINIGAME,
    .notesWords = false,
    .extraWords = ModeRules::ExtraWords::Never,
    .longestNoticedWord = 99,
    .tellsShortWords = false,
    .praise = ModeRules::Praise::EveryAnswer,
    .previewSeconds = 1,
    .lettersPopIn = false,
    .wheelFadeSeconds = 1,
    .shuffleHideSeconds = 0,
    .shuffleShowSeconds = 0,
    .startToldAfter = 0.6f,
};
