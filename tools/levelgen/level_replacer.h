#pragma once

#include <filesystem>
#include <string>

#include "game/state/level_content.h"
#include "tools/levelgen/course.h"

// What a fresh level shall be like. Without a number of answers: like the one whose place it takes.
struct LevelWish {
    int answers = 0;
    int shortest = 3;
    int longest = 6;
    double average[2] = {4, 4};           // Letters, at the first and at the last level.
    double commonShare[2] = {100, 100};   // Per cent of common words, likewise.
};

// Puts fresh levels of the same shape in the place of those from `first` to `last`, numbers as the
// player sees them, in the blocks below `out`. Returns how many had to stay, and says why.
int ReplaceLevels(const std::filesystem::path& words, const std::string& language, Course course,
                  const LevelSet& set, int first, int last, const std::filesystem::path& out,
                  const LevelWish& wish = {});
