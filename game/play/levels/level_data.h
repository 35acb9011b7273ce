#pragma once

#include <string>
#include <vector>

#include "engine/store/json.h"

// One entry of a block file.
struct LevelJsonData {
    std::string word;
    std::string answers;
    std::vector<std::string> dataGrid;
    JSON_FIELDS(word, answers, dataGrid)

    bool IsEmpty() const { return word.empty(); }
};

// Up to a thousand levels that lie in one file.
struct LevelBlockData {
    int blockId = 0;
    int firstIndex = 0;   // The index of its first level, counted from 0 over all blocks.
    std::vector<LevelJsonData> levels;
    JSON_FIELDS(blockId, firstIndex, levels)
};
