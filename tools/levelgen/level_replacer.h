#pragma once

#include <filesystem>
#include <string>

#include "game/state/level_content.h"
#include "tools/levelgen/course.h"

// Puts fresh levels of the same shape in the place of those from `first` to `last`, numbers as the
// player sees them, in the blocks below `out`. Returns how many had to stay, and says why.
int ReplaceLevels(const std::filesystem::path& words, const std::string& language, Course course,
                  const LevelSet& set, int first, int last, const std::filesystem::path& out);
