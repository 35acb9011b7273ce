#pragma once

#include <string>
#include <vector>

// One level as the board and the wheel read it.
struct GameLevel {
    std::string name;      // "Level_" and its place in the chapter.
    std::string word;      // The wheel's letters; in packs its pieces, joined with "|".
    std::string answers;   // Joined with "|"; a place in this list is an answer index.
    std::vector<std::string> dataGrid;   // Rows from the top, squares joined with "|".
};
