/*
 * Sends taps and swipes to a price button and checks that only taps buy.
 */
#include "game/monetization/shop/price_button.h"

#include <gtest/gtest.h>

#include "tests/ui/finger.h"

// An offer opens under a finger that is still swiping.
TEST(PriceButton, IsPressedByATapAndNoSwipe) {
    struct Case {
        const char* name;
        std::vector<Vec2> way;
        int bought;
    };
    TestStage stage;
    auto& price = stage.Open<PriceButton>("price_button");
    price.size = {372, 112};
    int bought = 0;
    price.SetClick(price, [&bought] { ++bought; });
    // What counts is how far the finger has strayed, not where it is let go: 90 to the side and
    // back to 5 is a swipe. Leaving the button by a little, from 50 to 70, is still a tap.
    for (const Case& c : {Case{"a tap", {{}}, 1},
                          {"a thumb that wavers", {{}, {20, 10}, {-20, 5}, {8, 0}}, 1},
                          {"over the edge, too", {{0, 50}, {0, 70}, {0, 45}}, 1},
                          {"along the price", {{-150, 0}, {0, 0}, {150, 0}}, 0},
                          {"there and back", {{}, {90, 0}, {5, 0}}, 0},
                          {"far away and back", {{}, {90, 300}, {-300, 200}, {5, 0}}, 0},
                          {"the next tap", {{}}, 1}}) {
        SCOPED_TRACE(c.name);
        Drag(stage, c.way);
        // Sets the count back to 0, so each row sees only its own presses.
        EXPECT_EQ(std::exchange(bought, 0), c.bought);
        EXPECT_FALSE(price.Pressed());
    }
    // All within one frame.
    Send(Kind::Down);
    // The last move returns to the middle, so looking only at the frame's final position would
    // take this for a tap.
    for (const Vec2 point : {Vec2{100, 0}, {200, 200}, {}})
        Send(Kind::Move, point);
    Send(Kind::Up);
    stage.Frames(4);
    EXPECT_EQ(bought, 0);
}
