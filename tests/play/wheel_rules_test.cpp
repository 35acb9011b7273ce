/*
 * Checks the rules of the letter wheel as plain calculations, without a scene. One part chooses
 * the order of the letters: a stored one if it fits, else one that follows from the arguments. A
 * function passed in counts the unwanted words an order shows, and the ring reader supplies such a
 * count. The other part turns the points of a finger's way into chosen places and into the line
 * drawn through them.
 */
#include <gtest/gtest.h>

#include "engine/core/letters.h"
#include "game/play/wheel/ring_words.h"
#include "game/play/wheel/swipe_path.h"
#include "game/play/wheel/wheel_order.h"

namespace {

using Order = std::vector<int>;

// Finds nothing wrong with any order, so tests that use it see the bare choice.
int Clean(const Order& /*order*/) {
    return 0;
}

// Players keep these orders: another one would mix up every level that is being played.
TEST(WheelOrder, BeginsAlikeOnAllDevices) {
    EXPECT_EQ(WheelOrder::For({}, 5, 0, Clean), (Order{0, 1, 2, 4, 3}));
    EXPECT_EQ(WheelOrder::For({}, 6, 7, Clean), WheelOrder::For({}, 6, 7, Clean));
}

TEST(WheelOrder, KeepsOnlyStoredOrdersThatFit) {
    struct Case {
        Order stored;
        bool kept;
    };
    // An order for four letters must hold each of 0 to 3 exactly once. The others are too short,
    // out of range, hold an entry twice, or are negative.
    for (const Case& c :
         {Case{{3, 1, 0, 2}, true}, Case{{2, 1, 0}, false}, Case{{0, 1, 2, 4}, false},
          Case{{0, 1, 1, 3}, false}, Case{{-1, 0, 1, 2}, false}}) {
        EXPECT_EQ(WheelOrder::For(c.stored, 4, 3, Clean) == c.stored, c.kept) << c.stored[0];
    }
}

TEST(WheelOrder, AlwaysChangesWhenShuffled) {
    // Two letters have just one other order. The repeats catch a draw that happens to give the old
    // one.
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(WheelOrder::Shuffled({0, 1}, Clean), (Order{1, 0}));
    EXPECT_EQ(WheelOrder::Shuffled({0}, Clean), Order{0});   // And ends.
}

TEST(RingWords, ReadsForthAndBackOverTheEnd) {
    struct Case {
        std::vector<std::string> ring;
        int count;
    };
    const RingWords words("bad\nübel\nbadly\n");
    // D X B A is read over the end: B, A, D. A B X D is read backwards from B: B, A, D. In B A D L
    // Y both bad and badly count. An entry of several letters stays whole, so AD after B makes the
    // word, but DA is not turned round.
    for (const Case& c :
         {Case{{"B", "A", "D", "X"}, 1}, Case{{"D", "X", "B", "A"}, 1},
          Case{{"A", "B", "X", "D"}, 1}, Case{{"B", "A", "X", "D"}, 0},
          Case{{"L", "E", "B", "Ü"}, 1}, Case{{"B", "A", "D", "L", "Y"}, 2},
          Case{{"AD", "L", "B"}, 1}, Case{{"DA", "L", "B"}, 0}, Case{{"B", "A"}, 0}})
        EXPECT_EQ(words.CountOn(c.ring), c.count) << c.ring[0] << c.ring[1];
}

// Also where a player has kept such an order.
TEST(WheelOrder, ShowsWhatNobodyShouldReadOnlyWhereAllOrdersDo) {
    const auto dirt = [](const char* letters) {
        // Words and entries are copied into the returned function, which is used after this call
        // has ended.
        return [words = RingWords("bad"), entries = Letters::Split(letters)](const Order& order) {
            std::vector<std::string> ring;
            for (int entry : order)
                ring.push_back(entries[entry]);
            return words.CountOn(ring);
        };
    };
    // It fits four letters, but on BADE it reads B, A, D, so it must give way.
    const Order bad{0, 1, 2, 3};
    const auto ofFour = dirt("BADE");
    const Order first = WheelOrder::For(bad, 4, 5, ofFour);
    EXPECT_EQ(ofFour(first), 0);
    // The replacement is the same each time, or the wheel would change whenever the level is
    // opened.
    EXPECT_EQ(WheelOrder::For(bad, 4, 5, ofFour), first);
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(ofFour(WheelOrder::Shuffled(first, ofFour)), 0);
    // Any order of three letters on a ring reads as any other, from some start and in some
    // direction. None is free of the word, so the stored one stays.
    EXPECT_EQ(WheelOrder::For({2, 0, 1}, 3, 5, dirt("BAD")), (Order{2, 0, 1}));
}

// Four places, a hundred apart: 0 above, 1 left, 2 below, 3 right of the middle.
class SwipePathTest : public testing::Test {
protected:
    SwipePathTest() {
        path.slots = {{0, 100}, {-100, 0}, {0, -100}, {100, 0}};
        path.radius = 50;
    }
    // The letters after a way through these points.
    Order Through(const std::vector<Vec2>& points) {
        // The first point is also the first move, so a way of one point is a finger that comes
        // down and does not stir.
        path.Begin(points.front());
        for (Vec2 point : points)
            path.MoveTo(point);
        return path.Selected();
    }

