#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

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

// Who lives here.
void Story(Scene& scene, Pen at) {
    Random& random = scene.random;
    switch (scene.chapter % 5) {
        case 0:
            return Cottage(at);
        case 1:
            return Windmill(at.At(6, 0, 0.8f), 0xD97B5B, random.Between(0, 90));
        case 2:
            return Chapel(at.At(0, 0, 0.75f));
        case 3:
            return Barn(at.At(4, 0, 0.8f));
        default:
            Cottage(at.At(-14, 0, 0.8f)), Cottage(at.At(26, -4, 0.9f), 0xFFF1DC, 0x6C8FA8);
    }
}

// The slope that is closest but one, with trees behind it.
void Grove(Scene& scene, const Region& region, const Ridge& ridge, int left, int right) {
    Random& random = scene.random;
    scene.BothSides(ridge, 0.2f, left, right, [&](Pen at, int i) {
        RoundTree(at, i == 1 ? random.Between(120, 155) : random.Between(66, 98), region.middle);
    });
    scene.Sheet(ridge, region.ground, 0.26f, 260);
}

// Slopes follow each other down to the viewer.
void Valley(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(640, 646, 588, 8);
    scene.BothSides(ridge, 0.6f, 2, 3,
                    [&](Pen at, int) { TallTree(at, random.Between(40, 66), region.far); });
    Story(scene, scene.AtEdge(0.55f, 572, ridge));
    scene.Sheet(ridge, region.ground, 0.58f, 180);

    ridge = scene.Hills(664, 776, 784, 10);
    scene.BothSides(ridge, 0.4f, 4, 0, [&](Pen at, int i) {
        i == 1 ? RoundTree(at, random.Between(110, 140), region.middle)
               : TallTree(at, random.Between(60, 98), region.middle);
    });
    scene.Sheet(ridge, region.ground, 0.4f, 250);

    Grove(scene, region, scene.Hills(934, 920, 842, 8), 0, 3);
}

// One hill stands out, and a way leads up to who lives there.
void Hilltop(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(606, 640, 632, 8);
    scene.BothSides(ridge, 0.65f, 5, 0, [&](Pen at, int i) {
        i % 2 ? TallTree(at, random.Between(36, 58), region.far)
              : RoundTree(at, random.Between(32, 48), region.far);
    });
    scene.Sheet(ridge, region.ground, 0.62f, 160);

    ridge = scene.Hills(742, 716, 520, 7);
    scene.BothSides(ridge, 0.4f, 0, 1,
                    [&](Pen at, int) { RoundTree(at, random.Between(96, 116), region.middle); });
    Story(scene, scene.AtEdge(0.42f, 578, ridge).At(0, 0, 1.25f));
    scene.Sheet(ridge, region.ground, 0.44f, 260);
    const Colour sand = Mix(region.ground.fade, 0xFFFFFF, 0.25f);
    scene.AtEdge(0.35f, 578, ridge)
        .Fade(   // The way.
            "M-3 -2C-1 14 50 20 47 46C44 76 -28 78 -22 118C-16 152 70 162 130 230H220"
            "C130 150 12 142 11 114C10 86 72 78 70 44C68 18 8 14 6 -2Z",
            {{0, sand, 0.95f}, {230, sand, 0.5f}});

    Grove(scene, region, scene.Hills(836, 908, 900, 9), 3, 2);
}

// Still water fills the valley.
void Pond(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(588, 660, 606, 8);
    scene.BothSides(ridge, 0.55f, 3, 4, [&](Pen at, int i) {
        i % 3 ? RoundTree(at, random.Between(44, 70), region.far)
              : TallTree(at, random.Between(50, 76), region.far);
    });
    Story(scene, scene.AtEdge(0.5f, 576, ridge).At(0, 0, 1.1f));
    scene.Sheet(ridge, region.ground, 0.52f, 130);
    scene.Water(698, 0xA8DCD8, 0x4E9CB4);
    const Pen boat = scene.AtEdge(0.2f, 72, 808);
    scene.chapter % 2 ? Rowboat(boat) : Swan(boat);

    Grove(scene, region, scene.Hills(852, 902, 868, 9), 0, 3);
}

}   // namespace

void Hills(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(564, random.Between(90, 140), 2 + random.Below(3)), region.ground,
                1, 130);
    scene.Sheet(scene.Hills(random.Around(524, 16), 578, random.Around(552, 14), 12), region.ground,
                0.8f, 130);
    constexpr void (*kLies[])(Scene&, const Region&) = {Hilltop, Valley, Pond};
    kLies[scene.chapter % std::size(kLies)](scene, region);

    for (float x : {-96.f, -4.f, 84.f})
        Bush(scene.pen.At(x, 1052), random.Between(90, 150), region.near);
    scene.Sheet(scene.Hills(1040, 1116, 1050, 8), region.ground, 0, 120);
    Border(scene, region.flowers, region.leaves);
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
