/*
 * Checks the scroll view and what builds on it: pages that snap into place and a list that reuses
 * its rows. Each check sets up a view in the middle of the stage, sends it finger or wheel input
 * or moves it by a call, and compares world places after some frames. A scroll position of 1 is
 * the top and 0 the bottom, and y grows upwards, so a view 400 high spans -200 to 200. Many checks
 * follow a call with no frame between, because the new place must hold at once.
 */
#include <gtest/gtest.h>

#include "engine/ui/box.h"
#include "engine/ui/button.h"
#include "engine/ui/page_view.h"
#include "engine/ui/recycle_list.h"
#include "game/ui/lists/item_block.h"
#include "tests/ui/finger.h"

namespace {

// A view of 300 x 400 over rows of 300 x 100.
ScrollView& AddList(TestStage& stage, int rows) {
    ScrollView& list = stage.Add<ScrollView>();
    list.size = {300, 400};
    auto& column = static_cast<Column&>(*list.content);
    for (int i = 0; i < rows; ++i)
        column.Add<Button>().size = {300, 100};
    // Gives the rows their places now, without waiting for a frame.
    column.ArrangeNow();
    return list;
}

}   // namespace

TEST(ScrollView, KeepsItsPlaceFromTheTop) {
    TestStage stage;
    ScrollView& list = AddList(stage, 10);
    stage.Frames(1);
    EXPECT_EQ(list.ScrollPosition().y, 1);
    // The upper edge is at 200 and half a row is 50, which makes 150. Ten rows hide 600 of their
    // 1000, so position 0.5 lifts this row by 300 to 450.
    EXPECT_EQ(list.content->Child(0)->WorldPosition().y, 150);

    list.SetScrollPosition({0, 0.5f});
    EXPECT_EQ(list.content->Child(0)->WorldPosition().y, 450);   // In the same call.
    stage.Frames(5);
    EXPECT_FLOAT_EQ(list.ScrollPosition().y, 0.5f);

    list.content->Add<Button>().size = {300, 100};
    // The new row has not been through a frame yet, so the scroll must count its height itself to
    // bring it to -200 + 50 = -150.
    list.ScrollToBottom();
    EXPECT_EQ(list.content->Child(10)->WorldPosition().y, -150);
    list.ScrollTo(*list.content->Child(5));
    EXPECT_EQ(list.content->Child(5)->WorldPosition().y, 0);
    list.GlideTo({0, 1}, 0.2f);
    stage.Step(0.3f);
    EXPECT_EQ(list.ScrollPosition().y, 1);

    // Too few rows to scroll: they come back to the top.
    list.ScrollToBottom();
    // Relies on Destroy taking the row out of the children at once; otherwise the loop would not
    // end.
    while (list.content->ChildCount() > 2)
        list.content->Child(2)->Destroy();
    stage.Step(1.5f);
    EXPECT_NEAR(list.content->Child(0)->WorldPosition().y, 150, 0.5f);
}

