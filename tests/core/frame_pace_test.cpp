#include "engine/frame_pace.h"

#include <gtest/gtest.h>

// A picture a screen's beat, without sleep in between; 60 a second where the screen sets no pace.
TEST(FramePace, LeavesTheBeatToTheScreen) {
    struct Case {
        int said;   // Pictures a second, by the system;
        int real;   // at which the screen makes the game wait; 0: it doesn't.
        int perSecond;
    };
    for (const Case& c : {Case{60, 60, 60}, Case{90, 90, 90}, Case{144, 144, 144}, Case{0, 75, 75},
                          Case{60, 0, 60}, Case{0, 0, 60}, Case{120, 0, 60}}) {
        SCOPED_TRACE(testing::Message() << c.said << " " << c.real);
        FramePace pace;
        pace.Begin(c.said);
        double now = 100;
        std::vector<double> shown;
        for (int frame = 0; frame < 500; ++frame) {
            now += 0.001 * (1 + frame % 4);   // The game's own work.
            if (c.real > 0) now = std::ceil(now * c.real + 0.001) / c.real;
            shown.push_back(now);
            const double rest = pace.Rest(now);
            EXPECT_TRUE(rest == 0 || c.real == 0) << frame;
            now += std::floor(rest * 1000) / 1000;   // Systems sleep for whole milliseconds.
        }
        const double rate = 400 / (shown[499] - shown[99]);
        EXPECT_NEAR(rate, c.perSecond, 1);
    }
}
