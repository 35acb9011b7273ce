/*
 * Paints a warm sea with islands, in one of three compositions under a shared sky. Each
 * composition lays the far land first, then calls Shallows with its horizon, then adds what stands
 * in or on the water, and ends with the things nearest to the viewer. Shallows has to come after
 * the far land and before the islets and boats, since the water is painted from the horizon down
 * and would cover them. The palette is chosen once by the variant and passed along by reference.
 */
#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    // The sand colours serve twice: as the ground of the beaches, and as tones for islets and
    // boulders, where near is the base, close the shade and middle the light.
    Ground islands, sand;
    Colour shallow, deep;
};

constexpr Region kRegions[] = {
    {.islands = {0x2E7A62, 0x5BAA7C, 0x93CBA0, 0x8FBEC4, 0xF4F0C0},
     .sand = {0xE0B47C, 0xF3D3A0, 0xFAE4BE, 0xF6E6C8, 0xFFF6DC},
     .shallow = 0xB8F0E0,
     .deep = 0x2FA3B5},
    {.islands = {0x3A6A7A, 0x6A9CA0, 0xA2C6BC, 0xA4BCCE, 0xF4ECD4},
     .sand = {0xD3A38A, 0xEBC6AE, 0xF5DBC8, 0xF0DED2, 0xFFF2E6},
     .shallow = 0xC6EAE8,
     .deep = 0x4A94BC},
    {.islands = {0x5A4A7A, 0x8C78A6, 0xC0A8C4, 0xB4AFD0, 0xF8E4E0},
     .sand = {0xD98C84, 0xF0B4A6, 0xF9D3C6, 0xF4DCD6, 0xFFF0EA},
     .shallow = 0xCFE6F4,
     .deep = 0x5A86C8},
};

// Sand shows through where it is shallow.
void Shallows(Scene& scene, const Region& region, float horizon) {
    // The horizon should lie a little below the crest of the far land, so that the water hides its
    // lower edge. Islands, for one, sets its mountains at 590 and the water at 586.
    scene.Water(horizon, region.shallow, region.deep);
    // These are distances below the horizon, so a horizon of 566 puts the pale patches at 630, 740
    // and 860. At night they are much fainter, or they would glow.
    for (float y : {64.f, 174.f, 294.f}) {
        scene.pen.Own(0.4f).Soft(
            Path::Ellipse({scene.random.Between(120, 520), horizon + y}, 260, 22), 14,
            region.shallow, scene.mood.dark ? 0.12f : 0.45f);
    }
}

// Plants a row of palms and then lays the sand over their feet. The call at the end goes to
// another overload with three arguments, so it does not call itself. With no palms, bare sand
// remains.
void Islet(Pen far, const Region& region, float width, int palms, Random& random) {
    for (int i = 0; i < palms; ++i) {
        // The row is centred on the pen: three palms stand at -44, 0 and 44, two at -22 and 22.
        // The 2.0f matters, as whole numbers would lose the half and shift an even row.
        float x = 44 * (i - (palms - 1) / 2.0f);
        // Palms left of the centre lean left and the others lean right, the middle one included,
        // so the crowns spread apart.
        Palm(far.At(x, -8), random.Between(96, 150), random.Around(x < 0 ? -12 : 12, 8), kGreen);
    }
    Islet(far, width, {region.sand.near, region.sand.close, region.sand.middle});
}

// Large leaves and blossoms at the viewer's feet.
void Thicket(Scene& scene) {
    Random& random = scene.random;
    constexpr Tones kLeaf{0x3F9A74, 0x226A5C, 0x7CC794}, kDeepLeaf{0x2A7A66, 0x184F50, 0x55A582};
    for (int side : {-1, 1}) {
        // Counts inwards from either side, so -30 is 670 on the right. The angles are multiplied
        // by side for the same reason.
        auto x = [&](float in) { return side < 0 ? in : 640 - in; };
        for (float in : {-100.f, -58.f, 2.f}) {
            BroadLeaf(scene.pen.At(x(in), 1160, 1, side * random.Between(-24, 4)),
                      random.Between(150, 210), kDeepLeaf);
        }
        BroadLeaf(scene.pen.At(x(-30), 1172, 1, -side * 14), random.Between(130, 160), kLeaf);
        BroadLeaf(scene.pen.At(x(62), 1180, 1, -side * 24), random.Between(100, 124), kLeaf);
        Pen bright = scene.pen.Own(0.5f).At(x(108), 1108, random.Between(0.9f, 1.15f));
        constexpr Tones kBlossoms[] = {
            {0xF2788C, 0xB9446A}, {0xFFB84E, 0xD9793E}, {0xFFFFFF, 0xD6BFD9}};
        // The right side is one colour ahead of the left, so the two never match: chapter 4 gives
        // colours 1 and 2. Chapter must not be negative, or the index would be too.
        const Tones& blossom = kBlossoms[(scene.chapter + (side > 0)) % 3];
        for (int i = 0; i < 5; ++i) {
            // Five petals, 72 degrees apart, close the full circle. The yellow centre goes on
            // afterwards and covers the point where they meet.
            bright.At(0, 0, 1, 72.0f * i)
                .Lit("M0 0C-14 -8 -14 -26 0 -28C14 -26 14 -8 0 0Z", blossom, -1.5f, -1.5f);
        }
        bright.Fill(Path::Circle({0, 0}, 5), 0xFFD778);
    }
}

