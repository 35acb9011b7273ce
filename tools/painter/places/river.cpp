/*
 * Paints a river valley in one of three regional palettes, from the sky down to the flowers at the
 * viewer's feet. River lays the sky, mountains and far hills, lets one composition paint the
 * middle ground, and then closes the picture with bushes, the nearest ground and a flower border.
 * Each composition sets trees and buildings on a ridge before painting the ground of that ridge
 * over their feet. Water follows the land it crosses, and things that stand in or over the water
 * follow it.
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
    Colour shallow, deep;
    Tones trees;
    Flower flowers[3];
};

constexpr Region kRegions[] = {
    {.ground = {0x2F6E5A, 0x57A07A, 0x93C898, 0x93B9C2, 0xF3F0B0},
     .shallow = 0xBFE6E2,
     .deep = 0x5FAFC4,
     .trees = kGreen,
     .flowers = {{Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}},
                 {Flower::Daisies, {0xFFFFFF}},
                 {Flower::Tulips, {0xF0A04E}}}},
    {.ground = {0x5E6A3E, 0x9AA356, 0xD3C47C, 0xBDB8AC, 0xFBECB8},
     .shallow = 0xC8E2E2,
     .deep = 0x6AA2BC,
     .trees = {0xE0A04E, 0xB07040, 0xF5C882},
     .flowers = {{Flower::Daisies, {0xF9C04E}},
                 {Flower::Lavenders, {0xB08ADA}},
                 {Flower::Daisies, {0xF08A6E}}}},
    {.ground = {0x3F6A6E, 0x6C9C96, 0xA6CBB4, 0xA9BBCB, 0xF6EEDA},
     .shallow = 0xD6E4F2,
     .deep = 0x7A9ED0,
     .trees = {0xF2A6BE, 0xC2708E, 0xFBCEDA},
     .flowers = {{Flower::Tulips, {0xF08AA8}},
                 {Flower::Daisies, {0xFFFFFF}},
                 {Flower::Tulips, {0xC79AE2}}}},
};

// Trees alternate by index, the odd ones tall and 15 percent higher than their drawn size. Call it
// before the Sheet for the same ridge, so the ground covers the trunks' feet.
void Grove(Scene& scene, const Ridge& ridge, float distance, int left, int right, float height,
           const Tones& leaves) {
    scene.BothSides(ridge, distance, left, right, [&](Pen at, int i) {
        float size = height * scene.random.Between(0.8f, 1.2f);
        i % 2 ? TallTree(at, size * 1.15f, leaves) : RoundTree(at, size, leaves);
    });
}

// It winds through its valley towards the viewer.
void Bends(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(630, 628, 626, 4);
    Grove(scene, ridge, 0.55f, 5, 4, 60, kPaleGreen);
    scene.Sheet(ridge, region.ground, 0.5f, 320);
    // One shift moves the two upper bends together and the other the two lower ones. The remaining
    // points stay put, so the course varies while its source and its near end keep their places.
    const float a = random.Around(0, 16), b = random.Around(0, 16);
    Pen far = scene.Turned(0.2f);
    Stream(scene, far,
           {{371, 629, 26},
            {410 + a, 660, 54},
            {490 + a, 700, 94},
            {400, 762, 150},
            {214 + b, 836, 172},
            {270 + b, 930, 210},
            {430, 1040, 270},
            {460, 1160, 330}},
           region.shallow, region.deep, region.ground.close);
    // The story comes after the stream, so a bridge or boat lies over the water, and before the
    // near trees, which may overlap it.
    Pen story = scene.Turned(0.3f);
    switch (scene.Story(4)) {
        case 0:
            ArchedBridge(story.At(500, 704, 1.15f), 120, 0xE6D3BE);
            break;
        case 1:
            Cottage(story.At(586, 690, 1.25f), 0xFFF1DC, 0x7A8CB0);
            break;
        case 2:
            Deer(story.At(590, 716, 0.9f));
            break;
        default:
            Rowboat(story.At(486, 694, 0.7f)), Cottage(story.At(596, 690, 1.15f));
            break;
    }
    // The second number is a height, not a position: {-84, 160} stands at x = -84 and grows
    // between 144 and 176 tall.
    for (Point tree : {Point{-84, 160}, {-14, 120}, {40, 84}}) {
        RoundTree(scene.AtEdge(0.25f, tree.x, 800 + random.Around(0, 8)),
                  tree.y * random.Between(0.9f, 1.1f), region.trees);
    }
    for (Point tree : {Point{656, 170}, {722, 130}, {604, 84}}) {
        RoundTree(scene.AtEdge(0.1f, tree.x, 908 + random.Around(0, 8)),
                  tree.y * random.Between(0.9f, 1.1f), region.trees);
    }
}

// The mill stands where the water falls.
void Mill(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(616, 640, 604, 7);
    Grove(scene, ridge, 0.6f, 7, 6, 58, kPaleGreen);
    scene.Sheet(ridge, region.ground, 0.55f, 150);
    ridge = scene.Hills(680, 684, 660, 5);
    Grove(scene, ridge, 0.4f, 4, 3, 100, region.trees);
    scene.Sheet(ridge, region.ground, 0.42f, 340);
    Pen far = scene.Turned(0.25f);
    // The river is painted as two streams with a gap between y = 790 and y = 832. The upper one
    // takes only 0.4 of the deep colour and so looks paler than the one below.
    Stream(scene, far, {{250, 686, 20}, {300, 708, 34}, {410, 740, 60}, {452, 790, 104}},
           region.shallow, Mix(region.shallow, region.deep, 0.4f), region.ground.close);
    Stream(scene, far, {{452, 832, 120}, {420, 900, 170}, {330, 1000, 250}, {330, 1160, 360}},
           region.shallow, region.deep, region.ground.close);
    // The falls start at 792, just under the upper stream's end, with the same 104 as its last
    // width. Adding 44 leads to 836, past the start of the lower stream, so no gap shows. If
    // either stream moves, these numbers must move too.
    Falls(scene, far.At(452, 792), 104, 44);
    const Tones stone{0xB9B0B4, 0x857E94, 0xDAD2D0};
    // The boulders sit 64 to each side of the falls' centre, at 388 and 516, and cover the edges
    // where falls and streams meet.
    Boulder(far.At(388, 838), 44, stone), Boulder(far.At(516, 846), 34, stone);
    Watermill(far.At(562, 818, 1.6f), scene.Story(2) ? 0x9A6A5A : 0x5E7C9A);
    RoundTree(far.At(664, 812), 190, region.trees), RoundTree(far.At(718, 826), 140, region.trees);
    Swan(scene.AtEdge(0.1f, 350, 1052));
    for (Point tree : {Point{-80, 220}, {-6, 160}, {54, 100}})
        RoundTree(scene.AtEdge(0.1f, tree.x, 930), tree.y * random.Between(0.9f, 1.1f),
                  region.trees);
    Fence(far.At(-20, 950, 1.2f), 100);
}

// Broad and calm, below an old bridge.
void Reach(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge shore = scene.Hills(606, 618, 600, 6);
    Pen village = scene.AtEdge(0.6f, 452, shore);
    Chapel(village.At(0, 0, 0.95f), 0xB5604E);
    // Only the cottage at -92 passes the test for the blue roof; the other two get the red one.
    for (const auto& [x, size] : {std::pair{-52.f, 0.85f}, {-92.f, 0.75f}, {74.f, 0.9f}})
        Cottage(village.At(x, 2, size), 0xFFF1DC, x < -80 ? 0x6C8FA8 : 0xC97B5B);
    Grove(scene, shore, 0.6f, 7, 5, 62, kPaleGreen);
    scene.Sheet(shore, region.ground, 0.58f, 60);
    scene.Water(640, region.shallow, region.deep);
    // The mirror image uses the same 640 as the water's top edge, and it has to follow the water
    // or be painted over.
    Mirror(scene, shore, 640, scene.mood.light.On(region.deep, 0.3f), 0.35f);
    Pen far = scene.Turned(0.35f);
    // The reflection goes first and 12 lower, so the real bridge covers its upper part.
    StoneBridge(far.At(210, 712).Reflected(0.2f), 640, 50, 5);
    StoneBridge(far.At(210, 700), 640, 50, 5);
    Headland(scene, scene.Turned(0), {{470, 712}, 40, 30}, region.ground, 0.35f);
    for (const auto& [x, height] : {std::pair{580.f, 130.f}, {640.f, 160.f}, {704.f, 120.f}})
        RoundTree(far.At(x, 706), height, region.trees);
    Glints(scene, {320, 800}, 280, 18);
    scene.Story(2) ? Rowboat(scene.AtEdge(0.1f, 570, 850)) : Swan(scene.AtEdge(0.1f, 570, 850));

    // The bank falls from 880 on one side to 1110 near the other, which leaves the river open to
    // view. Its two trees are painted before its ground, the bench after it, since the bench
    // stands on the slope and not behind its rim.
    Ridge bank = scene.Line({{kLeft - 20, 880},
                             {-20, 890},
                             {70, 930},
                             {170, 1010},
                             {300, 1080},
                             {460, 1110},
                             {640, 1096},
                             {kRight + 30, 1080}});
    RoundTree(scene.AtEdge(0.1f, -20, bank), random.Between(260, 300), region.trees);
    RoundTree(scene.AtEdge(0.1f, -90, bank), 220, region.trees);
    scene.Sheet(bank, region.ground, 0.2f, 230);
    Bench(scene.AtEdge(0.1f, 40, 914).At(0, 0, 1.2f));
}

}   // namespace

// The variant picks the palette by remainder, apart from the choice of composition, so any palette
// can meet any layout.
void River(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(574, random.Between(120, 170), 3), region.ground, 1, 150);
    scene.Sheet(scene.Hills(530, 596, 540, 9), region.ground, 0.75f, 130);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Bends, Mill, Reach};
    scene.Composition(kCompositions)(scene, region);
    // The bushes stand at 1070 and the nearest ground, at distance 0, then rises over their feet.
    for (float x : {-60.f, 40.f, 690.f})
        Bush(scene.pen.At(x, 1070), random.Between(120, 170), kDeepGreen);
    scene.Sheet(scene.Hills(1020, 1136, 1020, 6), region.ground, 0, 120);
    Border(scene, region.flowers);
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
