#pragma once

#include <filesystem>
#include <vector>

#include "game/play/levels/level_data.h"
#include "game/state/level_content.h"

// The levels of a set as the build has made them.
class LevelBlocks {
public:
    LevelBlocks(const LevelSet& set,
                const std::filesystem::path& out);   // Throws if one is broken.

    int Count() const { return set_.levels; }
    LevelJsonData& At(int number);           // As the player reads it.
    void Write(int first, int last) const;   // The blocks that hold these.

private:
    std::filesystem::path FileOf(int blockId) const;

    const LevelSet set_;
    const std::filesystem::path out_;
    std::vector<LevelBlockData> blocks_;
};