TEST(ScrollView, IsDraggedOverItsButtons) {
    TestStage stage;
    ScrollView& list = AddList(stage, 10);
    int clicks = 0, changes = 0;
    for (Component* row : list.content->Children()) {
        static_cast<Button*>(row)->click.Connect([&clicks] { ++clicks; });
    }
    stage.Frames(1);
    list.changed.Connect([&changes](Vec2) { ++changes; });
    Tap(stage, {0, 50});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(changes, 0);

    std::vector<Vec2> slow;
    // Reaches 100 after 20 steps and then stays there for another 20, so no speed is left when the
    // finger lifts and the list must not glide on.
    for (int i = 0; i <= 40; ++i)
        slow.push_back({0, std::min(100.0f, 5.0f * i)});
    Drag(stage, slow);
    EXPECT_EQ(clicks, 1);
    EXPECT_GT(changes, 10);
    float at = list.content->Child(0)->WorldPosition().y;
    EXPECT_NEAR(at, 240, 8);   // Less the slack of a click.
    stage.Step(1);
    EXPECT_NEAR(list.content->Child(0)->WorldPosition().y, at, 1);   // The finger stood still.

    Drag(stage, {{0, 0}, {0, 40}, {0, 90}});   // Thrown.
    Tap(stage, {0, 50});
    EXPECT_EQ(clicks, 1);   // It only stopped the list.
    Tap(stage, {0, 50});
    EXPECT_EQ(clicks, 2);
    list.ScrollToTop();
    Drag(stage, {{0, 0}, {0, 40}, {0, 90}});
    // Taken as the finger leaves; what is added to it in the next half second comes from the throw
    // alone.
    float thrown = list.content->Child(0)->WorldPosition().y;
    stage.Step(0.5f);
    EXPECT_GT(list.content->Child(0)->WorldPosition().y, thrown + 100);
    float caught = list.content->Child(0)->WorldPosition().y;
    // The point given twice lets the finger rest before it lifts. The list follows the 90 less the
    // slack, hence more than 60.
    Drag(stage, {{0, 0}, {0, -60}, {0, -90}, {0, -90}});   // Caught and drawn back.
    EXPECT_LT(list.content->Child(0)->WorldPosition().y, caught - 60);

    list.vertical = false;
    list.ScrollToTop();
    Drag(stage, {{0, 0}, {0, 20}, {0, 90}});
    EXPECT_EQ(list.ScrollPosition().y, 1);
}

TEST(ScrollView, GivesWayBeyondItsEnds) {
    for (float elasticity : {0.1f, 0.0f}) {
        TestStage stage;
        ScrollView& list = AddList(stage, 10);
        list.elasticity = elasticity;
        stage.Frames(1);
        // Sent by hand, not with Drag, so that the pull can be measured while the finger is still
        // down.
        Send(Kind::Down, {0, 100});
        for (float y : {80.f, 0.f, -100.f, -180.f}) {
            Send(Kind::Move, {0, y});
            stage.Frames(1);
        }
        float pulled = 150 - list.content->Child(0)->WorldPosition().y;
        // Without elasticity the list must not leave its end at all. With it the list follows, but
        // by less than 160 of the finger's 280.
        EXPECT_EQ(pulled > 0, elasticity > 0);
        EXPECT_LT(pulled, 160);
        Send(Kind::Up, {0, -180});
        stage.Step(1);
        EXPECT_NEAR(list.content->Child(0)->WorldPosition().y, 150, 0.5f);
    }
}

TEST(ScrollView, FollowsTheMouseWheel) {
    TestStage stage;
    ScrollView& list = AddList(stage, 10);
    stage.Frames(1);
    Input::Push({.kind = Kind::Wheel, .position = {0, 20}, .wheel = {0, -1}});
    Input::Push({.kind = Kind::Wheel, .position = {0, 20}, .wheel = {0, -1}});
    stage.Step(1);
    // Two notches lift the row from 150 by about 220. Both were pushed before a frame passed, so
    // the second has to add to the first.
    EXPECT_NEAR(list.content->Child(0)->WorldPosition().y, 370, 3);
    Input::Push({.kind = Kind::Wheel, .position = {0, 500}, .wheel = {0, -1}});   // Beside it.
    // Nine notches back are far more than was scrolled, and the list stops at its top.
    Input::Push({.kind = Kind::Wheel, .position = {0, 20}, .wheel = {0, 9}});
    stage.Step(1);
    EXPECT_EQ(list.ScrollPosition().y, 1);
}

