#pragma once

#include <filesystem>

#include "tools/levelgen/chosen_levels.h"
#include "tools/levelgen/level_blocks.h"
#include "tools/levelgen/level_rules.h"
#include "tools/levelgen/level_sets.h"

// Puts levels in the place of others, in the blocks that the build has made and among the chosen
// ones. None gets in that breaks the rules.
class LevelEditor {
public:
    // `words` holds the word lists, `out` the blocks.
    LevelEditor(const std::filesystem::path& words, const std::filesystem::path& out,
                const Content& content);

    const Lexicon& Words() const { return lexicon_; }
    const LevelJsonData& At(int number) { return blocks_.At(number); }   // As the player reads it.

    // Arranges its letters so that they hide the answers. Returns what is wrong with it; then the
    // old level stays.
    std::vector<std::string> Put(int number, LevelJsonData level);
    void Write();

private:
    const Content content_;
    const Lexicon lexicon_;
    LevelBlocks blocks_;
    ChosenLevels chosen_;
    LevelRules rules_;
    std::vector<int> changed_;   // Numbers.
};
