/*
 * Turns a folder and a global index into a checked level. LoadFromJson gets the block from
 * GetBlock, which parses it with ParseBlock and keeps one block per folder in blocks_; then it
 * picks the entry, validates it with GetLevelError and keeps the finished object for later calls.
 * A block that is not valid JSON goes through Rescue, which saves the levels that can still be
 * read. Failures end as a null level, with a log line where data is present but wrong.
 */
#include "game/play/levels/game_level_loader.h"

#include <algorithm>
#include <charconv>

#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "engine/core/resources.h"

namespace {

constexpr Log kLog{"GameLevelLoader"};

// An index that is no number is -1.
int ReadIndex(std::string_view text) {
    int index = -1;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, index);
    // from_chars stops at the first character that doesn't belong to the number, so "7x" leaves a
    // rest and fails, as does a number too large for int.
    return error == std::errc() && rest == end ? index : -1;
}

size_t Occurrences(std::string_view text, std::string_view of) {
    size_t count = 0;
    for (size_t at = text.find(of); at != text.npos; at = text.find(of, at + of.size()))
        ++count;
    return count;
}

// The levels of a damaged block, as far as each can be read on its own. In the place of the others
// stands the one before: nobody could go on from a level that isn't there.
std::optional<LevelBlockData> Rescue(std::string_view json) {
    // These match only JSON written without spaces, and the block's own fields must stand before
    // the levels to be kept.
    constexpr std::string_view kLevels = "\"levels\":[{", kBetween = "},{", kEnd = "}]}";
    const size_t start = json.find(kLevels);
    if (start == json.npos) return std::nullopt;
    std::string error;
    auto block = FromJson<LevelBlockData>(Join(json.substr(0, start), "\"levels\":[]}"), &error);
    if (!block) return std::nullopt;
    std::string_view rest = json.substr(start + kLevels.size());
    if (rest.ends_with(kEnd)) rest.remove_suffix(kEnd.size());
    while (!rest.empty()) {
        // A level holds strings and a list of strings but no object, so this mark stands between
        // levels. The braces it takes away are put back for parsing below.
        const std::string_view text = rest.substr(0, rest.find(kBetween));
        rest.remove_prefix(std::min(rest.size(), text.size() + kBetween.size()));
        auto level = FromJson<LevelJsonData>(Join("{", text, "}"), &error);
        // Two, when the damage lies between them.
        const size_t count = level ? 1 : std::max<size_t>(1, Occurrences(text, "\"word\":"));
        if (!level && !block->levels.empty()) level = block->levels.back();
        // Keeps later levels at their index: if the mark between two levels is lost, the piece
        // holds "word": twice, and two copies of the level before go in. With none before, the
        // entry stays empty and LoadFromJson gives null for it.
        block->levels.insert(block->levels.end(), count, level.value_or(LevelJsonData()));
    }
    return block;
}

}   // namespace

// The pieces point into the given text, which must outlive them. "|CAT|DOG|" gives CAT and DOG,
// "CAT||DOG" has an empty piece in the middle, and an empty text gives one empty piece.
std::vector<std::string_view> SplitLevelText(std::string_view text) {
    std::vector<std::string_view> pieces;
    text = Letters::Trimmed(text, " |");
    for (size_t start = 0;;) {
        const size_t end = text.find('|', start);
        pieces.push_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return pieces;
        start = end + 1;
    }
}

std::vector<int> AnswerIndexes(std::string_view text) {
    std::vector<int> indexes;
    // Without a comma each character is an index of its own: "12" means 1 and 2, while "12," means
    // 12 alone.
    if (text.find(',') == std::string_view::npos) {
        for (const char& digit : text)
            indexes.push_back(ReadIndex({&digit, 1}));
        return indexes;
    }
    while (!text.empty()) {
        const auto piece = text.substr(0, text.find(','));
        if (!piece.empty()) indexes.push_back(ReadIndex(piece));
        text.remove_prefix(std::min(piece.size() + 1, text.size()));
    }
    return indexes;
}

GameLevelLoader::Level GameLevelLoader::LoadFromJson(std::string_view folder, int globalIndex,
                                                     int level, bool allowCommaIndex) {
    if (globalIndex < 0) return nullptr;
    BlockCache& block = GetBlock(folder, globalIndex / LevelsPerBlock);
    if (!block.data) return nullptr;
    // Index 1234 lies in block 1, which starts at 1000, so its entry is 234. A block may hold
    // fewer than a thousand levels, hence the check against its size.
    const int entry = globalIndex - block.data->firstIndex;
    if (entry < 0 || entry >= static_cast<int>(block.instances.size())) return nullptr;
    // A reference into the cache, so that the assignment at the end fills it. A broken level
    // leaves it null and is checked and logged again at the next call.
    Level& instance = block.instances[entry];
    if (instance) return instance;
    const LevelJsonData& data = block.data->levels[entry];
    if (data.IsEmpty()) return nullptr;
    if (auto error = GetLevelError(data.word, data.answers, data.dataGrid, allowCommaIndex)) {
        kLog.Error(BlockPath(folder, block.blockId), " level ", globalIndex + 1,
                   " is invalid: ", *error);
        return nullptr;
    }
    instance = std::make_shared<GameLevel>(
        GameLevel{Join("Level_", level), data.word, data.answers, data.dataGrid});
    return instance;
}

