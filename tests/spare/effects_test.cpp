/*
 * Checks a fading light, a burst of particles that is scaled, and water whose texture scrolls, the
 * last by reading drawn pixels.
 */
#include "game/spare/effects.h"

#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "tests/test_stage.h"

TEST(Effects, FlashAndFitWhatTheyHit) {
    TestStage stage;
    Picture& light = stage.Add<Picture>();
    light.Attach<LightEffect>();
    stage.Step(0.6f);
    EXPECT_EQ(light.alpha, 0);
    stage.Step(0.7f);
    EXPECT_FALSE(light.ActiveSelf());

    auto& burst = stage.Add<Particles>();
    burst.startSize = {10, 20};
    auto& comet = burst.Attach<CometEffectController>();
    // The scale applies to the original size, so a second call changes nothing: {10, 20} stays at
    // {5, 10} and does not shrink to {2.5, 5}.
    for (int i = 0; i < 2; ++i)
        comet.SetStartSize(0.5f);
    EXPECT_EQ(burst.startSize, (Vec2{5, 10}));
}

TEST(Effects, WaterGoesRoundWithoutAnEnd) {
    TestStage stage;
    Image halves(80, 80);
    for (int y = 0; y < 80; ++y) {
        for (int x = 0; x < 80; ++x) {
            const uint8_t red = x < 40 ? 255 : 0;
            std::copy_n(std::initializer_list<uint8_t>{red, 0, 100, 255}.begin(), 4,
                        halves.At(x, y));
        }
    }
    Water2D& water = stage.Add<Water2D>();
    water.SetTexture(Texture::From(halves));
    water.size = {400, 400};
    // A quarter of the texture's width per second, so two seconds move it by half and the red and
    // the dark side change places.
    water.scroll = {0.25f, 0};
    Canvas canvas;
    // Draws the water and reads the red value at a place counted from the middle of the screen:
    // -100 is in the left half, 100 in the right.
    const auto redAt = [&](float x) {
        canvas.DrawTree(water);
        const Image seen = canvas.Capture();
        const Vec2 pixel = Screen::ToPixels({x, 0});
        return seen.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y))[0] > 128;
    };
    Clock::SetVirtual(DateTime::Of(2026, 12, 22, 10));
    EXPECT_TRUE(redAt(-100));
    EXPECT_FALSE(redAt(100));
    stage.Step(2);
    EXPECT_FALSE(redAt(-100));
    EXPECT_TRUE(redAt(100));
}
