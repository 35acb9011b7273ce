#pragma once

#include "tools/levelgen/level_editor.h"
#include "tools/levelgen/level_wish.h"

// Puts fresh levels in the place of those from `first` to `last`, numbers as the player sees them.
// Returns how many had to stay, and says why.
int ReplaceLevels(const std::filesystem::path& words, const std::filesystem::path& out,
                  const Content& content, int first, int last, const LevelWish& wish);
