/*
 * Checks the level generator from its arguments to the block file it writes. SmallSet gives a test
 * three known levels and the English word lists in a temporary folder, where LevelEditor or
 * ReplaceLevels can change them without touching the game's files. What was written is checked
 * through a new editor, so it has to come from disk.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/core/letters.h"
#include "engine/core/resources.h"
#include "game/play/levels/game_level_loader.h"
#include "tools/levelgen/arguments.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/level_commands.h"
#include "tools/levelgen/level_replacer.h"

namespace {

namespace fs = std::filesystem;

// Three levels with the English word lists, in a folder of their own.
struct SmallSet {
    const fs::path folder = fs::temp_directory_path() / Join("trelvan-levels-", getpid());
    const Content content{{"Small", 3}, Course::Main, kLanguages[0]};

    SmallSet() {
        fs::create_directories(folder);
        for (const char* ending : {"", "_valid", "_blocked", "_not_answers", "_crude", "_first"}) {
            const std::string name = Join("en", ending, ".txt");
            fs::copy_file(Resources::Root() / "assets/words" / name, folder / name,
                          fs::copy_options::overwrite_existing);
        }
        const LevelJsonData old{"NOE", "ONE|EON", {"o0|n0|e01", "-|-|o1", "-|-|n1"}};
        // With 3 and a level in the braces, the vector takes them as count and value: three equal
        // levels, which the editor numbers from 1.
        WriteFile(folder / "Small/block_0.json", ToJson(LevelBlockData{.levels = {3, old}}));
    }
    ~SmallSet() { fs::remove_all(folder); }

    LevelEditor Open() const { return {folder, folder, content}; }
    // Gives 0 when the levels were replaced, and 1 for a single level that had to stay.
    int Replace(int last, const LevelWish& wish) const {
        return ReplaceLevels(folder, folder, content, 1, last, wish);
    }
};

}   // namespace

TEST(LevelGen, NamesTheArgumentThatCantBeUsed) {
    struct Case {
        std::vector<std::string> words;
        std::string_view named;
    };
    const Case cases[] = {
        {{}, "FOLDER"},
        {{"Main/Klingon", "1", "2"}, "'Main/Klingon'"},
        {{"VipPuzzle/English", "1", "2"}, "VipPuzzle/English"},
        {{"Main/English"}, "FIRST"},
        {{"Main/English", "one", "2"}, "'one'"},
        {{"Main/English", "0", "0"}, "'0'"},
        {{"Main/English", "5", "1"}, "'1'"},
        {{"Main/English", "5", "100001"}, "'100001'"},
        {{"Main/English", "1", "2", "letters=3"}, "'letters=3'"},
        {{"Main/English", "1", "2", "answers=six"}, "'six'"},
        {{"Main/English", "1", "2", "shortest=6", "longest=5"}, "'5'"},
        {{"Main/English", "1", "2", "average=4-nan"}, "'nan'"},
        {{"Main/English", "1", "2", "common=101"}, "'101'"},
    };
    for (const Case& c : cases) {
        Arguments arguments(c.words);
        try {
            // The set is taken first, as the range is checked against its number of levels. The
            // first argument that fails ends the try, so in each case those before it must pass
            // for the message to name the right one.
            arguments.TakeRange(arguments.TakeChangeable().set.levels);
            arguments.TakeWish();
            ADD_FAILURE() << c.named << " was taken";
        } catch (const std::exception& error) {
            EXPECT_NE(std::string_view(error.what()).find(c.named), std::string::npos)
                << error.what();
        }
    }
}

TEST(LevelGen, WritesOnlySoundLevels) {
    const SmallSet small;
    LevelEditor editor = small.Open();
    const auto put = [&](int number, const std::vector<std::string>& words) {
        // Put returns an empty text when it accepts a level. LayLevel throws when words can't be
        // laid out at all, so the refusals below come from Put's own checks.
        return editor.Put(number, LayLevel(editor.Words(), words).front()).empty();
    };
    EXPECT_FALSE(put(2, {"cat", "cat"}));
    EXPECT_FALSE(put(2, {"on", "no"}));
    EXPECT_FALSE(put(2, {"cat", "tac"}));
    EXPECT_EQ(editor.At(2).answers, "ONE|EON");
    EXPECT_TRUE(put(2, {"table", "late", "bat"}));
    EXPECT_FALSE(put(3, {"table", "late", "bat"}));   // Just before.
    for (const std::vector<std::string>& impossible :
         {std::vector<std::string>{}, {"cat"}, {"abcdefghijklmnopqrstuvw", "cat"}, {"cat", "dog"}})
        EXPECT_THROW(LayLevel(editor.Words(), impossible), std::runtime_error);
    editor.Write();
    EXPECT_EQ(small.Open().At(2).answers, "TABLE|LATE|BAT");
}

TEST(LevelGen, TakesWordsAsTheyAreWritten) {
    struct Case {
        const char* language;
        std::vector<std::string> words;
        const char* answers;
    };
    // French drops accents and splits œ, German keeps Ä but writes ß as SS, so Straße has seven
    // letters on the board. The answers keep the order of the words.
    for (const Case& c :
         {Case{"fr", {"été", "Tête"}, "ETE|TETE"}, Case{"fr", {"cœur", "cour"}, "COEUR|COUR"},
          Case{"de", {"Straße", "Rasse"}, "STRASSE|RASSE"},
          Case{"de", {"Bären", "Bär"}, "BÄREN|BÄR"}}) {
        const Lexicon lexicon(Resources::Root() / "assets/words", c.language);
        EXPECT_EQ(LayLevel(lexicon, c.words).front().answers, c.answers);
    }
}

TEST(LevelGen, KeepsToAWishOrLeavesTheLevel) {
    const SmallSet small;
    EXPECT_EQ(small.Replace(3, {.answers = 5, .shortest = 3, .longest = 6, .average = {4, 5}}), 0);
    LevelEditor fresh = small.Open();
    for (int number = 1; number <= 3; ++number) {
        const std::string& answers = fresh.At(number).answers;
        const auto words = SplitLevelText(answers);
        size_t letters = 0;
        for (std::string_view word : words) {
            letters += word.size();
            EXPECT_TRUE(word.size() >= 3 && word.size() <= 6) << answers;
        }
        EXPECT_EQ(words.size(), 5u) << answers;
        // The average rises evenly from 4 to 5 over the three levels, so five words have 5 * 4 =
        // 20, 5 * 4.5 = 22.5 and 5 * 5 = 25 letters. The tolerance is there because 22.5 can only
        // become 22 or 23.
        EXPECT_NEAR(static_cast<double>(letters), 20 + 2.5 * (number - 1), 0.5) << answers;
    }
    // Half a letter may go up or down, and only one of them can be had.
    const LevelWish tight{.answers = 2, .shortest = 3, .longest = 4, .average = {3.25, 3.25}};
    // Two words of 3.25 letters make 6.5, so the pair has 6 or 7 letters.
    EXPECT_EQ(small.Replace(3, tight), 0);
    // A copy, as the editor that owns the text is gone at the end of this line.
    const std::string made = small.Open().At(1).answers;
    const LevelWish impossible{.answers = 10, .shortest = 7, .longest = 7, .average = {7, 7}};
    EXPECT_EQ(small.Replace(1, impossible), 1);
    EXPECT_EQ(small.Open().At(1).answers, made);
}
