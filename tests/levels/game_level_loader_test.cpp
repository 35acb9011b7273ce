/*
 * Feeds sound and spoiled level data to GameLevelLoader and checks what it accepts, refuses or
 * saves. The first three tests pass values and JSON text straight to GetLevelError and ParseBlock;
 * the last two write block files through PackagedFiles and load them by index or by mode. The
 * loader keeps a block in static state that outlives a test, so the tests that read files call
 * ClearCache at both ends.
 */
#include "game/play/levels/game_level_loader.h"

#include <gtest/gtest.h>

#include "game/state/cutils_install.h"
#include "tests/packaged_files.h"
#include "tests/test_stage.h"

namespace {

using Rows = std::vector<std::string>;

LevelBlockData Block(int blockId, int levels) {
    LevelBlockData block{.blockId = blockId, .firstIndex = blockId * 1000};
    block.levels.assign(levels, {.word = "ACT", .answers = "CAT", .dataGrid = {"C0|A0|T0"}});
    return block;
}

}   // namespace

TEST(GameLevelLoader, SaysWhatIsWrongWithALevel) {
    struct Case {
        const char* word;
        const char* answers;
        Rows grid;
        bool allowCommas;
        const char* error;   // Empty for a valid level.
    };
    // Without commas each digit is an answer index of its own, counted from zero. In the first
    // case T10 belongs to answers 1 and 0, so the grid reads CAT across and TO down. In the second
    // case separators at the ends are dropped, and answer 1 passes without a cell in the grid.
    const Case cases[] = {
        {"ACTO", "TO|CAT", {"C1|A1|T10", "-|-|O0"}, false, ""},
        {"ACT", "CAT|ACT|", {"|C0|A0|T0| "}, false, ""},
        {"ÄHR", "ÄHRE", {"Ä0|H0|R0|E0"}, false, ""},
        {" ", "CAT", {"C0|A0|T0"}, false, "empty word"},
        {"ACT", "", {"C0|A0|T0"}, false, "empty answers"},
        {"ACT", "CAT||ACT", {"C0|A0|T0"}, false, "empty answer at position 1"},
        {"ACT", "CAT", {}, false, "empty dataGrid"},
        {"ACT", "CAT", {"C0|A0|T0", ""}, false, "dataGrid row 1 is null"},
        {"ACT", "CAT", {"C0|A0|T0", "-|-"}, false, "dataGrid row 1 has 2 cells, expected 3"},
        {"ACT", "CAT", {"C0||T0"}, false, "dataGrid cell [0,1] '' is empty"},
        {"ACT",
         "CAT",
         {"C0|Ax|T0"},
         false,
         "dataGrid cell [0,1] 'Ax' has a non-number answer index"},
        {"ACT", "A|B|C", {"C0|B3"}, false, "dataGrid cell [0,1] 'B3' points to answer 3 of 3"},
        {"ACT", "A|B|C|D", {"-|A1,3"}, true, ""},
        {"ACT",
         "A|B|C|D",
         {"-|A1,3"},
         false,
         "dataGrid cell [0,1] 'A1,3' uses comma indexes, not supported in this mode"},
        {"ACT", "A|B", {"A0|-,,"}, true, "dataGrid cell [0,1] '-,,' belongs to no answer"},
        {"ACT",
         "A|B",
         {"A1,-1"},
         true,
         "dataGrid cell [0,0] 'A1,-1' has a non-number answer index"},
        // It would be complete at once, and load itself again for ever.
        {"ACT", "CAT", {"-|-|-"}, false, "dataGrid has no letters"},
    };
    for (const Case& c : cases) {
        const auto error = GameLevelLoader::GetLevelError(c.word, c.answers, c.grid, c.allowCommas);
        EXPECT_EQ(error.value_or(""), c.error);
    }
}

TEST(GameLevelLoader, RefusesForeignBlocks) {
    auto shifted = Block(1, 3);
    shifted.firstIndex = 999;
    // ParseBlock is asked for block 1, which has to start at 1 * 1000. The texts in turn have
    // another id, a start of 999, 1001 levels, no levels, a number in place of the list, null, and
    // JSON that breaks off.
    for (const std::string& text :
         {ToJson(Block(2, 3)), ToJson(shifted), ToJson(Block(1, 1001)), ToJson(Block(1, 0)),
          std::string("{\"blockId\":1,\"firstIndex\":1000,\"levels\":7}"), std::string("null"),
          std::string("{\"blockId\":")}) {
        EXPECT_FALSE(GameLevelLoader::ParseBlock(text, 1, "Main/block_1")) << text.substr(0, 60);
    }
    EXPECT_TRUE(GameLevelLoader::ParseBlock(ToJson(Block(1, 1000)), 1, "Main/block_1"));
}

