#pragma once

#include "game/play/play_mode.h"

// How the four modes of play differ. Everything else about board, wheel and words is the same.
struct ModeRules {
    enum class ExtraWords { Never, AfterFirstLevel, Always };
    enum class Praise { FullOrItemOrLuck, EveryAnswer };   // Luck is one answer in ten.
    enum class Order { Stored, OfLevel };                  // Of the letters on the wheel.

    PlayMode mode;

    // Board.
    bool hasItems;         // Bees, the squirrel and what events lay on hidden squares.
    float revealStagger;   // Seconds from one letter of a found answer to the next.
    bool notesWords;       // Words shown in full count as found, and can be looked up.

    // Words.
    ExtraWords extraWords;
    int lengthNoticeFromLevel;   // "Words which match the required length".
    int longestNoticedWord;
    bool tellsShortWords;       // "No 3 letters words".
    bool repeatedIsWrong;       // A repeated answer counts as a wrong swipe.
    bool offersLetterByVideo;   // After six wrong swipes.
    Praise praise;
    float previewSeconds;   // A judged word is still seen in the bubble.
    float levelEndDelay;    // Seconds from the full board to the end sequence.

    // Wheel and line.
    Order letterOrder;
    bool lettersPopIn;
    float wheelFadeSeconds;
    float shuffleHideSeconds;   // The button leaves while a word is drawn; 0: it stays.
    float shuffleShowSeconds;
    bool tailWithAllLetters;   // The line still reaches for the finger with no letter left.
    bool ticksPerLetter;       // A haptic tick for each letter.

    // Boosters. Main levels open them for all modes.
    bool showsClosedBoosters;   // With a lock; else they aren't there yet.
    bool introducesHint;        // It comes with a first one for free.
    bool introducesTarget;
    bool introducesRocket;
    bool guidesFirstTarget;   // By a hand on a square.

    bool introducesDictionary;   // To those who play in English.
};

inline constexpr ModeRules kMainRules{
    .mode = PlayMode::MAIN,
    .hasItems = true,
    .revealStagger = 0.1f,
    .notesWords = true,
    .extraWords = ModeRules::ExtraWords::AfterFirstLevel,
    .lengthNoticeFromLevel = 2,
    .longestNoticedWord = 9,
    .tellsShortWords = true,
    .repeatedIsWrong = true,
    .offersLetterByVideo = true,
    .praise = ModeRules::Praise::FullOrItemOrLuck,
    .previewSeconds = 0.5f,
    .levelEndDelay = 1,
    .letterOrder = ModeRules::Order::Stored,
    .lettersPopIn = true,
    .wheelFadeSeconds = 0.3f,
    .shuffleHideSeconds = 0.1f,
    .shuffleShowSeconds = 0.2f,
    .tailWithAllLetters = false,
    .ticksPerLetter = true,
    .showsClosedBoosters = false,
    .introducesHint = true,
    .introducesTarget = true,
    .introducesRocket = true,
    .guidesFirstTarget = true,
    .introducesDictionary = true,
};

inline constexpr ModeRules kDailyRules{
    .mode = PlayMode::DAILY,
    .hasItems = false,
    .revealStagger = 0,
    .notesWords = true,
    .extraWords = ModeRules::ExtraWords::AfterFirstLevel,
    .lengthNoticeFromLevel = 0,
    .longestNoticedWord = 9,
    .tellsShortWords = true,
    .repeatedIsWrong = false,
    .offersLetterByVideo = false,
    .praise = ModeRules::Praise::FullOrItemOrLuck,
    .previewSeconds = 0.5f,
    .levelEndDelay = 0.8f,
    .letterOrder = ModeRules::Order::Stored,
    .lettersPopIn = true,
    .wheelFadeSeconds = 1,
    .shuffleHideSeconds = 0.05f,
    .shuffleShowSeconds = 0.05f,
    .tailWithAllLetters = true,
    .ticksPerLetter = false,
    .showsClosedBoosters = false,
    .introducesHint = false,
    .introducesTarget = false,
    .introducesRocket = false,
    .guidesFirstTarget = false,
    .introducesDictionary = false,
};

inline constexpr ModeRules kPackRules{
    .mode = PlayMode::VIP_PUZZLE,
    .hasItems = false,
    .revealStagger = 0,
    .notesWords = true,
    .extraWords = ModeRules::ExtraWords::Always,
    .lengthNoticeFromLevel = 0,
    .longestNoticedWord = 9,
    .tellsShortWords = true,
    .repeatedIsWrong = true,
    .offersLetterByVideo = true,
    .praise = ModeRules::Praise::EveryAnswer,
    .previewSeconds = 0.5f,
    .levelEndDelay = 1,
    .letterOrder = ModeRules::Order::OfLevel,
    .lettersPopIn = true,
    .wheelFadeSeconds = 0.3f,
    .shuffleHideSeconds = 0.05f,
    .shuffleShowSeconds = 0.05f,
    .tailWithAllLetters = true,
    .ticksPerLetter = true,
    .showsClosedBoosters = true,
    .introducesHint = false,
    .introducesTarget = false,
    .introducesRocket = true,
    .guidesFirstTarget = true,
    .introducesDictionary = true,
};

inline constexpr ModeRules kTriviaRules{
    .mode = PlayMode::MINIGAME,
    .hasItems = false,
    .revealStagger = 0,
    .notesWords = false,
    .extraWords = ModeRules::ExtraWords::Never,
    .lengthNoticeFromLevel = 0,
    .longestNoticedWord = 99,
    .tellsShortWords = false,
    .repeatedIsWrong = true,
    .offersLetterByVideo = false,
    .praise = ModeRules::Praise::EveryAnswer,
    .previewSeconds = 1,
    .levelEndDelay = 1,
    .letterOrder = ModeRules::Order::Stored,
    .lettersPopIn = false,
    .wheelFadeSeconds = 1,
    .shuffleHideSeconds = 0,
    .shuffleShowSeconds = 0,
    .tailWithAllLetters = true,
    .ticksPerLetter = true,
    .showsClosedBoosters = false,
    .introducesHint = false,
    .introducesTarget = false,
    .introducesRocket = false,
    .guidesFirstTarget = false,
    .introducesDictionary = false,
};
