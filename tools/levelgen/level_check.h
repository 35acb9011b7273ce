#pragma once

#include "game/state/level_content.h"
#include "tools/levelgen/chosen_levels.h"
#include "tools/levelgen/course.h"
#include "tools/levelgen/lexicon.h"

// Reads a packaged set the way the game does and tries each level against all that makes it fair.
// Writes what is wrong to the error output and returns how many faults there are.
int CheckSet(const Lexicon& lexicon, Course course, const LevelSet& set,
             const ChosenLevels& chosen);