void Beach(Scene& scene, const Region& region, float left, float middle, float right) {
    Ridge wave = scene.Hills(left, middle, right, 9);
    // The surf follows the same ridge as the sand and comes first, so the sand covers its inner
    // side.
    Surf(scene, wave);
    scene.Sheet(wave, region.sand, 0.2f, 200);
    // The nearer sand starts 66 to 80 lower. The middle is capped at 1116, which a beach with its
    // middle at 1050 just reaches; 1100 would be held at 1116 instead of going to 1166.
    scene.Sheet(scene.Hills(left + 70, std::min(1116.0f, middle + 66), right + 80, 6), region.sand,
                0.02f, 320);
}

// Small islands on both sides.
void Islands(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(590, random.Between(50, 120), 2), region.islands, 0.95f, 90);
    Shallows(scene, region, 586);
    Islet(scene.AtEdge(0.35f, random.Between(-30, 0), 668), region, 220, 2, random);
    Pen large = scene.AtEdge(0.35f, random.Between(610, 630), 724);
    // The hut is painted before its islet, so the palms and the sand come in front of it.
    if (scene.Story(3) == 0) StiltHut(large.At(-86, -4, 0.9f));
    Islet(large, region, 260, 3, random);
    switch (scene.Story(3)) {
        case 0:
            Rowboat(scene.AtEdge(0.1f, 590, 850), 0xE97B56);
            break;
        case 1:
            Sailboat(scene.AtEdge(0.1f, 60, 810).At(0, 0, 0.85f), 0xF9C04E);
            break;
        default:
            WhaleTail(scene.AtEdge(0.1f, 586, 846).At(0, 0, 0.9f));
            break;
    }
    Beach(scene, region, 960, 1050, 950);
    Thicket(scene);
}

// Huts on stilts along a walk of planks, below an old volcano.
void Huts(Scene& scene, const Region& region) {
    Random& random = scene.random;
    // The points at 196, 226 and 262 form the crater, with a shallow dip between them; the slopes
    // fall away to both sides.
    scene.Sheet(scene.Line({{kLeft - 20, 552},
                            {20, 540},
                            {120, 470},
                            {196, 392},
                            {226, 384},
                            {262, 396},
                            {350, 486},
                            {470, 536},
                            {620, 556},
                            {kRight + 30, 560}}),
                region.islands, 0.95f, 180);
    Ridge shore = scene.Hills(552, 560, 550, 4);
    scene.BothSides(shore, 0.7f, 8, 6, [&](Pen at, int) {
        Palm(at, random.Between(40, 64), random.Around(0, 10), kPaleGreen);
    });
    scene.Sheet(shore, region.islands, 0.7f, 50);
    Shallows(scene, region, 566);
    struct Place {
        // The entries run from far to near: size grows from 0.5 to 1.25 as distance falls from 0.5
        // to 0.25. Keep that order, because later huts are painted over earlier ones.
        float x, y, size, distance;
    };
    constexpr Colour kRoofs[] = {0xD9B070, 0xC98A5A, 0xE0A868};
    for (const Place& hut : {Place{398, 606, 0.5f, 0.5f},
                             {452, 622, 0.66f, 0.45f},
                             {520, 648, 0.9f, 0.35f},
                             {610, 694, 1.25f, 0.25f}}) {
        Pen at = scene.AtEdge(hut.distance, hut.x, hut.y).At(0, 0, hut.size);
        // The reflection comes first so that the hut stands over it, and it needs the same roof
        // colour. The colour follows from x: 398 and 452 leave 2, 520 and 610 leave 1. Moving a
        // hut can therefore repaint its roof.
        StiltHut(at.At(0, 34).Reflected(0.16f), kRoofs[int(hut.x) % 3]);
        StiltHut(at, kRoofs[int(hut.x) % 3]);
    }
    Glints(scene, {320, 720}, 250, 12);
    Rowboat(scene.AtEdge(0.1f, random.Between(50, 74), 740), 0xE97B56);
    Pen pen = scene.Turned(0);
    // Each entry is a point and a width. The walk begins just below the nearest hut and widens
    // from 26 to 210 as it comes towards the viewer.
    Jetty(pen, {{604, 722, 26},
                {588, 760, 38},
                {572, 800, 52},
                {600, 900, 88},
                {640, 1020, 140},
                {690, 1170, 210}});
    scene.Story(2) ? Turtle(pen.Own(0.3f).At(90, 890)) : Flamingo(pen.Own(0.3f).At(84, 906, 1.1f));
    Pen corner = scene.Turned(0.05f);
    Boulder(corner.At(-20, 1120), 190, {region.sand.near, region.sand.close, region.sand.middle});
    constexpr Tones kLeaf{0x3F9A74, 0x226A5C, 0x7CC794};
    // These are not positions: x is where the leaf stands and y is its length. The roots are all
    // at 1170.
    for (Point leaf : {Point{-80, 200}, {-20, 190}, {44, 150}, {100, 104}})
        BroadLeaf(corner.At(leaf.x, 1170, 1, random.Around(0, 20)), leaf.y, kLeaf);
}

