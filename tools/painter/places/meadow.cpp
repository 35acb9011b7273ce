#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Colour blooms[3];   // Dots over the grass.
    Flower flowers[3];
};

constexpr Region kRegions[] = {
    {.ground = {0x3E7A4E, 0x6BAF66, 0xA6D084, 0x9CC4B0, 0xFBF2A8},
     .blooms = {0xF0705E, 0xFFD778, 0xFFFFFF},
     .flowers = {{Flower::Poppies, {0xEC6A5A, 0xB53E48, 0xF89A86}},
                 {Flower::Daisies, {0xFFFFFF}},
                 {Flower::Poppies, {0xF6A24E}}}},
    {.ground = {0x3A7A6A, 0x62A88E, 0x9CCBA8, 0x9ABCC8, 0xF0F0C8},
     .blooms = {0xF4A8C4, 0xC9B4EA, 0xFFFFFF},
     .flowers = {{Flower::Tulips, {0xF08AA8, 0xBE557E, 0xFCBBCB}},
                 {Flower::Tulips, {0xF9CF6A}},
                 {Flower::Lavenders, {0xA58AE0}}}},
    {.ground = {0x5E7A34, 0x9CB04E, 0xD0CE78, 0xBCCBA6, 0xFFF6B8},
     .blooms = {0x6F8AE8, 0xFFFFFF, 0xF6B84E},
     .flowers = {{Flower::Bells, {0x6F8AE8, 0x4458B0, 0xAFC0FA}},
                 {Flower::Daisies, {0xF6C24E}},
                 {Flower::Poppies, {0xEC6A5A}}}},
};

}   // namespace

// Open grass full of flowers.
void Meadow(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(7);
    if (scene.chapter % 3 == 0)
        Balloon(scene.pen.Far(0.5f).At(590, random.Between(330, 400), 0.8f), 0xE97B56);
    scene.Sheet(scene.Hills(548, 590, 566, 10), region.ground, 0.85f, 110);

    Ridge ridge = scene.Hills(612, 636, 622, 6);
    scene.BothSides(ridge, 0.6f, 4, 2, [&](Pen at, int i) {
        i % 3 ? RoundTree(at, random.Between(40, 62), kPaleGreen)
              : TallTree(at, random.Between(54, 76), kPaleGreen);
    });
    Pen story = scene.AtEdge(0.45f, random.Between(570, 590), ridge);
    switch (scene.chapter % 4) {
        case 0:
            Barn(story.At(0, 0, 0.9f));
            break;
        case 1:
            Windmill(story, 0x5E86A8, random.Between(0, 90));
            break;
        case 2:
            Cottage(story.At(0, 0, 1.1f), 0xFFF1DC, 0xE0A04E);
            break;
        default:
            Windmill(story, 0xD97B5B, random.Between(0, 90));
            break;
    }
    scene.Sheet(ridge, region.ground, 0.55f, 190);

    // Flowers grow larger towards the viewer, and stay off the letters.
    Ridge rows[] = {scene.Hills(700, 742, 712, 9), scene.Hills(836, 866, 812, 9),
                    scene.Hills(960, 1000, 936, 9)};
    float distance = 0.45f;
    for (const Ridge& row : rows) {
        scene.Sheet(row, region.ground, distance, 180);
        float size = 1.2f - distance * 1.4f;
        for (int i = 0; i < 90; ++i) {
            float in = random.Unit() * random.Unit() * 230 - 100;
            float x = i % 2 ? in : 640 - in, y = row(x) + 14 + random.Unit() * 90;
            Pen at = scene.pen.Own(0.35f).At(x, y, size);
            at.Line("M0 0V13", region.ground.close, 1.8f, 0.8f);
            at.Fill(Path::Circle({0, 0}, random.Between(3.4f, 5.4f)),
                    region.blooms[i % 7 < 3 ? 0 : 1 + i % 2]);
        }
        distance -= 0.12f;
    }
    Pen near = scene.pen.Far(0.1f);
    switch (scene.chapter % 5) {
        case 0:
            Sheep(near.At(604, 890)), Sheep(near.At(660, 900, 0.9f));
            break;
        case 1:
            HayBale(near.At(40, 900, 1.1f)), HayBale(near.At(610, 884, 1.2f));
            break;
        case 2:
            Beehive(near.At(30, 890, 1.1f)), Beehive(near.At(72, 900, 1.1f), 0x74AEE6);
            break;
        case 3:
            Rabbit(near.At(600, 892, 1.1f));
            break;
        default:
            Fence(near.At(-110, 920, 1.2f), 170);
            break;
    }
    scene.Sheet(scene.Hills(1050, 1120, 1050, 6), region.ground, 0, 120);
    Border(scene, region.flowers, {0x3A7E52, 0x255E46, 0x66A968});
    if (scene.mood.dark) scene.Fireflies(16);
}

}   // namespace Painting
