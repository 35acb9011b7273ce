/*
 * Picks the folder for each mode, by language and test group where these matter, and loads the
 * level that world, sub-world and number stand for. LoadMain, LoadDaily and LoadVip all end in
 * LoadFromFolder, which tries the block files through LoadFromJson first and then a file for the
 * single level. Null comes back when neither gives a valid level.
 */
#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/resources.h"
#include "game/play/levels/game_level_loader.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/level_content.h"
#include "game/state/level_numbers.h"

// Which folder a mode reads: the part of the loader that knows the game.

namespace {

constexpr Log kLog{"GameLevelLoader"};

std::string_view FolderOf(const LevelSet (&sets)[3]) {
    // Ids outside 0 to 2 take the nearest end, so the index stays within the three sets.
    return sets[std::clamp(CUtils::GetIDLanguage(), 0, 2)].folder;
}

}   // namespace

GameLevelLoader::Level GameLevelLoader::LoadMain(int world, int subWorld, int level) {
    if (IsGroupB()) {
        // A level missing or invalid here comes from the main folder of the language instead.
        if (auto found = LoadFromFolder(GroupBFolder, world, subWorld, level, true)) return found;
    }
    return LoadFromFolder(FolderOf(kMainLevels), world, subWorld, level, true);
}

GameLevelLoader::Level GameLevelLoader::LoadDaily(int world, int subWorld, int level) {
    return LoadFromFolder(FolderOf(kDailyLevels), world, subWorld, level, false);
}

GameLevelLoader::Level GameLevelLoader::LoadVip(int world, int subWorld, int level) {
    return LoadFromFolder(kPackLevels.folder, world, subWorld, level, false);
}

bool GameLevelLoader::IsGroupB() {
    return CUtils::GetIDLanguage() == 0 && CUtils::GetGroupABTest() == GroupBValue;
}

int GameLevelLoader::GlobalIndex(int world, int subWorld, int level) {
    // The loader counts from 0, hence the 1 taken off; a negative result gets no level from the
    // blocks.
    return Halvex::Utils::GetLevel(world, subWorld, level) - 1;
}

GameLevelLoader::Level GameLevelLoader::LoadFromFolder(std::string_view folder, int world,
                                                       int subWorld, int level,
                                                       bool allowCommaIndex) {
    const int index = GlobalIndex(world, subWorld, level);
    if (auto found = LoadFromJson(folder, index, level, allowCommaIndex)) return found;

    // A level that its block lacks may lie in a file of its own.
    const auto text =
        Resources::Text(Join(folder, "/World_", world, "/SubWorld_", subWorld, "/Level_", level));
    if (!text) return nullptr;
    std::string parseError;
    auto data = FromJson<LevelJsonData>(*text, &parseError);
    // Holds the parser's message, what is wrong with the level, or nothing when it is valid.
    const auto error =
        data ? GetLevelError(data->word, data->answers, data->dataGrid, allowCommaIndex)
             : std::optional(parseError);
    if (error) {
        kLog.Error(folder, " level ", index + 1, " (.asset) is invalid: ", *error);
        return nullptr;
    }
    // Not kept in the block cache: each call that gets here parses the text again and makes a new
    // object.
    return std::make_shared<GameLevel>(GameLevel{Join("Level_", level), std::move(data->word),
                                                 std::move(data->answers),
                                                 std::move(data->dataGrid)});
}
