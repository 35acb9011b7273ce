/*
 * Builds a screen as crowded as play gets and measures it in three layers: the frame's logic
 * alone, the logic with its triangles, and the drawing with its pixels. The scene is let run until
 * it is evenly busy, and one canvas serves all the measurements. The figures overlap and aren't
 * meant to be added up.
 */
#include "engine/anim/tween.h"
#include "engine/draw/canvas.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// The size is set after the picture, so the given one stands whatever SetPicture() makes of it.
Picture& Show(Component& parent, const char* picture, Vec2 size, Vec2 position) {
    Picture& shown = parent.Add<Picture>();
    shown.SetPicture(picture);
    shown.size = size;
    shown.position = position;
    return shown;
}

void Write(Component& parent, const std::string& text, float fontSize, Vec2 position = {}) {
    Label& label = parent.Add<Label>();
    label.fontSize = fontSize;
    label.position = position;
    label.SetText(text);
}

// As busy as play gets: a full board, a wheel, sparkles and things that move.
void FillPlayScreen(Component& root) {
    Show(root, "landscapes/dawn", {860, 1400}, {});
    // Eight tiles to a row, 76 apart, so x runs evenly from -266 to 266. The last one, i = 59, is
    // in column 3 of row 7, at (-38, 460).
    for (int i = 0; i < 60; ++i) {
        Vec2 at{static_cast<float>(i % 8) * 76 - 266, static_cast<float>(i / 8) * 60 + 40};
        Picture& tile = Show(root, "ui/square", {56, 56}, at);
        tile.color = Color::Hex(0x2B5492);
        // The letter is a child of its tile, so it turns along with it. After Z the letters begin
        // again at A.
        Write(tile, std::string(1, static_cast<char>('A' + i % 26)), 40);
        // Half of the tiles turn without end, so every measured frame has tweens to move.
        if (i < 30) RotateTo(tile, 360, 3).Repeat(-1);
    }
    Show(root, "ui/wheel", {380, 387}, {0, -260});
    for (int i = 0; i < 8; ++i) {
        // 0.785 is about an eighth of a full turn, which spreads the letters evenly around the
        // wheel's centre at (0, -260). With i = 2 the letter stands at about (0, -130).
        float angle = static_cast<float>(i) * 0.785f;
        Write(root, std::string(1, static_cast<char>('A' + i)), 57,
              {std::cos(angle) * 130, std::sin(angle) * 130 - 260});
    }
    for (int i = 0; i < 40; ++i) {
        Write(root, Join("label ", i), 22,
              {static_cast<float>(i % 5) * 120 - 240, static_cast<float>(i / 5) * 24 - 550});
    }
    // At 300 a second, each living one second, about 300 sparkles are there at a time.
    Particles& sparkles = root.Add<Particles>();
    sparkles.size = {600, 600};
    sparkles.rate = 300;
    sparkles.loops = true;
    sparkles.life = {1, 1};
}

Benchmark engine{"engine", [] {
                     {
                         TestStage stage;
                         FillPlayScreen(stage.Add());
                         Canvas canvas;
                         World& world = stage.TheWorld();
                         // Longer than a sparkle lives, so their number has settled before
                         // anything is measured.
                         stage.Step(2);
                         // Whatever the first drawing has to do just once happens here, outside
                         // the figures.
                         canvas.DrawTree(world.Root());
                         // Without DrawTree(), so what `whole` takes beyond this is the making of
                         // the triangles.
                         double logic = Benchmark::Milliseconds([&] { stage.Frames(1); }, 20);
                         // In memory `DrawTree` only makes the triangles; `Capture` fills them with
                         // pixels, which any program would have to do.
                         double whole = Benchmark::Milliseconds(
                             [&] {
                                 stage.Frames(1);
                                 canvas.DrawTree(world.Root());
                             },
                             20);
                         // The scene stands still here, but making its triangles is part of this
                         // figure too.
                         double pixels = Benchmark::Milliseconds([&] {
                             canvas.DrawTree(world.Root());
                             canvas.Capture();
                         });
                         Benchmark::Print("a play-like screen, without its pixels", whole, "ms", 1);
                         Benchmark::Print("its tree, tweens and layout", logic, "ms", 0.5);
                         Benchmark::Print("its pixels, drawn without a graphics card", pixels, "ms",
                                          50);
                     }
                 }};

}   // namespace
