#pragma once

#include <string_view>

// The levels that the game ships with. The level generator makes just these, and every limit of
// worlds, chapters and days follows from them.
struct LevelSet {
    std::string_view folder;   // Resource folder of its blocks.
    int levels;
};

// By language id: English, French, German.
inline constexpr LevelSet kMainLevels[] = {
    {.folder = "Main/English", .levels = 100'000},
    {.folder = "Main/French", .levels = 16'900},
    {.folder = "Main/German", .levels = 17'000},
};
inline constexpr LevelSet kDailyLevels[] = {
    {.folder = "Daily/English", .levels = 12'019},
    {.folder = "Daily/French", .levels = 2'330},
    {.folder = "Daily/German", .levels = 2'330},
};
inline constexpr LevelSet kPackLevels{.folder = "VipPuzzle/English", .levels = 4'500};
