#pragma once

#include <string>
#include <unordered_map>
#include <vector>

inline constexpr int kWordRest = 25;     // Levels until a word may return.
inline constexpr int kLevelRest = 300;   // Until most of a level's words may.

// Knows which levels hold which words, and so what would come again too soon.
class WordRest {
public:
    void Add(int index, const std::vector<std::string>& answers);
    void Remove(int index, const std::vector<std::string>& answers);
    // What such a level would repeat, or nothing.
    std::string FindRepetition(int index, const std::vector<std::string>& answers) const;

private:
    std::unordered_map<std::string, std::vector<int>> levelsOf_;   // In any order.
    std::unordered_map<int, size_t> sizes_;                        // Answers of each level.
};
