#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "game/play/levels/level_data.h"

// Levels that somebody chose. They stand in `chosen_levels.txt` beside the word lists, one a line,
// and are laid over those that the build makes.
class ChosenLevels {
public:
    explicit ChosenLevels(const std::filesystem::path& words);   // No file: none.

    // By number, as the player reads it.
    const std::map<int, LevelJsonData>& Of(const std::string& folder) const;
    void Choose(const std::string& folder, int number, LevelJsonData level);
    void Write() const;

private:
    const std::filesystem::path file_;
    std::map<std::string, std::map<int, LevelJsonData>> levels_;
};
