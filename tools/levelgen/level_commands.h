#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "tools/levelgen/level_blocks.h"
#include "tools/levelgen/level_sets.h"
#include "tools/levelgen/lexicon.h"

// For those who make levels.

// One line a level; with `board` its rows below.
void ListLevels(const LevelSet& set, const std::filesystem::path& out, int first, int last,
                bool board);

// What these words make: the fewest letters that spell them, what else those spell, and the best
// boards. Returns them as levels, the best one first; throws when the words can't be laid out.
std::vector<LevelJsonData> LayLevel(const Lexicon& lexicon, const std::vector<std::string>& words);

// Whether such a level could be packaged; says what is wrong.
bool TryLevel(const Lexicon& lexicon, Course course, LevelJsonData level);

// Puts the first of them that follows the rules in that place; says why when none does.
bool PlaceLevel(const std::filesystem::path& words, const std::filesystem::path& out,
                const Content& content, int number, const std::vector<LevelJsonData>& levels);

// The share of players who came to each level, from a text of the levels that they have reached.
std::string ReachedCsv(const std::string& reached, int first, int last);
