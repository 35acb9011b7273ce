#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

constexpr Ground kSnow{0xA9BFE2, 0xBCCDEA, 0xD0DCF1, 0xA9BADD, 0xFFFFFF};
constexpr Tones kFarPine{0xA3BFD0, 0x7F9FB6, 0xC9DCE6};
constexpr Tones kPines[] = {{0x7FA9B8, 0x54808F, 0xB4D3D8}, {0x7C9CC4, 0x53719C, 0xB0C8E0}};

// A bare twig with berries.
void Berries(Pen pen, float height, float degrees) {
    constexpr Tones kBerry{0xE46A62, 0xA93B48, 0xF7A294};
    constexpr Colour kTwig = 0x6A4E5C;
    pen = pen.At(0, 0, height / 100, degrees);
    pen.Line("M0 0Q4 -50 0 -100", kTwig, 3.2f);
    for (Point twig : {Point{-30, -25}, {30, -40}, {-27, -55}, {24, -70}}) {
        pen.Line(Path().Move({2, twig.y}).Line({twig.x, twig.y - 20}), kTwig, 2.4f);
        pen.Lit(Path::Circle({twig.x, twig.y - 22}, 6.8f), kBerry, -1.6f, -2);
    }
    pen.Lit(Path::Circle({0, -100}, 7.4f), kBerry, -1.6f, -2);
}

}   // namespace

// White hills with pines.
void Snow(Scene& scene, int variant) {
    const Tones& pines = kPines[variant % std::size(kPines)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(548, random.Between(120, 160), 3), kSnow, 1, 160);
    scene.Sheet(scene.Hills(570, 600, 562, 8), kSnow, 0.75f, 110);

    Ridge ridge = scene.Hills(620, 658, 614, 7);
    scene.BothSides(ridge, 0.55f, 4, 3,
                    [&](Pen at, int) { SnowPine(at, random.Between(56, 92), kFarPine); });
    Pen story = scene.AtEdge(0.5f, 572, ridge);
    switch (scene.chapter % 5) {
        case 0:
            Cottage(story, 0xFFF0DA, 0xC9D6EE);
            break;
        case 1:
            Igloo(story.At(0, 0, 0.8f));
            break;
        case 2:
            Deer(story.At(0, 0, 0.7f)), Deer(story.At(44, 4, 0.6f));
            break;
        case 3:
            Snowman(story.At(0, 0, 0.7f));
            break;
        default:
            Chapel(story.At(-6, 0, 0.75f), 0x8FA4CC);
            break;
    }
    scene.Sheet(ridge, kSnow, 0.5f, 170);

    ridge = scene.Hills(746, 812, 832, 8);
    scene.BothSides(ridge, 0.3f, 4, 0, [&](Pen at, int i) {
        SnowPine(at, i % 2 ? 110 : random.Between(140, 175), pines);
    });
    scene.Sheet(ridge, kSnow, 0.38f, 230);
    ridge = scene.Hills(958, 926, 876, 8);
    scene.BothSides(ridge, 0.15f, 0, 3, [&](Pen at, int i) {
        SnowPine(at, i == 1 ? random.Between(180, 210) : 120, pines);
    });
    scene.Sheet(ridge, kSnow, 0.31f, 230);
    scene.Sheet(scene.Hills(1026, 1100, 1026, 6), kSnow, 0.05f, 330);

    Pen bright = scene.pen.Own(0.4f);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        Berries(bright.At(edge - side * 58, 1162), random.Between(140, 165), side * 8);
        Berries(bright.At(edge - side * 118, 1162), random.Between(90, 110), side * -12);
    }
    // Drifts at the viewer's feet.
    for (float x : {-80.f, 20.f, 146.f, 520.f, 620.f, 730.f}) {
        Path drift = Path::Ellipse({x, 1170}, random.Between(70, 110), random.Between(44, 64));
        scene.pen.Lit(drift, {0xEEF3FC, 0xA9BEDF, 0xFFFFFF}, -4, -4);
    }
    if (scene.chapter % 3 != 1) scene.Falling(100, 0xFFFFFF, 1);
}

}   // namespace Painting