// Two old palms lean over the beach, with a hammock between them.
void Cove(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Line({{kLeft - 20, 574},
                            {260, 576},
                            {330, 566},
                            {400, 552},
                            {450, 550},
                            {520, 540},
                            {640, 534},
                            {kRight + 30, 540}}),
                region.islands, 0.85f, 110);
    // From here on the order is water, islet, boat, then the beach, which may cut across whatever
    // lies to the left.
    Shallows(scene, region, 572);
    Islet(scene.AtEdge(0.5f, random.Between(500, 540), 640), region, 130, 2, random);
    Sailboat(scene.AtEdge(0.4f, random.Between(590, 610), 740).At(0, 0, 0.8f), 0xF0917A);

    // The beach comes in from one side.
    Ridge wave = scene.Line({{kLeft - 20, 760},
                             {0, 780},
                             {90, 850},
                             {170, 960},
                             {320, 1040},
                             {500, 1076},
                             {kRight + 30, 1086}});
    Surf(scene, wave);
    scene.Sheet(wave, region.sand, 0.15f, 260);
    Pen pen = scene.Turned(0.05f);
    // The hammock is 116 wide and the palms stand at -84 and 32, also 116 apart, so the three have
    // to be moved together. The trunks come afterwards and cover its ends.
    Hammock(pen.At(-22, 950), 116, scene.chapter % 2 ? Colour(0x5E8FD0) : Colour(0xF0917A));
    Palm(pen.At(-84, 984), 330, -14, kDeepGreen);
    Palm(pen.At(32, 1010), 370, 4, kGreen);
    BroadLeaf(pen.At(38, 1018), 46, kGreen);
    Pen bright = scene.Turned(0).Own(0.3f);
    if (scene.Story(2)) Parasol(bright.At(500, 1120, 1.1f), 0xFFC23D);
    Chest(bright.At(176, 1100, 0.9f));
    // Thicket holds the same two tones and Huts the first of them, each as its own copy, so a
    // change here does not reach them.
    constexpr Tones kLeaf{0x3F9A74, 0x226A5C, 0x7CC794}, kDeepLeaf{0x2A7A66, 0x184F50, 0x55A582};
    for (Point leaf : {Point{-80, 180}, {-20, 150}, {36, 110}, {640, 140}, {700, 190}})
        BroadLeaf(pen.At(leaf.x, 1172, 1, random.Around(0, 20)), leaf.y,
                  random.Chance(0.5f) ? kLeaf : kDeepLeaf);
}

}   // namespace

// Warm shallow water, small islands, palms.
void Lagoon(Scene& scene, int variant) {
    scene.Sky();
    scene.Clouds(7);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Islands, Cove, Huts};
    // The variant wraps around the table, so 4 gives the second of the three palettes.
    scene.Composition(kCompositions)(scene, kRegions[variant % std::size(kRegions)]);
    if (scene.mood.dark) scene.Fireflies(12, 860);
}

}   // namespace Painting
