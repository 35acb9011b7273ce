#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

struct Region {
    Ground rock, pasture;
    Flower flowers[3];
};

constexpr Region kRegions[] = {
    {.rock = {0x5A6E8C, 0x8398B4, 0xA6B8CE, 0xA3B6D0, 0xEEF0F0},
     .pasture = {0x33705A, 0x5BA476, 0x9CCB8A, 0xA9C8A8, 0xF4F2B4},
     .flowers = {{Flower::Bells, {0x6F8AE8, 0x4458B0, 0xAFC0FA}},
                 {Flower::Daisies, {0xFFFFFF}},
                 {Flower::Poppies, {0xF6B84E}}}},
    {.rock = {0x7A5A78, 0xA8849A, 0xCBAAB4, 0xBFAEC6, 0xF8E6DC},
     .pasture = {0x5A6A3E, 0x9CA658, 0xD0C880, 0xC4C4A4, 0xFBF0BC},
     .flowers = {{Flower::Lavenders, {0xA586DE}},
                 {Flower::Daisies, {0xF9C04E}},
                 {Flower::Tulips, {0xE8708A}}}},
    {.rock = {0x6A6660, 0x9A948C, 0xBEB8B0, 0xB6BCC6, 0xF2EEE4},
     .pasture = {0x4A7A3E, 0x82B45A, 0xBBD684, 0xBFD0A8, 0xFAF6B4},
     .flowers = {{Flower::Daisies, {0xF9C04E}},
                 {Flower::Poppies, {0xEC6A5A}},
                 {Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}}},
};

// A sharp mountain in two planes, its top white.
void Peak(Scene& scene, const Ground& rock, Point top, float width, float distance) {
    Random& random = scene.random;
    Pen pen = scene.pen.Far(distance);
    float foot = 660, height = foot - top.y;
    auto at = [&](float across, float down) {
        return Point{top.x + across * width, top.y + down * height};
    };
    Path body, sunny, snow, snowSunny;
    body.Move(top)
        .Line(at(0.12f, 0.24f))
        .Line(at(0.2f, 0.34f))
        .Line(at(0.36f, 0.7f))
        .Line(at(0.55f, 1))
        .Line(at(-0.55f, 1))
        .Line(at(-0.3f, 0.56f))
        .Line(at(-0.2f, 0.42f))
        .Close();
    sunny.Move(top)
        .Line(at(0.03f, 0.3f))
        .Line(at(-0.03f, 0.5f))
        .Line(at(0.06f, 0.72f))
        .Line(at(0, 1))
        .Line(at(-0.55f, 1))
        .Line(at(-0.3f, 0.56f))
        .Line(at(-0.2f, 0.42f))
        .Close();
    snow.Move(top)
        .Line(at(0.12f, 0.24f))
        .Line(at(0.17f, 0.33f))
        .Line(at(0.1f, 0.31f))
        .Line(at(0.06f, 0.4f))
        .Line(at(0, 0.33f))
        .Line(at(-0.06f, 0.43f))
        .Line(at(-0.1f, 0.34f))
        .Line(at(-0.19f, 0.41f))
        .Close();
    snowSunny.Move(top)
        .Line(at(0.03f, 0.3f))
        .Line(at(0.01f, 0.35f))
        .Line(at(0, 0.33f))
        .Line(at(-0.06f, 0.43f))
        .Line(at(-0.1f, 0.34f))
        .Line(at(-0.19f, 0.41f))
        .Close();
    Colour colour = rock.At(distance),
           foot_ = Mix(scene.mood.light.On(colour, distance), scene.mood.mist, 0.75f);
    scene.pen.SoftLine(body, 12, 9, 0x14304A, 0.06f);
    auto fade = [&](const Path& path, Colour from) {
        scene.pen.Own().Fade(path, {{top.y + height * 0.3f, scene.mood.light.On(from, distance)},
                                    {foot - 20, foot_}});
    };
    fade(body, Mix(colour, rock.close, 0.35f));
    fade(sunny, Mix(colour, 0xFFFFFF, 0.14f));
    pen.Fill(snow, 0xC3D2EA);
    pen.Fill(snowSunny, 0xFFFFFF);
    (void)random;
}

}   // namespace

// Pastures below white peaks.
void Alps(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    Peak(scene, region.rock, {random.Between(560, 610), random.Between(356, 390)}, 460, 0.9f);
    Peak(scene, region.rock, {random.Between(0, 40), random.Between(420, 450)}, 420, 0.85f);
    Peak(scene, region.rock, {random.Between(270, 380), random.Between(450, 480)}, 360, 0.75f);
    Ridge ridge = scene.Hills(612, 640, 600, 7);
    scene.BothSides(ridge, 0.6f, 7, 7,
                    [&](Pen at, int) { Pine(at, random.Between(44, 78), kPaleGreen); });
    scene.Sheet(ridge, region.pasture, 0.58f, 180);

    ridge = scene.Hills(736, 742, 684, 9);
    Pen story = scene.AtEdge(0.35f, random.Between(572, 590), ridge);
    switch (scene.chapter % 4) {
        case 0:
            Cottage(story.At(0, 0, 1.2f), 0xD9A070, 0x8A5A50);
            break;
        case 1:
            Chapel(story.At(0, 0, 0.95f), 0xB5604E);
            break;
        case 2:
            Sheep(story.At(-10, 0, 0.8f)), Sheep(story.At(30, 4, 0.8f)),
                Sheep(story.At(66, 0, 0.7f));
            break;
        default:
            Cottage(story.At(0, 0, 1.1f), 0xFFF1DC, 0x9A5E50),
                Cottage(story.At(64, -4, 0.9f), 0xD9A070, 0x7A5A60);
            break;
    }
    scene.BothSides(ridge, 0.35f, 4, 0,
                    [&](Pen at, int) { Pine(at, random.Between(90, 140), kGreen); });
    scene.Sheet(ridge, region.pasture, 0.4f, 230);
    ridge = scene.Hills(900, 896, 870, 8);
    scene.BothSides(ridge, 0.2f, 0, 4, [&](Pen at, int i) {
        Pine(at, i == 1 ? 190 : random.Between(100, 150), kDeepGreen);
    });
    scene.Sheet(ridge, region.pasture, 0.28f, 250);
    for (Point at : {Point{-74, 948}, {40, 958}, {92, 980}}) {
        Sheep(scene.AtEdge(0.1f, at.x, at.y + random.Around(0, 6)));
    }
    scene.Sheet(scene.Hills(1044, 1120, 1044, 7), region.pasture, 0, 120);
    Border(scene, region.flowers);
    if (scene.mood.dark) scene.Fireflies(12);
}

}   // namespace Painting
