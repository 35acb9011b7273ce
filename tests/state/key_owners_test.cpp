/*
 * Gathers the stored keys that the game's sources declare, by searching their text, and asks
 * KeyOwners::Of about each. A new key without an owner fails here.
 */
#include "game/state/key_owners.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>

namespace {

namespace fs = std::filesystem;

// As declared in the sources. Those of a group end in "_", and a number follows.
std::set<std::string> DeclaredKeys() {
    // Three forms count: a Pref type with its brace, a PREF_ macro, and a call on CPlayerPrefs.
    // The group holds the quoted key.
    const std::regex declared(
        R"re((?:Pref\w*(?:<[^>;]*>)?\s*\w*\{|PREF_\w+\([^;"]*|CPlayerPrefs\w*::\w+\()\s*"([^"]+)")re");
    std::set<std::string> keys;
    const fs::path game = fs::path(__FILE__).parent_path() / "../../game";
    for (const auto& file : fs::recursive_directory_iterator(game)) {
        if (file.path().extension() != ".h" && file.path().extension() != ".cpp") continue;
        std::ifstream stream(file.path());
        const std::string text{std::istreambuf_iterator<char>(stream), {}};
        for (std::sregex_iterator found(text.begin(), text.end(), declared), end; found != end;
             ++found)
            keys.insert((*found)[1].str() + ((*found)[1].str().ends_with('_') ? "1" : ""));
    }
    return keys;
}

}   // namespace

TEST(KeyOwners, KnowWhoseEachStoredKeyIs) {
    const std::set<std::string> keys = DeclaredKeys();
    // If the pattern stopped matching, the loop below would pass over nothing; this bound notices.
    EXPECT_GT(keys.size(), 400u);
    for (const std::string& key : keys) {
        EXPECT_TRUE(KeyOwners::Of(key) != KeyOwners::Owner::Unknown)
            << "Does \"" << key << "\" belong to the player or to the phone? A row of "
            << "game/state/key_owners.cpp must say it, and only one.";
    }
}
