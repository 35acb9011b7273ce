/*
 * Paints a birch wood in one of three colour schemes, as a camp, a brook or an avenue. Birches
 * picks scheme and composition, runs the composition, then adds falling specks in a leaf colour, a
 * front strip of ground, a border and, in a dark mood, fireflies. Painting goes broadly from far
 * to near and later strokes cover earlier ones, so the order of calls decides what stands in
 * front. Sizes and places vary through scene.random, and the compositions share one helper for an
 * animal or some mushrooms.
 */
#include <cmath>
#include <tuple>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// Code below picks leaves with % 3 or by fixed indices 0 to 2, so a change to the size of that
// array has to reach those places too.
struct Region {
    Colour high, low;   // Light between the trees.
    Ground ground;
    Tones leaves[3];
    Flower flowers[2];
};

// Designated initialisers must keep the order in which Region declares its fields. A further entry
// needs no other change, since the variant is wrapped by the size of this table.
constexpr Region kRegions[] = {
    {.high = 0xE6BE78,
     .low = 0xF2D79C,
     .ground = {0x8A5A36, 0xC98C48, 0xE8BE74, 0xF0D8A4, 0xFFF2C4},
     .leaves = {{0xF0A83E, 0xC2743A, 0xFBCF7C},
                {0xE8843E, 0xB55636, 0xF8B274},
                {0xF6C652, 0xCB9440, 0xFCE08E}},
     .flowers = {{Flower::Daisies, {0xC9A2E0}}, {Flower::Daisies, {0xFFFFFF}}}},
    {.high = 0x9ACCA6,
     .low = 0xCFE4AC,
     .ground = {0x3F7A54, 0x74B277, 0xAFD696, 0xCBE4BC, 0xFAF8CE},
     .leaves = {{0x8CC97E, 0x5A9C6A, 0xBDE3A0},
                {0xA9D67C, 0x74A862, 0xD4EEA6},
                {0x6FB77C, 0x458A66, 0xA2D89C}},
     .flowers = {{Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}, {Flower::Tulips, {0xF9CF6A}}}},
    // Winter.
    {.high = 0x9CB8DE,
     .low = 0xC8D8EC,
     .ground = {0x8FACD4, 0xB4CAE6, 0xCFDEF0, 0xD6E2F0, 0xFFFFFF},
     .leaves = {{0xB8CDE8, 0x86A2CA, 0xE2EDF8},
                {0xF0D2A0, 0xC09A74, 0xFBEACB},
                {0x9CB8DC, 0x6C8CBC, 0xCBDDF0}},
     .flowers = {{Flower::Bells, {0x9AB0F0, 0x6478C0, 0xD0DCFC}}, {Flower::Daisies, {0xFFFFFF}}}},
};

// The comma in a return runs both calls from left to right, so the second rabbit or mushroom is
// painted later, to the right and smaller. Any story value other than 0, 1 or 2 gives mushrooms.
void Neighbour(Scene& scene, Pen at) {
    switch (scene.Story(4)) {
        case 0:
            return Deer(at);
        case 1:
            return Fox(at);
        case 2:
            return Rabbit(at), Rabbit(at.At(40, 6, 0.8f));
        default:
            return Mushroom(at.At(0, 0, 0.9f)), Mushroom(at.At(34, 4, 0.6f));
    }
}

