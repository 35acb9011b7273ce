/*
 * Keeps the levels of each word and the size of each level, so that a planned level can be held
 * against its neighbours through its own words alone.
 */
#include "tools/levelgen/word_rest.h"

#include <algorithm>
#include <cstdlib>
#include <map>

void WordRest::Add(int index, const std::vector<std::string>& answers) {
    sizes_[index] = answers.size();
    for (const auto& answer : answers)
        levelsOf_[answer].push_back(index);
}

// Needs the same answers that Add got: a word left out would go on naming a level that has no size
// any more.
void WordRest::Remove(int index, const std::vector<std::string>& answers) {
    sizes_.erase(index);
    for (const auto& answer : answers)
        std::erase(levelsOf_[answer], index);
}

// A level that is still stored under this index counts too, at distance 0, so it has to be removed
// before a new one is tried in its place.
std::string WordRest::FindRepetition(int index, const std::vector<std::string>& answers) const {
    std::map<int, size_t> shared;
    for (const auto& answer : answers) {
        const auto levels = levelsOf_.find(answer);
        if (levels == levelsOf_.end()) continue;
        for (auto level = levels->second.rbegin(); level != levels->second.rend(); ++level) {
            const int distance = std::abs(index - *level);
            if (distance <= kWordRest) {
                return answer + " stands in level " + std::to_string(*level + 1);
            }
            if (distance <= kLevelRest) ++shared[*level];
        }
    }
    for (const auto& [level, words] : shared) {
        // With 8 answers against 10, 4 shared words pass, as 8 > 8 fails, and 5 don't.
        if (2 * words > std::min(answers.size(), sizes_.at(level))) {
            return "most of its words stand in level " + std::to_string(level + 1);
        }
    }
    return "";
}