TEST(PageView, ComesToRestOnAPage) {
    struct Case {
        const char* name;
        int from;
        std::vector<Vec2> drag;
        int pause;   // Frames before the finger leaves.
        int page;
    };
    // A page is 300 wide, so 150 is half. Held still before it lifts, the finger's distance
    // decides: 120 falls back and 180 turns. Without a pause the speed decides, and 120 is enough,
    // except at the ends, where there is no further page.
    const Case cases[] = {
        {"a slow drag, less than half", 2, {{0, 0}, {-60, 0}, {-120, 0}}, 15, 2},
        {"more than half", 2, {{0, 0}, {-80, 0}, {-180, 0}}, 15, 3},
        {"a flick", 2, {{0, 0}, {-60, 0}, {-120, 0}}, 0, 3},
        {"back", 2, {{0, 0}, {60, 0}, {120, 0}}, 0, 1},
        {"before the first", 0, {{0, 0}, {60, 0}, {120, 0}}, 0, 0},
        {"behind the last", 4, {{0, 0}, {-60, 0}, {-120, 0}}, 0, 4},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        TestStage stage;
        PageView& pages = stage.Add<PageView>();
        pages.size = {300, 200};
        auto& row = static_cast<Row&>(*pages.content);
        for (int i = 0; i < 5; ++i) {
            row.Add().size = {300, 200};
            pages.indicators.push_back(pages.Add());
        }
        stage.Frames(1);
        pages.SetPage(c.from);
        std::string heard;
        pages.onPageChanged.Connect([&heard](int page) { heard += Join(page); });
        auto points = c.drag;
        // Repeats the last point, one for each frame of the pause, which takes the speed out of
        // the drag.
        points.insert(points.end(), c.pause, points.back());
        Drag(stage, points);
        stage.Step(2);
        EXPECT_EQ(pages.Index(), c.page);
        // The page is reported exactly once, even when the view falls back to the one it came
        // from.
        EXPECT_EQ(heard, Join(c.page));
        EXPECT_NEAR(row.Child(c.page)->WorldPosition().x, 0, 0.5f);
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(pages.indicators[i]->ActiveSelf(), i == c.page);
        pages.MoveToPage(99);
        EXPECT_EQ(pages.Index(), 4);
        pages.MoveToPage(-1);
        EXPECT_EQ(pages.Index(), 0);
    }
}

TEST(PageView, AlsoTurnsPagesUpAndDown) {
    TestStage stage;
    PageView& pages = stage.Add<PageView>();
    pages.size = {300, 200};
    pages.horizontal = false;
    pages.vertical = true;
    pages.content->Destroy();
    auto& column = pages.Add<Column>("pages");
    // Without gaps a page is exactly as high as the view, 200, like the steps it snaps to.
    column.spacing = {};
    pages.content = column;
    for (int i = 0; i < 5; ++i)
        column.Add().size = {300, 200};
    stage.Frames(1);
    pages.SetPage(2);   // They are counted from below.
    // The finger goes up and draws in what lies below, which is the page with the lower number. At
    // 90 of 200 it is short of half, so its speed turns the page.
    Drag(stage, {{0, 0}, {0, 60}, {0, 90}});
    stage.Step(2);
    EXPECT_EQ(pages.Index(), 1);
    Drag(stage, {{0, 0}, {0, -60}, {0, -90}});
    stage.Step(2);
    EXPECT_EQ(pages.Index(), 2);
    EXPECT_NEAR(column.Child(2)->WorldPosition().y, 0, 0.5f);
}