// A camp in a clearing, with the wood all round it.
void Camp(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(560, random.Between(90, 130), 3), region.ground, 1, 130);
    // Only the first tuple names its type and the second takes it over, so the float suffixes and
    // the plain int in the first decide how both are read.
    for (const auto& [y, distance, count, height] :
         {std::tuple{572.f, 0.8f, 34, 62.f}, {610.f, 0.62f, 24, 92.f}}) {
        const Ridge ridge = scene.Hills(y, y + 12, y - 6, 6);
        for (int i = 0; i < count; ++i) {
            // The width is cut into count slots and the random share moves a tree inside its own
            // slot, which avoids large gaps as well as an even row.
            const float x = kLeft + (kRight - kLeft) * (i + random.Unit()) / count;
            // The foot goes 6 below the ridge so that the ground, painted after the row, covers
            // it.
            Birch(scene.pen.Far(distance).At(x, ridge(x) + 6), height * random.Between(0.55f, 1.1f),
                  region.leaves[i % 3]);
        }
        // The ground counts as slightly nearer than the trees on it: 0.76 for the row at 0.8 and
        // 0.58 for the row at 0.62.
        scene.Sheet(ridge, region.ground, distance - 0.04f, 130);
    }
    const Pen camp = scene.Turned(0.25f);
    Tent(camp.At(404, 624, 0.95f), 0x5E9AA8);
    Campfire(camp.At(326, 630, 0.8f));

    Ridge ridge = scene.Hills(692, 652, 686, 8);
    scene.BothSides(ridge, 0.42f, 4, 4, [&](Pen at, int i) {
        Birch(at, random.Between(140, 180), region.leaves[i % 3]);
    });
    scene.Sheet(ridge, region.ground, 0.42f, 320);
    Neighbour(scene, scene.AtEdge(0.15f, random.Between(548, 566), 900));
    // These trees frame the picture: x is -64 and 24 on the left, 620 and 694 on the right, which
    // leaves the middle open for the camp.
    for (const auto& [x, y, height, leaf] : {std::tuple{-64.f, 930.f, 400.f, 1},
                                             {24.f, 990.f, 450.f, 2},
                                             {694.f, 940.f, 410.f, 0},
                                             {620.f, 1000.f, 460.f, 1}}) {
        Birch(scene.pen.Far(0.05f).At(x, y), height * random.Between(0.94f, 1.04f),
              region.leaves[leaf]);
    }
    scene.Sheet(scene.Hills(960, 1090, 956, 7), region.ground, 0.22f, 200);
}

// A brook comes down between young trees.
void Brook(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(566, random.Between(90, 130), 3), region.ground, 1, 130);
    // Paints one row on both sides of the brook. Adding left to the index shifts the leaf colours
    // between rows: 9 % 3 is 0 for the far row and 5 % 3 is 2 for the nearer one.
    auto trees = [&](const Ridge& ridge, float distance, int left, int right, float height) {
        scene.BothSides(ridge, distance, left, right, [&](Pen at, int i) {
            Birch(at, height * random.Between(0.8f, 1.15f), region.leaves[(i + left) % 3]);
        });
    };
    // The variable is used again for the nearer row, so this row's trees and ground must be
    // painted before it gets its next value.
    Ridge ridge = scene.Hills(580, 606, 570, 8);
    trees(ridge, 0.65f, 9, 10, 76);
    scene.Sheet(ridge, region.ground, 0.62f, 130);
    ridge = scene.Hills(650, 668, 640, 7);
    trees(ridge, 0.45f, 5, 5, 130);
    scene.Sheet(ridge, region.ground, 0.45f, 300);
    Pen far = scene.Turned(0.25f);
    // Steps are x, y and width. The width grows from 16 to 260 on the way down, which brings the
    // water towards the viewer.
    Stream(scene, far,
           {{372, 670, 16},
            {430, 690, 24},
            {500, 722, 38},
            {548, 780, 56},
            {544, 860, 80},
            {512, 950, 116},
            {470, 1050, 180},
            {440, 1160, 260}},
           0xD2ECEA, 0x6FB0C4, region.ground.close);
    // The bridge belongs to the step {548, 780, 56} of the course above; if the brook moves there,
    // these numbers must move with it.
    ArchedBridge(far.At(540, 766), 104, 0xF1E6D6);
    Neighbour(scene, scene.AtEdge(0.15f, random.Between(84, 100), 750));
    for (const auto& [x, y, height, leaf] : {std::tuple{-70.f, 980.f, 420.f, 0},
                                             {6.f, 1010.f, 330.f, 1},
                                             {64.f, 1030.f, 220.f, 2},
                                             {706.f, 960.f, 440.f, 2},
                                             {634.f, 1000.f, 350.f, 0},
                                             {584.f, 1020.f, 230.f, 1}}) {
        Birch(scene.pen.Far(0.05f).At(x, y), height * random.Between(0.9f, 1.05f),
              region.leaves[leaf]);
    }
    // The near bank sinks from 960 on the left to 1140 at x 380 and climbs to 940 on the right, so
    // the brook stays in view.
    scene.Sheet(scene.Line({{kLeft - 20, 960},
                            {20, 1000},
                            {120, 1060},
                            {240, 1120},
                            {380, 1140},
                            {500, 1110},
                            {600, 1010},
                            {kRight + 30, 940}}),
                region.ground, 0.22f, 200);
}

