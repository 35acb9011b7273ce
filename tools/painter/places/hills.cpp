#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Tones far, middle, near, leaves;   // Of trees, from the distance to the foreground.
    Flower flowers[3];
};

constexpr Region kRegions[] = {
    // Spring.
    {.ground = {0x33705A, 0x4F9473, 0x83BB92, 0x8DB2BA, 0xF2EDA4},
     .far = kPaleGreen,
     .middle = kGreen,
     .near = kDeepGreen,
     .leaves = kDarkGreen,
     .flowers = {{Flower::Daisies, {0xFFFFFF}},
                 {Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}},
                 {Flower::Poppies, {0xF08A6E}}}},
    // Autumn.
    {.ground = {0x7A5A3C, 0xB4844A, 0xDDB468, 0xB5A9A8, 0xFBE7A8},
     .far = {0xDDA86A, 0xB37C5C, 0xF2CC92},
     .middle = {0xE08E4C, 0xAE5E40, 0xF5B878},
     .near = {0xC9683E, 0x8E4438, 0xEB9866},
     .leaves = {0x6E5A3A, 0x47403A, 0x9A7E4C},
     .flowers = {{Flower::Daisies, {0xF6A24E}},
                 {Flower::Daisies, {0xC9A2E0}},
                 {Flower::Tulips, {0xE46A52}}}},
    // Heather.
    {.ground = {0x46406E, 0x7C6BA6, 0xB3A4CC, 0xA6ADCE, 0xF4E4E8},
     .far = {0xA9BFA8, 0x7F9C92, 0xC9D6B8},
     .middle = {0x7FAE92, 0x56887A, 0xA9CBA4},
     .near = {0x5E9A80, 0x3F7468, 0x8DBB94},
     .leaves = {0x3F5E70, 0x2A4258, 0x6A8A94},
     .flowers = {{Flower::Lavenders, {0xC08AE0, 0x8A5AB0, 0xDDB6F2}},
                 {Flower::Bells, {0xE59AD0, 0xA8629E, 0xF6C6E6}},
                 {Flower::Daisies, {0xFFFFFF}}}},
};

}   // namespace

void Hills(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(564, random.Between(90, 140), 3), region.ground, 1, 130);
    scene.Sheet(scene.Hills(random.Around(524, 16), 578, random.Around(552, 14), 12), region.ground,
                0.8f, 130);

    Ridge ridge = scene.Hills(640, 646, 588, 8);
    scene.BothSides(ridge, 0.6f, 2, 3,
                    [&](Pen at, int) { TallTree(at, random.Between(40, 66), region.far); });
    Pen story = scene.AtEdge(0.55f, 572, ridge);
    switch (scene.chapter % 5) {
        case 0:
            Cottage(story);
            break;
        case 1:
            Windmill(story.At(6, 0, 0.8f), 0xD97B5B, random.Between(0, 90));
            break;
        case 2:
            Chapel(story.At(0, 0, 0.75f));
            break;
        case 3:
            Barn(story.At(4, 0, 0.8f));
            break;
        default:
            Cottage(story.At(-14, 0, 0.8f)), Cottage(story.At(26, -4, 0.9f), 0xFFF1DC, 0x6C8FA8);
            break;
    }
    scene.Sheet(ridge, region.ground, 0.58f, 180);

    ridge = scene.Hills(664, 776, 784, 10);
    scene.BothSides(ridge, 0.4f, 4, 0, [&](Pen at, int i) {
        i == 1 ? RoundTree(at, random.Between(110, 140), region.middle)
               : TallTree(at, random.Between(60, 98), region.middle);
    });
    scene.Sheet(ridge, region.ground, 0.4f, 250);

    ridge = scene.Hills(934, 920, 842, 8);
    scene.BothSides(ridge, 0.2f, 0, 3, [&](Pen at, int i) {
        i == 1 ? RoundTree(at, random.Between(130, 160), region.middle)
               : RoundTree(at, random.Between(70, 100), region.middle);
    });
    scene.Sheet(ridge, region.ground, 0.26f, 260);

    for (float x : {-96.f, -4.f, 84.f})
        Bush(scene.pen.At(x, 1052), random.Between(90, 150), region.near);
    scene.Sheet(scene.Hills(1040, 1116, 1050, 8), region.ground, 0, 120);
    Border(scene, region.flowers, region.leaves);
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
