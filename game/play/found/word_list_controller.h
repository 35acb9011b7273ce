#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"
#include "game/state/level_numbers.h"

// A word that the player has found, and where.
struct WordModel {
    std::string word;   // As it was drawn, or as the dictionary has it.
    bool isExtraWord = false;
    int level = 0;
    int subworld = 0;
    int world = 0;
    bool isDaily = false;   // On a board beside the main levels.
    JSON_FIELDS(word, isExtraWord, level, subworld, world, isDaily)

    Position At() const { return {world, subworld, level}; }
};

// The words found lately, in the language of the texts: the answers of the level in progress, and
// the extra words that fill the jar until it is emptied. The dictionary remembers all words for
// ever. Every call reads the store itself: no scene has to load them first.
class WordListController {
public:
    static constexpr int kWordsPerClaim = 10;   // Whatever the jar's target.

    // Here, in the dictionary, and in the level that is played.
    static void Note(const WordModel& found);
    static void Pass(const std::string& word, Position at);   // Not here.
    static void AddToExtraWord(const WordModel& found);       // Here alone.

    static std::vector<std::string> GetExtraWord();   // Each once, in the order found.
    static std::vector<WordModel> GetAnswerProcess();

    static void ClearExtraWordProcess();      // The answers go, the extra words stay.
    static void ClearAllExtraWordProcess();   // The first ten extra words go: they are paid.

    // Every word ever found, in ascending order.
    static std::vector<std::string> GetListWordPass();
};
