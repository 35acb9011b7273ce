#pragma once

#include <algorithm>
#include <cstdlib>
#include <string>
#include <unordered_map>
#include <vector>

// Remembers which levels use the same wheel letters, or the same answers.
class LevelKeyIndex {
public:
    void Add(const std::string& key, int level) { levelsByKey_[key].push_back(level); }

    void Remove(const std::string& key, int level) {
        const auto found = levelsByKey_.find(key);
        if (found == levelsByKey_.end()) return;
        const auto first = std::ranges::find(found->second, level);
        if (first != found->second.end()) found->second.erase(first);
    }

    // Whether another level with that key is at most `distance` away; with 0 or less, anywhere.
    bool HasOtherLevelNear(const std::string& key, int level, int distance) const {
        const auto found = levelsByKey_.find(key);
        return found != levelsByKey_.end() && std::ranges::any_of(found->second, [&](int other) {
                   return other != level && (distance <= 0 || std::abs(other - level) <= distance);
               });
    }

private:
    std::unordered_map<std::string, std::vector<int>> levelsByKey_;   // Levels as often as added.
};
