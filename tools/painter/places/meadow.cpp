/*
 * Paints a meadow in one of three compositions, set between a shared ridge of far hills and a
 * shared strip of ground with a flower border. Whatever a composition puts low in the picture can
 * be covered by that strip, which is laid afterwards. Within a composition, trees and buildings go
 * onto a ridge first and the ground sheet second, so their feet are hidden. Grove, Farm and Blooms
 * are building blocks that the compositions place on ridges of their own.
 */
#include <utility>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Colour blooms[3];   // Dots over the grass.
    // The first flower should keep all three tones, because OldTree may use its petals for the
    // crown and reads the base, the shade and the light.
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

// Flowers grow larger towards the viewer, and stay off the letters.
void Blooms(Scene& scene, const Region& region, const Ridge& row, float size) {
    Random& random = scene.random;
    for (int i = 0; i < 90; ++i) {
        // The product of two random numbers is mostly small, so the dots crowd towards the outer
        // edge: two halves give -42.5, in a range from -100 to 130.
        float in = random.Unit() * random.Unit() * 230 - 100;
        // Odd dots go to the left and even ones to the right. Each then lies 14 to 104 below the
        // ridge at its own x.
        float x = i % 2 ? in : 640 - in, y = row(x) + 14 + random.Unit() * 90;
        Pen at = scene.pen.Own(0.35f).At(x, y, size);
        at.Line("M0 0V13", region.ground.close, 1.8f, 0.8f);
        at.Fill(Path::Circle({0, 0}, random.Between(3.4f, 5.4f)),
                region.blooms[i % 7 < 3 ? 0 : 1 + i % 2]);
    }
}

void Grove(Scene& scene, const Ridge& ridge, float distance, int left, int right, float height) {
    scene.BothSides(ridge, distance, left, right, [&](Pen at, int i) {
        float size = height * scene.random.Between(0.8f, 1.2f);
        // Indexes divisible by 3 become tall trees, a quarter higher than a round one of the same
        // size.
        i % 3 ? RoundTree(at, size, kPaleGreen) : TallTree(at, size * 1.25f, kPaleGreen);
    });
}

void Farm(Scene& scene, Pen at) {
    switch (scene.Story(4)) {
        case 0:
            return Barn(at.At(0, 0, 0.9f));
        case 1:
            return Windmill(at, 0x5E86A8, scene.random.Between(0, 90));
        case 2:
            return Cottage(at.At(0, 0, 1.1f), 0xFFF1DC, 0xE0A04E);
        default:
            return Windmill(at, 0xD97B5B, scene.random.Between(0, 90));
    }
}

// Open grass, and who grazes there.
void Pasture(Scene& scene, const Region& region) {
    Random& random = scene.random;
    // The balloon comes before the ridge and the trees, so they pass in front of it.
    if (scene.Story(2))
        Balloon(scene.AtEdge(0.5f, 96, random.Between(622, 634)).At(0, 0, 0.7f), 0xE97B56);
    Ridge ridge = scene.Hills(606, 618, 600, 6);
    Grove(scene, ridge, 0.6f, 5, 4, 52);
    Pen farm = scene.AtEdge(0.45f, 424, ridge);
    // The two trees flank the farm and are painted before it, so the buildings overlap their
    // crowns. The ridge's sheet then covers all their feet.
    RoundTree(farm.At(-60, 0), 90, kPaleGreen), RoundTree(farm.At(78, 0), 104, kPaleGreen);
    Farm(scene, farm.At(-8, 0, 1.35f));
    Cottage(farm.At(44, 2, 0.95f), 0xFFF1DC, 0xC97B5B);
    scene.Sheet(ridge, region.ground, 0.55f, 240);
    Pen far = scene.Turned(0.3f);
    // Points with widths, from 12 beside the farm to 230 at the viewer. The earth is mixed from
    // the ground's own fade colour to suit each palette.
    Road(far,
         {{430, 622, 12},
          {472, 642, 20},
          {536, 682, 34},
          {580, 740, 52},
          {588, 810, 70},
          {572, 900, 94},
          {530, 1000, 136},
          {470, 1150, 230}},
         scene.Earth(Mix(region.ground.fade, 0xEBCF9E, 0.55f)));
    Fence(far.At(-120, 700, 0.7f), 330);
    Fence(far.At(630, 770, 0.9f), 150);
    // No sheet is laid along this ridge; it just tells Blooms where to scatter the dots.
    Ridge meadow = scene.Hills(800, 900, 830, 9);
    switch (scene.Story(4)) {
        case 0:
            Cow(far.At(60, 780)), Cow(far.At(-10, 764, 0.9f)), Cow(far.At(84, 730, 0.7f));
            break;
        case 1:
            HayBale(far.At(50, 780, 1.1f)), HayBale(far.At(94, 742, 0.8f)),
                HayBale(far.At(-20, 760));
            break;
        case 2:
            Sheep(far.At(66, 780)), Sheep(far.At(14, 770, 0.9f)), Sheep(far.At(90, 736, 0.7f));
            break;
        default:
            Cow(far.At(66, 776)), Rabbit(far.At(64, 880));
            break;
    }
    Blooms(scene, region, meadow, 1);
    // Both trunks stand outside the 640 wide picture, so it is mainly the crowns that reach in and
    // frame it. The pair needs floats, as its first entry sets the type for both.
    for (const auto& [x, height] : {std::pair{-66.f, 230.f}, {700.f, 250.f}})
        RoundTree(scene.AtEdge(0.1f, x, 980), height * random.Between(0.9f, 1.1f), kDeepGreen);
}

