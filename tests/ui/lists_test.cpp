/*
 * Checks a list that shows hundreds of items with a handful of reused blocks, and a picker that
 * makes one page for each colour. A helper builds the list on a stage and lets a frame pass; the
 * checks then scroll it and read the ids and world places of the blocks it holds. Places count
 * from the middle of the view with y upwards, so a view 300 high spans -150 to 150, and a block
 * resting against an end has its middle at -100 or 100.
 */
#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "game/ui/lists/scroll_view_controller.h"
#include "game/ui/lists/snap_scroll_rect_avata.h"
#include "tests/ui/finger.h"

namespace {

// Blocks 100 high in a view of 300.
ScrollViewController& AddList(TestStage& stage, int count, int shown) {
    auto& list = stage.Add<ScrollViewController>();
    list.scrollRect = list.Add<ScrollView>();
    list.scrollRect->size = {200, 300};
    list.itemBlockPrefabs = "lists_test_block";
    list.numBlockShow = shown;
    list.ConfigAndInit(count, 200, 100);
    stage.Frames(1);
    return list;
}

// Ids come in the order of the pool, which need not be from the bottom up: after a jump to the
// end, 99 stands first and 95 last.
std::string Ids(const ScrollViewController& list) {
    std::string ids;
    for (const auto& block : list.itemBlock)
        ids += Join(block->id, " ");
    return ids;
}

}   // namespace

TEST(ScrollViewController, ReusesAHandfulOfBlocks) {
    TestStage stage;
    ScrollViewController& list = AddList(stage, 400, 4);
    EXPECT_EQ(Ids(list), "0 1 2 3 4 ");   // An odd number, block 0 at the bottom.
    EXPECT_EQ(list.FindItemBlock(0)->WorldPosition().y, -100);

    list.scrollRect->ScrollToTop();
    stage.Frames(1);
    EXPECT_FALSE(list.FindItemBlock(0));
    EXPECT_EQ(list.FindItemBlock(399)->WorldPosition().y, 100);
    EXPECT_EQ(list.FindItemBlock(399)->name, "Item id 399");

    // However it is thrown, the view is never empty.
    for (int i = 0; i < 30; ++i) {
        Drag(stage, {{0, 0}, {0, i % 7 * 40.0f}, {0, i % 5 * 70.0f}});
        // Blocks stand 100 apart, so a filled view of 300 has room for three middles.
        auto seen = std::ranges::count_if(list.itemBlock, [](const auto& block) {
            return std::abs(block->WorldPosition().y) < 150;
        });
        EXPECT_GE(seen, 3);
    }
}

TEST(ScrollViewController, MovesToABlock) {
    struct Case {
        int block;
        const char* ids;
        float place;   // Of the block's middle.
    };
    // Block 50 can be centred, so two neighbours on either side make up the five blocks. Blocks 99
    // and 0 are at the ends, where the list can't scroll on, and stay 100 from the middle.
    for (const Case& c : {Case{1, "0 1 2 3 4 ", 0}, Case{50, "48 49 50 51 52 ", 0},
                          Case{99, "99 98 97 96 95 ", 100}, Case{0, "0 1 2 3 4 ", -100}}) {
        SCOPED_TRACE(c.block);
        TestStage stage;
        ScrollViewController& list = AddList(stage, 100, 5);
        list.MoveToItemBlock(c.block, 100);
        EXPECT_EQ(Ids(list), c.ids);
        EXPECT_NEAR(list.FindItemBlock(c.block)->WorldPosition().y, c.place, 0.01f);
    }
    TestStage stage;
    ScrollViewController& few = AddList(stage, 2, 5);
    // Id 2 is one past the last. Two blocks fill 200 of 300, so block 1 has its middle at 150 - 50
    // = 100.
    few.MoveToItemBlock(2, 0);
    EXPECT_EQ(Ids(few), "0 1 ");
    EXPECT_EQ(few.FindItemBlock(1)->WorldPosition().y, 100);   // From the top.
}

TEST(ScrollViewController, TellsWhichBlocksAreSeen) {
    class Watcher : public ScrollViewController {
    public:
        std::string states;
        int centre = -1;
        void OnChangeStateItemBlock(ItemBlock& block) override {
            states += Join(block.id, block.stateItemBlock == StateItemBlock::VIEW ? "+" : "-", " ");
        }
        void OnChangeItemCenter(ItemBlock& block) override { centre = block.id; }
    };
    TestStage stage;
    auto& list = stage.Add<Watcher>();
    list.scrollRect = list.Add<ScrollView>();
    list.scrollRect->size = {200, 300};
    list.itemBlockPrefabs = "lists_test_block";
    list.ConfigAndInit(5, 200, 100);
    stage.Frames(1);
    EXPECT_EQ(list.centre, 1);
    // Drops what the start reported. Blocks 1 and 3 are not expected to change: block 3 touches
    // the upper edge before the scroll, block 1 the lower edge after it.
    list.states.clear();
    list.scrollRect->ScrollToTop();
    EXPECT_EQ(list.states, "0- 4+ ");
    EXPECT_EQ(list.centre, 3);
}

TEST(SnapScrollRectAvata, MakesAPageForEachItem) {
    TestStage stage;
    auto& picker = stage.Add<SnapScrollRectAvata>();
    picker.size = {300, 100};
    picker.itemTemplate = "lists_test_block";
    picker.useColor = true;
    picker.colorItems = {Color::Hex(0xFF0000), Color::Hex(0x00FF00), Color::Hex(0x0000FF)};
    picker.scaleItem.enabled = true;
    std::string pages;
    // Connected before the items are loaded, because the page they open on is reported too.
    picker.onPageChanged.Connect([&pages](int page) { pages += Join(page); });
    picker.LoadListItem(1);
    stage.Step(0.5f);
    EXPECT_EQ(pages, "1");
    ASSERT_EQ(picker.content->ChildCount(), 3);
    EXPECT_NEAR(picker.content->Child(1)->WorldPosition().x, 0, 0.5f);
    EXPECT_EQ(picker.content->Child(1)->scale.x, 1.2f);
    // The first call reaches page 2, the last one, and the second has to leave it there.
    picker.NextPage();
    picker.NextPage();
    stage.Step(1);
    EXPECT_EQ(picker.Index(), 2);
    EXPECT_NEAR(picker.content->Child(2)->WorldPosition().x, 0, 0.5f);
}
