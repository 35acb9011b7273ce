#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/play/levels/game_level.h"
#include "game/play/levels/level_data.h"

// Finds, checks and hands out levels. Blocks of a thousand lie in a resource folder for each mode
// and language; the last one of every folder stays in memory. Positions count from 0.
class GameLevelLoader {
public:
    using Level = std::shared_ptr<const GameLevel>;   // None when the level is missing or broken.

    static constexpr std::string_view GroupBFolder = "EnglishBGroup";
    static constexpr int LevelsPerBlock = 1000;
    static constexpr int GroupBValue = 1;   // The A/B group that reads `GroupBFolder`.

    // In the language of the texts.
    static Level LoadMain(int world, int subWorld, int level);
    static Level LoadDaily(int world, int subWorld, int level);
    static Level LoadVip(int world, int subWorld, int level);
    static bool IsGroupB();

    static Level LoadFromFolder(std::string_view folder, int world, int subWorld, int level,
                                bool allowCommaIndex);
    static Level LoadFromJson(std::string_view folder, int globalIndex, int level,
                              bool allowCommaIndex);

    static std::optional<LevelBlockData> ParseBlock(std::string_view json, int blockId,
                                                    std::string_view pathForLog);
    // What is wrong with a level or a square; none for a valid one. Squares of answers above the
    // tenth need commas between their indexes, which only the main levels allow.
    static std::optional<std::string> GetLevelError(std::string_view word, std::string_view answers,
                                                    std::span<const std::string> dataGrid,
                                                    bool allowCommaIndex);
    static std::optional<std::string> GetCellError(std::string_view cell, int answerCount,
                                                   bool allowCommaIndex);

    static std::string BlockPath(std::string_view folder, int blockId);
    static int GlobalIndex(int world, int subWorld, int level);

    // For diagnostics.
    static bool TryGetCachedBlockId(std::string_view folder, int& blockId);
    static int CachedFolderCount() { return static_cast<int>(blocks_.size()); }
    static void ClearCache();
    static inline int BlockFileReadCount = 0;

private:
    struct BlockCache {
        int blockId = 0;
        std::optional<LevelBlockData> data;   // None for a missing or rejected file.
        std::vector<Level> instances;         // One for each entry, filled when first asked for.
    };

    static BlockCache& GetBlock(std::string_view folder, int blockId);

    static inline std::map<std::string, BlockCache, std::less<>> blocks_;
};

// Trims spaces and "|" from both ends and splits at "|", as answers and rows are written.
std::vector<std::string_view> SplitLevelText(std::string_view text);

// The answers that run through a square, from the text behind its letter: single digits, or numbers
// between commas. What is no number reads as -1.
std::vector<int> AnswerIndexes(std::string_view text);