// An old tree on its hill, with a swing.
void OldTree(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(606, 626, 600, 7);
    Grove(scene, ridge, 0.65f, 7, 3, 46);
    Farm(scene, scene.AtEdge(0.55f, random.Between(80, 110), ridge).At(0, 0, 0.85f));
    scene.Sheet(ridge, region.ground, 0.6f, 170);
    scene.Sheet(scene.Hills(690, 712, 670, 8), region.ground, 0.48f, 200);

    Ridge hill = scene.Line({{kLeft - 20, 960},
                             {60, 930},
                             {200, 868},
                             {330, 790},
                             {450, 734},
                             {560, 716},
                             {660, 724},
                             {kRight + 30, 748}});
    Pen tree = scene.AtEdge(0.15f, 598, hill);
    // The choice yields a temporary, which lives as long as this reference does, so using it below
    // is fine.
    const Tones& leaves = scene.Story(3) == 1 ? Tones(region.flowers[0].petals) : kDeepGreen;
    // Mixing in some green tempers the base, so a crown in petal colours still belongs to the
    // landscape.
    CloudTree(tree, 330, {Mix(leaves.base, kGreen.base, 0.3f), leaves.shade, leaves.light});
    Swing(tree.At(-62, -22, 1.1f), 130);
    // Laid after the tree and the swing to cover the foot of the trunk, and before the dots, which
    // lie on top of it.
    scene.Sheet(hill, region.ground, 0.27f, 330);
    Blooms(scene, region, hill, 0.9f);
    Pen rest = scene.AtEdge(0.1f, 128, 1050);
    scene.Story(2) ? Picnic(rest.At(0, 0, 1.1f)) : Bench(rest.At(0, 0, 1.2f));
}

// Fruit trees in rows, with hives between them.
void Orchard(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(606, 622, 604, 6);
    Grove(scene, ridge, 0.65f, 5, 5, 44);
    Cottage(scene.AtEdge(0.55f, 420, ridge).At(0, 0, 1.1f), 0xFFF1DC, 0xC97B5B);
    scene.Sheet(ridge, region.ground, 0.58f, 120);
    scene.Sheet(scene.Hills(648, 656, 646, 4), region.ground, 0.45f, 420);
    Road(scene.Turned(0.25f),
         {{392, 652, 16}, {380, 700, 36}, {350, 780, 70}, {324, 900, 130}, {330, 1160, 280}},
         scene.Earth(Mix(region.ground.fade, 0xEBCF9E, 0.55f)));
    constexpr Colour kFruits[] = {0xE4574A, 0xF5B54A, 0xF08AA8};
    for (int row = 0; row < 5; ++row) {   // From far to near.
        // Squaring t bunches the far rows together: y runs 680, 698, 752, 843, 970 while the size
        // grows evenly from 62 to 222.
        float t = row / 4.0f, y = 680 + 290 * t * t, size = 62 + 160 * t;
        for (int side : {-1, 1}) {
            for (int i = 0; i < 3; ++i) {
                // The middle drifts left with the road, from 362 to 322, and the gap to the first
                // tree widens from 64 to 254 on each side. Further trees follow at 0.86 of a size,
                // so neighbours nearly touch.
                float x = 362 - 40 * t + side * (64 + 190 * t + i * size * 0.86f);
                // Near rows spread far beyond the picture; trees more than 60 outside it are
                // skipped.
                if (x > kLeft - 60 && x < kRight + 60)
                    AppleTree(scene.Turned(0.45f - 0.38f * t).At(x + random.Around(0, 5), y),
                              size * random.Between(0.92f, 1.08f), kFruits[scene.Story(3)],
                              row < 2 ? kGreen : kDeepGreen);
            }
        }
    }
    Pen near = scene.Turned(0.05f);
    Beehive(near.At(112, 1030, 1.25f)), Beehive(near.At(64, 1044, 1.25f), 0x74AEE6);
    Fence(near.At(536, 1058, 1.2f), 190);
}

}   // namespace

void Meadow(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(7);
    scene.Sheet(scene.Hills(548, 590, 566, 10), region.ground, 0.85f, 110);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {OldTree, Pasture, Orchard};
    scene.Composition(kCompositions)(scene, region);
    // The strip and the border are at distance 0, nearest to the viewer, so they follow the
    // composition.
    scene.Sheet(scene.Hills(1050, 1120, 1050, 6), region.ground, 0, 120);
    Border(scene, region.flowers, {0x3A7E52, 0x255E46, 0x66A968});
    if (scene.mood.dark) scene.Fireflies(16);
}

}   // namespace Painting
