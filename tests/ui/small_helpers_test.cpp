/*
 * Checks small screen and component helpers by fixed examples: pixel sizes are sorted into ratios
 * and device types, lists are shuffled by a seed, and an arrow is turned towards a point. Just the
 * arrow needs a stage; the other helpers work on plain values.
 */
#include <gtest/gtest.h>

#include "game/ui/device_type_checker.h"
#include "game/ui/plugin_extension.h"
#include "game/ui/resolution_fixed3d.h"
#include "tests/test_stage.h"

TEST(ScreenShapes, AreToldApart) {
    using Ratio = ResolutionFixed3D::Ratio;
    struct Case {
        Vec2 pixels;
        Ratio ratio;
    };
    // The ratio is width by height: 1200 / 1920 = 0.625 is 5:8, and Ratio92 is what 1800 / 2000 =
    // 0.9 gives.
    for (const Case& c : {
             Case{{1080, 1920}, Ratio::Ratio916},
             Case{{1080, 2340}, Ratio::RatioOthers},
             Case{{1536, 2048}, Ratio::Ratio34},
             Case{{1200, 1920}, Ratio::Ratio58},
             Case{{800, 1200}, Ratio::Ratio23},
             Case{{1800, 2000}, Ratio::Ratio92},
             Case{{2000, 1000}, Ratio::RatioOthers},
         }) {
        EXPECT_EQ(ResolutionFixed3D::RatioOf(c.pixels), c.ratio) << c.pixels.x << "x" << c.pixels.y;
    }
}

TEST(DeviceType, IsATabletOnlyWhenWideAndLarge) {
    EXPECT_EQ(DeviceTypeChecker::TypeOf({1080, 1920}, 440), DeviceType::PHONE);
    EXPECT_EQ(DeviceTypeChecker::TypeOf({1200, 1920}, 226), DeviceType::TABLET);
    // Its diagonal is about 2683 / 200 = 13.4 inches, yet a screen twice as high as wide counts as
    // a phone.
    EXPECT_EQ(DeviceTypeChecker::TypeOf({1200, 2400}, 200), DeviceType::PHONE);
    EXPECT_EQ(DeviceTypeChecker::TypeOf({1080, 1920}, 0), DeviceType::PHONE);
}

// Players' devices store the letter orders that these seeds gave.
TEST(Shuffle, GivesTheSameOrderForASeed) {
    std::vector four{0, 1, 2, 3}, six{0, 1, 2, 3, 4, 5}, one{7};
    PluginExtension::Shuffle(four, 0);
    PluginExtension::Shuffle(six, 1);
    PluginExtension::Shuffle(one);
    EXPECT_EQ(four, (std::vector{0, 1, 3, 2}));
    EXPECT_EQ(six, (std::vector{4, 3, 2, 5, 0, 1}));
    EXPECT_EQ(one, std::vector{7});
}

TEST(LookAt, TurnsTheUpperEdgeTowardsAPoint) {
    TestStage stage;
    Component& arrow = stage.Add();
    PluginExtension::LookAt2D(arrow, {0, 10});
    EXPECT_FLOAT_EQ(arrow.rotation, 0);
    // Straight left is a quarter turn anticlockwise from up, so 90, and the extra 5 degrees are
    // added to it.
    PluginExtension::LookAt2D(arrow, {-10, 0}, 5);
    EXPECT_FLOAT_EQ(arrow.rotation, 95);
}
