/*
 * Reads the game's sources as plain text and holds the table of constants against them. A row
 * above the table's marker comment must be named somewhere as Const::name, and a row below it
 * nowhere. Since only text is compared, a mention in a comment counts as a use too.
 */
#include "game/state/const.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include <string>

#include "engine/core/resources.h"

namespace {

namespace fs = std::filesystem;

std::string TextOf(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// What stands behind `prefix` in the text: names.
std::set<std::string> NamesBehind(std::string_view prefix, const std::string& text) {
    std::set<std::string> names;
    // The search goes on behind the prefix just found, so it moves ahead even where no name
    // follows and an empty one is kept.
    for (size_t at = text.find(prefix); at != text.npos; at = text.find(prefix, at)) {
        at += prefix.size();
        size_t end = at;
        while (end < text.size() && (std::isalnum(text[end]) || text[end] == '_'))
            ++end;
        names.insert(text.substr(at, end - at));
    }
    return names;
}

}   // namespace

// A number that is typed again beside its feature leaves a row here that changes nothing.
TEST(Const, EachRowDecidesSomethingUnlessItSaysOtherwise) {
    const fs::path game = Resources::Root() / "game";
    std::set<std::string> read;
    for (const auto& file : fs::recursive_directory_iterator(game)) {
        if (file.path().extension() == ".cpp" || file.path().extension() == ".h")
            read.merge(NamesBehind("Const::", TextOf(file.path())));
    }
    const std::string table = TextOf(game / "state/const.h");
    const size_t idle = table.find("// Given, but they decide nothing");
    // Without the marker, substr(npos) below would throw instead of naming the cause.
    ASSERT_NE(idle, table.npos);
    for (std::string_view type :
         {"constexpr int ", "constexpr std::string_view ", "constexpr Pack "}) {
        for (const std::string& row : NamesBehind(type, table.substr(0, idle)))
            EXPECT_TRUE(read.contains(row)) << row;
        for (const std::string& row : NamesBehind(type, table.substr(idle)))
            EXPECT_FALSE(read.contains(row)) << row << " stands among those that decide nothing";
    }
}
