#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "game/play/levels/level_data.h"
#include "game/tools/level_key_index.h"
#include "tools/levelgen/course.h"
#include "tools/levelgen/lexicon.h"
#include "tools/levelgen/word_rest.h"

// All that makes a level fair: by itself, and among the others that have been added. Every level
// that is packaged follows these rules, whoever has made it. `index` counts from 0.
class LevelRules {
public:
    LevelRules(const Lexicon& lexicon, Course course, int levels);

    // What is wrong with it there, or nothing. One that somebody chose may hold any valid word.
    std::vector<std::string> FaultsOf(int index, const LevelJsonData& level, bool isChosen) const;
    void Add(int index, const LevelJsonData& level);
    void Remove(int index, const LevelJsonData& level);

private:
    const Lexicon& lexicon_;
    const Course course_;
    const int counted_;   // Levels in which a word's share counts.
    LevelKeyIndex wheels_;
    LevelKeyIndex answerSets_;
    WordRest words_;
    std::unordered_map<std::string, int> uses_;   // Of each answer in those levels.
    std::vector<std::string> shapes_;             // Of the boards, with an empty one at each end.
};