// A road between old trees, over the hill.
void Avenue(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Hills(540, 560, 520, 12), region.ground, 0.95f, 130);
    Ridge hill = scene.Line({{kLeft - 20, 700},
                             {40, 672},
                             {180, 632},
                             {320, 612},
                             {460, 620},
                             {600, 650},
                             {kRight + 30, 680}});
    // The cottage shares x 362 with the start of the road below, and comes before the hill so that
    // the ground is laid over its foot.
    Cottage(scene.AtEdge(0.5f, 362, hill).At(0, 0, 0.8f), 0xFFF1DC, 0x9A6A5A);
    scene.Sheet(hill, region.ground, 0.5f, 420);
    Pen far = scene.Turned(0.2f);
    Road(far,
         {{362, 616, 10},
          {352, 660, 26},
          {330, 740, 62},
          {300, 850, 116},
          {296, 980, 190},
          {320, 1160, 300}},
         Mix(region.ground.fade, region.ground.middle, 0.3f));
    // From far to near, left and right of the road.
    for (int i = 0; i < 7; ++i) {
        // Squaring t crowds the far trees together and spreads the near ones. Size and y are 60
        // and 626 for i = 0, 160 and 713.5 for i = 3, and 460 and 976 for i = 6.
        float t = i / 6.0f, size = 60 + 400 * t * t, y = 626 + 350 * t * t;
        for (int side : {-1, 1}) {
            // The gap widens towards the viewer: x is 328 and 372 at t = 0, and -34 and 690 at t =
            // 1.
            float x = 350 - 22 * t + side * (22 + 340 * std::pow(t, 1.25f));
            // The right tree takes the next leaf colour, so the two of a pair differ. Distance
            // falls from 0.5 to 0.05 along the row.
            Birch(scene.Turned(0.5f - 0.45f * t).At(x, y), size * random.Between(0.92f, 1.08f),
                  region.leaves[(i + (side > 0)) % 3]);
        }
    }
    Neighbour(scene, scene.AtEdge(0.1f, 566, 900));
}

}   // namespace

void Birches(Scene& scene, int variant) {
    // std::size is unsigned, so the remainder is too, and even a negative variant gives a valid
    // index.
    const Region& region = kRegions[variant % std::size(kRegions)];
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Camp, Brook, Avenue};
    // Composition hands back one of these functions and the second pair of brackets calls it, so a
    // new composition needs the same signature.
    scene.Composition(kCompositions)(scene, region);
    scene.Falling(30, region.leaves[0].base, 1.7f);
    // At distance 0 this is the nearest ground, so it has to follow the composition, whose lower
    // parts it covers.
    scene.Sheet(scene.Hills(1046, 1120, 1046, 7), region.ground, 0, 130);
    Border(scene, region.flowers,
           {Mix(region.ground.close, 0x2F6B55, 0.55f), Mix(region.ground.close, 0x1E4E43, 0.6f),
            Mix(region.ground.near, 0x4F9470, 0.5f)});
    if (scene.mood.dark) scene.Fireflies(18);
}

}   // namespace Painting
