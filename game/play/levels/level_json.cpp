/*
 * Converts block and level data between JSON text and the structs. Only text that doesn't parse
 * makes FromJson return false; missing fields and those of the wrong type keep their defaults, so
 * the values need checking afterwards. Strings are moved out of the parsed tree, which is dropped
 * after reading.
 */
#include <nlohmann/json.hpp>

#include "game/play/levels/level_data.h"

namespace {

using Json = nlohmann::ordered_json;

void Read(const Json& object, const char* key, int& out) {
    auto found = object.find(key);
    if (found != object.end() && found->is_number_integer()) out = found->get<int>();
}

void Read(Json& object, const char* key, std::string& out) {
    auto found = object.find(key);
    if (found != object.end() && found->is_string())
        out = std::move(found->get_ref<std::string&>());
}

LevelJsonData ReadLevel(Json& object) {
    LevelJsonData level;
    // The empty level still takes its place in the list, so those behind it keep their index.
    if (!object.is_object()) return level;
    Read(object, "word", level.word);
    Read(object, "answers", level.answers);
    auto rows = object.find("dataGrid");
    if (rows == object.end() || !rows->is_array()) return level;
    for (auto& row : *rows) {
        // Added even when the row is no string: it stays as an empty text, so the rows below keep
        // their numbers.
        auto& text = level.dataGrid.emplace_back();
        if (row.is_string()) text = std::move(row.get_ref<std::string&>());
    }
    return level;
}

bool Parse(std::string_view text, Json& json, std::string& error) {
    try {
        json = Json::parse(text);
        return true;
    } catch (const std::exception& failure) {
        error = failure.what();
        return false;
    }
}

}   // namespace

bool FromJson(std::string_view text, LevelBlockData& block, std::string& error) {
    Json json;
    if (!Parse(text, json, error)) return false;
    // Valid JSON but no object: it counts as read, and the block stays as it was.
    if (!json.is_object()) return true;
    Read(json, "blockId", block.blockId);
    Read(json, "firstIndex", block.firstIndex);
    auto levels = json.find("levels");
    if (levels == json.end() || !levels->is_array()) return true;
    block.levels.reserve(levels->size());
    for (auto& level : *levels)
        block.levels.push_back(ReadLevel(level));
    return true;
}

bool FromJson(std::string_view text, LevelJsonData& level, std::string& error) {
    Json json;
    if (!Parse(text, json, error)) return false;
    level = ReadLevel(json);
    return true;
}

std::string ToJson(const LevelBlockData& block) {
    // Makes a block without levels write an empty list, where a default Json would write null.
    Json levels = Json::array();
    for (const auto& level : block.levels) {
        levels.push_back(
            {{"word", level.word}, {"answers", level.answers}, {"dataGrid", level.dataGrid}});
    }
    // The ordered type keeps the keys in this order, and dump without arguments writes no spaces;
    // Rescue in the loader searches for text of just this form.
    return Json{
        {"blockId", block.blockId}, {"firstIndex", block.firstIndex}, {"levels", std::move(levels)}}
        .dump();
}
