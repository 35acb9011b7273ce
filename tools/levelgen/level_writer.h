#pragma once

#include <filesystem>

#include "game/state/level_content.h"
#include "tools/levelgen/chosen_levels.h"
#include "tools/levelgen/course.h"
#include "tools/levelgen/lexicon.h"

// Makes all levels of a set, lays the chosen ones over them, and writes their blocks below `out`.
void WriteSet(const Lexicon& lexicon, Course course, const LevelSet& set,
              const ChosenLevels& chosen, const std::filesystem::path& out);
