/*
 * Keeps the chosen levels in a map by folder and number, loaded from a text file with tabs between
 * the cells. Choose changes only the map; Write then replaces the whole file. The maps are sorted,
 * so the lines come out by folder and number, and comments other than the fixed header are not
 * kept.
 */
#include "tools/levelgen/chosen_levels.h"

#include <sstream>
#include <stdexcept>

#include "tools/levelgen/files.h"

ChosenLevels::ChosenLevels(const std::filesystem::path& words)
    : file_(words / "chosen_levels.txt") {
    if (!std::filesystem::exists(file_)) return;
    std::istringstream text(ReadText(file_));
    for (std::string line; std::getline(text, line);) {
        if (line.empty() || line.front() == '#') continue;
        std::istringstream cells(line);
        std::string folder, number, rows;
        LevelJsonData level;
        std::getline(cells, folder, '\t');
        std::getline(cells, number, '\t');
        std::getline(cells, level.word, '\t');
        std::getline(cells, level.answers, '\t');
        // All cells from the fifth on are rows of the board, so lines may differ in length.
        while (std::getline(cells, rows, '\t'))
            level.dataGrid.push_back(rows);
        if (level.dataGrid.empty())
            throw std::runtime_error("a chosen level without a board: " + line);
        if (!ReadNumber<int>(number))
            throw std::runtime_error("a chosen level without a number: " + line);
        // If a folder has the same number twice, the later line wins.
        levels_[folder][*ReadNumber<int>(number)] = std::move(level);
    }
}

const std::map<int, LevelJsonData>& ChosenLevels::Of(const std::string& folder) const {
    // Static, so that a folder without chosen levels can return a reference that outlives the
    // call.
    static const std::map<int, LevelJsonData> none;
    const auto found = levels_.find(folder);
    return found == levels_.end() ? none : found->second;
}

void ChosenLevels::Choose(const std::string& folder, int number, LevelJsonData level) {
    levels_[folder][number] = std::move(level);
}

void ChosenLevels::Write() const {
    std::string text =
        "# Levels that were chosen: folder, number, letters, answers, and the board's rows.\n"
        "# `levelgen --lay` and `--replace` write them; the build lays them over its own.\n";
    for (const auto& [folder, levels] : levels_) {
        for (const auto& [number, level] : levels) {
            text +=
                folder + '\t' + std::to_string(number) + '\t' + level.word + '\t' + level.answers;
            for (const std::string& row : level.dataGrid)
                text += '\t' + row;
            text += '\n';
        }
    }
    WriteFile(file_, text);
}
