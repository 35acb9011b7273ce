/*
 * Draws two feature buttons in a column, once with the lower one's glow off and once with it on,
 * and compares single pixels of the two pictures to see where the glow shows.
 */
#include "game/ui/feature_button.h"

#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "engine/draw/canvas.h"
#include "tests/test_stage.h"

TEST(FeatureButton, GlowsBehindTheNameAbove) {
    TestStage stage;
    Screen::Set({640, 1136});
    auto& column = stage.Add<FeatureColumn>();
    column.spacing = {0, 31};
    auto& upper = column.Spawn<FeatureButton>("feature_button");
    auto& lower = column.Spawn<FeatureButton>("feature_button");
    upper.SetText("Gift");
    const auto draw = [&](bool glows) {
        lower.glows = glows;
        stage.Frames(1);
        Canvas canvas;
        canvas.DrawTree(stage.TheWorld().Root());
        return canvas.Capture();
    };
    const Image plain = draw(false), lit = draw(true);
    const auto changes = [&](Vec2 place) {
        const Vec2 pixel = Screen::ToPixels(place);
        const auto x = static_cast<int>(pixel.x), y = static_cast<int>(pixel.y);
        return !std::equal(plain.At(x, y), plain.At(x, y) + 3, lit.At(x, y));
    };
    const Rect name = upper.tag->WorldArea();
    EXPECT_FALSE(changes({name.Middle().x, name.y + 5}));
    // Just outside the lower button's left edge the glow must show. Without this the check above
    // would also pass if no glow were drawn at all.
    EXPECT_TRUE(changes({lower.WorldArea().x - 4, lower.WorldPosition().y}));
}
