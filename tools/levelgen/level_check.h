#pragma once

#include "tools/levelgen/chosen_levels.h"
#include "tools/levelgen/level_sets.h"
#include "tools/levelgen/lexicon.h"

// Reads a packaged set the way the game does and tries each level by the `LevelRules`. Writes what
// is wrong to the error output and returns how many faults there are.
int CheckSet(const Lexicon& lexicon, const Content& content, const ChosenLevels& chosen);