TEST(RecycleList, ShowsAnyLengthWithAFewRows) {
    TestStage stage;
    for (bool differ : {false, true}) {
        SCOPED_TRACE(differ);
        RecycleList& list = stage.Add<RecycleList>();
        list.size = {300, 400};
        list.row = "recycle_list_row";   // 50 high.
        list.spacing = 10;
        int filled = 0;
        // Writes the index into the name, so that a reused row still carrying its former content
        // is found out.
        list.fillRow = [&filled](Component& row, int index) {
            row.name = Join(index);
            ++filled;
        };
        if (differ) list.heightOf = [](int index) { return index % 2 ? 70.0f : 30.0f; };
        list.SetCount(40000);
        stage.Frames(1);
        // The upper edge at 200 less half the row: 25 of 50, or 15 of the 30 that row 0 has when
        // heights differ.
        EXPECT_EQ(list.RowAt(0)->WorldPosition().y, differ ? 185 : 175);
        EXPECT_LE(list.content->ChildCount(), 9);
        int before = filled;
        stage.Frames(3);
        // Rows are filled when they come into use, not in every frame; a list at rest costs no
        // filling.
        EXPECT_EQ(filled, before);

        for (int index : {39999, 20000, 20003, 0}) {
            list.JumpTo(index);
            ASSERT_TRUE(list.RowAt(index));
            EXPECT_EQ(list.RowAt(index)->name, Join(index));
            float bottom = list.RowAt(index)->WorldArea().y;
            EXPECT_GE(bottom, -200.5f);
            // The highest place is that of row 0 when it is 30 high: 200 - 30 = 170, and one more
            // for rounding.
            EXPECT_LE(bottom, 171);
            if (Component* next = list.RowAt(index + 1)) {
                EXPECT_NEAR(next->WorldArea().Top(), bottom - 10, 0.01f);
            }
        }
        EXPECT_LE(list.content->ChildCount(), 10);
        list.SetCount(2);
        stage.Frames(1);
        EXPECT_FALSE(list.RowAt(2));
        EXPECT_TRUE(list.RowAt(1)->Active());
        // An index beyond the end counts as the end.
        EXPECT_EQ(list.PlaceOf(40000), list.PlaceOf(2));
        list.Destroy();
    }
}

// A phone unfolds: what stood in the middle of the map does so again, and its ends stay ends.
TEST(RecycleList, KeepsItsMiddleAtANewHeight) {
    TestStage stage;
    RecycleList& list = stage.Add<RecycleList>();
    list.size = {200, 1000};
    list.row = "recycle_list_row";
    list.keepsMiddle = true;
    list.SetCount(100);
    stage.Frames(1);
    for (float scroll : {1.0f, 0.5f, 0.0f}) {
        SCOPED_TRACE(scroll);
        list.SetScrollPosition({0, scroll});
        // Shrinks and then grows again. With content H and view h, position 0.5 puts (H - h) / 2 +
        // h / 2 = H / 2 in the middle, whatever h is, so keeping the middle means keeping the
        // position.
        for (float height : {600.0f, 1000.0f}) {
            list.size.y = height;
            stage.Frames(2);
            EXPECT_NEAR(list.ScrollPosition().y, scroll, 1e-3f);
        }
    }
}

TEST(RecycleList, MixesRowsOfSeveralKinds) {
    TestStage stage;
    RecycleList& list = stage.Add<RecycleList>();
    list.size = {300, 400};
    list.heightOf = [](int index) { return index % 3 ? 50.0f : 200.0f; };
    list.layoutOf = [](int index) -> std::string_view {
        return index % 3 ? "recycle_list_row" : "lists_test_block";
    };
    int wrong = 0;
    list.fillRow = [&wrong](Component& row, int index) {
        // Counts a row that was reused for the wrong layout, in either direction: the block layout
        // belongs to the indices divisible by 3.
        if ((row.Get<ItemBlock>() != nullptr) != (index % 3 == 0)) ++wrong;
    };
    list.SetCount(30'000);
    for (int index : {29'999, 12'000, 3, 15'001}) {
        list.JumpTo(index, 10, 150);
        ASSERT_TRUE(list.RowAt(index));
        // Distance from the view's upper edge to the row's. It is 150 - 10 = 140 where the list
        // can scroll far enough; the last row, 50 high, rests on the lower edge, at 400 - 50 =
        // 350.
        const float below = 200 - list.RowAt(index)->WorldArea().Top();
        EXPECT_NEAR(below, index == 29'999 ? 350 : 140, 0.01f);   // The last one can't rise.
        EXPECT_NEAR(list.PlaceOf(index), below, 0.01f);
    }
    EXPECT_EQ(wrong, 0);
    EXPECT_LE(list.content->ChildCount(), 12);
}