// Wherever one byte is damaged, all others of the block stay in their places.
TEST(GameLevelLoader, SavesTheLevelsAroundADamagedOne) {
    auto block = Block(1, 5);
    for (int i = 0; i < 5; ++i)
        block.levels[i].word = std::string(1, 'A' + i);
    const std::string text = ToJson(block);
    const auto first = text.find("{\"word");
    // Begins behind the first level's opening brace, so the text before it stays whole. JSON
    // allows no raw control character, inside a string or outside, so each pass breaks the text.
    for (size_t at = first + 1; at < text.size(); ++at) {
        std::string damaged = text;
        damaged[at] = '\x1';
        const auto saved = GameLevelLoader::ParseBlock(damaged, 1, "Main/block_1");
        ASSERT_TRUE(saved) << at;
        ASSERT_EQ(saved->levels.size(), 5u) << at;
        int same = 0;
        for (int i = 0; i < 5; ++i)
            same += saved->levels[i].word == block.levels[i].word;
        // One byte may cost two levels, 5 - 2 = 3. The list must still have five places, or the
        // levels behind the damage would be found under a wrong index.
        EXPECT_GE(same, 3) << at;
    }
}

TEST(GameLevelLoader, KeepsTheLastBlockOfAFolder) {
    const PackagedFiles files;
    GameLevelLoader::ClearCache();
    files.Add("assets/Main/block_0.json", ToJson(Block(0, 1000)));
    files.Add("assets/Main/block_1.json", ToJson(Block(1, 5)));
    const auto Load = [](int index) {
        return GameLevelLoader::LoadFromJson("Main", index, index % 10, true);
    };
    // Index 999 is the last level of block 0, and its name takes the 9 from 999 % 10. Asking twice
    // reads the file once.
    const auto level = Load(999);
    ASSERT_TRUE(level);
    EXPECT_EQ(level->name, "Level_9");
    EXPECT_EQ(level, Load(999));
    EXPECT_EQ(GameLevelLoader::BlockFileReadCount, 1);
    EXPECT_TRUE(Load(1000));
    // Block 1 holds 1000 to 1004 and is still cached, so this fails without a read. Going back to
    // 999 needs a third one, as block 1 has replaced block 0.
    EXPECT_FALSE(Load(1005));
    EXPECT_EQ(GameLevelLoader::BlockFileReadCount, 2);
    EXPECT_TRUE(Load(999));
    EXPECT_EQ(GameLevelLoader::BlockFileReadCount, 3);
    EXPECT_FALSE(Load(2000));
    EXPECT_FALSE(Load(-1));
    GameLevelLoader::ClearCache();
}

TEST(GameLevelLoader, FindsTheLevelsOfEachMode) {
    TestStage stage;
    const PackagedFiles files;
    GameLevelLoader::ClearCache();
    auto main = Block(0, 200);
    // An empty word and a grid without letters make these two unusable, so LoadMain has to try the
    // single files added below.
    main.levels[161].word = "";
    main.levels[162].dataGrid = {"-"};
    files.Add("assets/Main/English/block_0.json", ToJson(main));
    auto groupB = Block(0, 3);
    groupB.levels[2].word = "TAC";
    files.Add("assets/EnglishBGroup/block_0.json", ToJson(groupB));
    // Levels that their block lacks.
    const std::string alone = ToJson(LevelJsonData{"DOG", "DOG", {"D0|O0|G0"}});
    files.Add("assets/Main/English/World_1/SubWorld_1/Level_1.json", alone);
    files.Add("assets/Main/English/World_1/SubWorld_1/Level_2.json", "{\"word\":\"DOG\"}");

    const auto Word = [](const GameLevelLoader::Level& level) { return level ? level->word : ""; };
    EXPECT_EQ(Word(GameLevelLoader::LoadMain(0, 0, 2)), "ACT");
    EXPECT_EQ(Word(GameLevelLoader::LoadMain(1, 1, 1)), "DOG");
    EXPECT_FALSE(GameLevelLoader::LoadMain(1, 1, 2));
    EXPECT_FALSE(GameLevelLoader::LoadMain(666, 14, 9));
    EXPECT_FALSE(GameLevelLoader::LoadDaily(0, 0, 2300));
    EXPECT_FALSE(GameLevelLoader::LoadVip(0, 0, 0));
    // Group B looks in its own folder first. That block ends at position 2, so (0, 0, 3) falls
    // back to the Main block.
    CUtils::SetGroupABTest(GameLevelLoader::GroupBValue);
    EXPECT_EQ(Word(GameLevelLoader::LoadMain(0, 0, 2)), "TAC");
    EXPECT_EQ(Word(GameLevelLoader::LoadMain(0, 0, 3)), "ACT");
    GameLevelLoader::ClearCache();
}
