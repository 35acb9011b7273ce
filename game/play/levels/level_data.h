#pragma once

#include <string>
#include <string_view>
#include <vector>

// One entry of a block file. A missing or null text is empty.
struct LevelJsonData {
    std::string word;
    std::string answers;
    std::vector<std::string> dataGrid;

    bool IsEmpty() const { return word.empty(); }
};

// Up to a thousand levels that lie in one file.
struct LevelBlockData {
    int blockId = 0;
    int firstIndex = 0;   // The index of its first level, counted from 0 over all blocks.
    std::vector<LevelJsonData> levels;
};

// False for a text that is not JSON, with the parser's message. What is missing or has another type
// keeps its default.
bool FromJson(std::string_view json, LevelBlockData& block, std::string& error);
bool FromJson(std::string_view json, LevelJsonData& level, std::string& error);
std::string ToJson(const LevelBlockData& block);
