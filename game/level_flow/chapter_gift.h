#pragma once

#include <string>

#include "game/state/level_numbers.h"

// The coins in the gift at a chapter's end. They are owed from the step that moves the player on,
// so that they are his even if he never comes to open it.
class ChapterGift {
public:
    // The first ten levels are two short chapters.
    static bool EndsWith(Position level);
    // How many levels the level's chapter has, and its own place in it, from 1.
    static int Size(Position level) { return level.Index() < 10 ? 5 : 10; }
    static int Place(Position level) { return level.Index() % Size(level) + 1; }
    static int First(Position level) { return level.Index() + 1 - Place(level); }   // Index.
    static std::string Range(int first, int count);   // "LEVELS 6 - 10" for 5 and 5.

    // Of the level that was solved last; no ticket, or a used one, pays nothing.
    static inline int coins = 0;
    static inline int ticket = 0;
    static inline bool isTriple = false;
    // Weekends pay three times as much. Asked on another day, it forgets that this was announced.
    static bool IsEventEquaChapterReward();
};
