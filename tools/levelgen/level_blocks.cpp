/*
 * Holds all levels of a set in memory, so that some can be changed and written back. The
 * constructor reads every block, At gives a level to change in place, and the files stay as they
 * are until Write.
 */
#include "tools/levelgen/level_blocks.h"

#include <stdexcept>

#include "game/play/levels/game_level_loader.h"
#include "tools/levelgen/files.h"

namespace {

constexpr int kPerBlock = GameLevelLoader::LevelsPerBlock;

}   // namespace

LevelBlocks::LevelBlocks(const LevelSet& set, const std::filesystem::path& out)
    : set_(set), out_(out) {
    // A last block that is only partly filled counts too: at 10 a block, 25 levels take blocks 0
    // to 2.
    for (int blockId = 0; blockId * kPerBlock < set.levels; ++blockId) {
        const auto file = FileOf(blockId);
        auto block = GameLevelLoader::ParseBlock(ReadText(file), blockId, file.string());
        if (!block) throw std::runtime_error("a broken block: " + file.string());
        blocks_.push_back(std::move(*block));
    }
}

std::filesystem::path LevelBlocks::FileOf(int blockId) const {
    return out_ / (GameLevelLoader::BlockPath(set_.folder, blockId) + ".json");
}

LevelJsonData& LevelBlocks::At(int number) {
    if (number < 1 || number > set_.levels)
        throw std::runtime_error("there is no level " + std::to_string(number));
    // Numbers count from 1, blocks and places from 0: at 10 a block, level 21 is place 0 of block
    // 2.
    return blocks_[(number - 1) / kPerBlock].levels[(number - 1) % kPerBlock];
}

void LevelBlocks::Write(int first, int last) const {
    // Whole blocks are written, so changed neighbours outside the range are saved as well.
    for (int blockId = (first - 1) / kPerBlock; blockId <= (last - 1) / kPerBlock; ++blockId)
        WriteFile(FileOf(blockId), ToJson(blocks_[blockId]));
}