    SwipePath path;
    const Vec2 up{0, 100}, left{-100, 0}, down{0, -100}, right{100, 0};
};

TEST_F(SwipePathTest, SelectsWhatTheFingerPasses) {
    struct Case {
        const char* what;
        std::vector<Vec2> way;
        Order letters;
    };
    // The reach is 50, its edge excluded: from 0,150 to the place at 0,100 is exactly 50, from
    // 0,149 only 49. Going back to the letter before drops the last one; going to an earlier one
    // changes nothing. In the fast way both points are out of reach of every place, but the line
    // between them passes about 42 from places 0 and 1.
    const Case cases[] = {
        {"comes down and stays", {up}, {}},
        {"moves a little", {up, up + Vec2{1, 0}}, {0}},
        {"at the edge of its reach", {{0, 160}, {0, 150}}, {}},
        {"inside it", {{0, 160}, {0, 149}}, {0}},
        {"goes back to the one before", {up, left, down, left}, {0, 1}},
        {"goes back to an earlier one", {up, left, down, right, up}, {0, 1, 2, 3}},
        {"too fast for a point on each", {{-10, 150}, {-160, 0}}, {0, 1}},
        {"never near one", {{0, 0}, {20, 20}}, {}},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(Through(c.way), c.letters) << c.what;
    }
}

TEST_F(SwipePathTest, ReachesForTheFingerWhileLettersAreLeft) {
    // From the upper place these are 40 and 80 away, one inside the reach of 50 and one outside.
    const Vec2 near{0, 60}, away{0, 20};
    Through({up, near});
    // After a single letter the line goes to the finger even within reach. From the second on it
    // does so only when the finger has left the last letter, as the next two cases show.
    EXPECT_EQ(path.BuildPoints(false), (std::vector<Vec2>{up, near}));
    Through({left, up, near});
    EXPECT_EQ(path.BuildPoints(false), (std::vector<Vec2>{left, up}));
    Through({left, up, away});
    EXPECT_EQ(path.BuildPoints(false), (std::vector<Vec2>{left, up, away}));
    Through({left, down, right, up, away});
    // With all four letters taken there is nothing left to reach for, unless the argument asks for
    // the finger's point all the same.
    EXPECT_EQ(path.BuildPoints(false).size(), 4u);
    EXPECT_EQ(path.BuildPoints(true).size(), 5u);
}

TEST(SwipePath, TakesTheFirstOfTwoEquallyNear) {
    const std::vector<Vec2> places{{5, 0}, {-5, 0}};
    // Both places are about 5.8 away, and the lower index wins. Without places the answer is -1.
    EXPECT_EQ(SwipePath::GetNearestPosition({0, 3}, places), 0);
    EXPECT_EQ(SwipePath::GetNearestPosition({0, 3}, {}), -1);
}

}   // namespace