GameLevelLoader::BlockCache& GameLevelLoader::GetBlock(std::string_view folder, int blockId) {
    auto found = blocks_.find(folder);
    // A block without data is a hit too, so a missing or rejected file isn't tried again while its
    // entry stays in the cache.
    if (found != blocks_.end() && found->second.blockId == blockId) return found->second;
    BlockCache block{.blockId = blockId};
    const std::string path = BlockPath(folder, blockId);
    if (const auto text = Resources::Text(path)) {
        ++BlockFileReadCount;
        block.data = ParseBlock(*text, blockId, path);
    }
    if (block.data) block.instances.resize(block.data->levels.size());
    // Replaces the folder's former block along with its instances; levels already handed out live
    // on through their shared pointers.
    return blocks_.insert_or_assign(std::string(folder), std::move(block)).first->second;
}

std::optional<LevelBlockData> GameLevelLoader::ParseBlock(std::string_view json, int blockId,
                                                          std::string_view pathForLog) {
    std::string error;
    const auto parsed = Json::Parse(json, &error);
    LevelBlockData block;
    if (parsed) {
        parsed->Read(block);
    } else {
        kLog.Error(pathForLog, " is not valid JSON: ", error);
        auto rescued = Rescue(json);
        if (!rescued) return std::nullopt;
        block = std::move(*rescued);
    }
    const int count = static_cast<int>(block.levels.size());
    if (count == 0) {
        kLog.Error(pathForLog, " has no levels array");
        return std::nullopt;
    }
    // LoadFromJson relies on this: block 2 must start at 2000, or entries would be taken from the
    // wrong place. Rescued blocks are held to it as well.
    if (block.blockId != blockId || count > LevelsPerBlock ||
        block.firstIndex != blockId * LevelsPerBlock) {
        kLog.Error(pathForLog, " header does not match: blockId ", block.blockId, ", firstIndex ",
                   block.firstIndex, ", ", count, " levels");
        return std::nullopt;
    }
    return block;
}

std::optional<std::string> GameLevelLoader::GetLevelError(std::string_view word,
                                                          std::string_view answers,
                                                          std::span<const std::string> dataGrid,
                                                          bool allowCommaIndex) {
    if (word.find_first_not_of(" \t\r\n") == std::string_view::npos) return "empty word";
    if (answers.empty()) return "empty answers";
    const auto words = SplitLevelText(answers);
    // "CAT||DOG" fails at position 1. Answers made only of spaces and "|" trim to one empty piece
    // and fail at 0.
    const auto gap = std::ranges::find(words, std::string_view());
    if (gap != words.end()) return Join("empty answer at position ", gap - words.begin());
    if (dataGrid.empty()) return "empty dataGrid";
    const int answerCount = static_cast<int>(words.size());
    size_t width = 0;
    bool hasLetter = false;
    for (size_t row = 0; row < dataGrid.size(); ++row) {
        if (dataGrid[row].empty()) return Join("dataGrid row ", row, " is null");
        const auto cells = SplitLevelText(dataGrid[row]);
        if (row == 0) width = cells.size();
        if (cells.size() != width) {
            return Join("dataGrid row ", row, " has ", cells.size(), " cells, expected ", width);
        }
        for (size_t col = 0; col < width; ++col) {
            if (auto error = GetCellError(cells[col], answerCount, allowCommaIndex)) {
                return Join("dataGrid cell [", row, ",", col, "] '", cells[col], "' ", *error);
            }
            // A single character without an index is valid but belongs to no answer, so it doesn't
            // count here.
            hasLetter |= Letters::Length(cells[col]) > 1;
        }
    }
    // Such a board would be complete at once, for ever.
    if (!hasLetter) return "dataGrid has no letters";
    return std::nullopt;
}

std::optional<std::string> GameLevelLoader::GetCellError(std::string_view cell, int answerCount,
                                                         bool allowCommaIndex) {
    if (cell.empty()) return "is empty";
    cell.remove_prefix(Letters::First(cell).size());
    if (!allowCommaIndex && cell.find(',') != std::string_view::npos) {
        return "uses comma indexes, not supported in this mode";
    }
    const std::vector<int> indexes = AnswerIndexes(cell);
    if (!cell.empty() && indexes.empty()) return "belongs to no answer";   // Only commas.
    for (int index : indexes) {
        if (index < 0) return "has a non-number answer index";
        // With 3 answers, "A03" passes for 0 and fails for 3, since the valid indexes are 0 to 2.
        if (index >= answerCount) return Join("points to answer ", index, " of ", answerCount);
    }
    return std::nullopt;
}

std::string GameLevelLoader::BlockPath(std::string_view folder, int blockId) {
    return Join(folder, "/block_", blockId);
}

bool GameLevelLoader::TryGetCachedBlockId(std::string_view folder, int& blockId) {
    const auto found = blocks_.find(folder);
    // A block whose file was missing still counts as cached, as GetBlock stores it too.
    blockId = found == blocks_.end() ? -1 : found->second.blockId;
    return found != blocks_.end();
}

void GameLevelLoader::ClearCache() {
    blocks_.clear();
    BlockFileReadCount = 0;
}
