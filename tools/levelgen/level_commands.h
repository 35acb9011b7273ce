#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "tools/levelgen/course.h"
#include "tools/levelgen/level_blocks.h"
#include "tools/levelgen/lexicon.h"

// For those who make levels.

// One line a level; with `board` its rows below.
void ListLevels(const LevelSet& set, const std::filesystem::path& out, int first, int last,
                bool board);

// What these words make: the fewest letters that spell them, what else those spell, and the best
// boards. The best one is returned as a level; throws when they can't be laid out.
LevelJsonData LayLevel(const Lexicon& lexicon, const std::vector<std::string>& words);

// Arranges its letters so that none of the answers can be read on the wheel at first.
void HideAnswers(LevelJsonData& level, Course course, int number);

// The share of players who came to each level, from a text of the levels that they have reached.
std::string ReachedCsv(const std::string& reached, int first, int last);
