/*
 * Paints a harbour town in one of three palettes and three compositions. `Harbour` lays down sky,
 * clouds and mountains, then hands the scene and the palette to the composition the scene chooses.
 * `Quay` builds the rows of houses for two of them, and the foreground is either the pier or a
 * balustrade with flower pots. Paint order is depth order, so where the water comes in relation to
 * hills, houses and boats decides what stays visible.
 */
#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/materials.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// `walls` has five entries because the house loops pick a colour with i % 5; change both together.
struct Region {
    Colour walls[5];
    Colour roof, shallow, deep;
    Ground hills;
};

constexpr Region kRegions[] = {
    {.walls = {0xF3B8A4, 0xF7DDA6, 0xA9CFD2, 0xF6F0E0, 0xE6A07E},
     .roof = 0xC96A50,
     .shallow = 0xB4DAD8,
     .deep = 0x3F8AA6,
     .hills = {0x3E6E62, 0x6A9C80, 0x9CC2A0, 0xA4B8C8, 0xF2ECC4}},
    {.walls = {0xCFE0F0, 0xF4CFD8, 0xE4D6F2, 0xFBEFD9, 0xA9BFE2},
     .roof = 0x5E78B0,
     .shallow = 0xC4D6EA,
     .deep = 0x5A80B4,
     .hills = {0x4A5A86, 0x7C8CB4, 0xAAB4D0, 0xB0B8D4, 0xF4E8E6}},
    {.walls = {0xFFFBF2, 0xF2F6FA, 0xFFF3DC, 0xE6EEF6, 0xFFF9EE},
     .roof = 0x3F78BC,
     .shallow = 0xB0E4EA,
     .deep = 0x2F86B8,
     .hills = {0x6E7A56, 0xA3A878, 0xCFCBA0, 0xC0C6C8, 0xFAF0D0}},
};

// Houses side by side from `left` to `right`, the water shimmering in their colours below.
void Quay(Scene& scene, const Region& region, Pen pen, float left, float right, float y,
          float scale) {
    // A reference, so that the draws advance the scene's generator instead of repeating from a
    // copy.
    Random& random = scene.random;
    float lit = scene.mood.dark ? 0.65f : 0.2f, x = left;
    // Starting at the chapter shifts the wall colours from one picture to the next. The test looks
    // at the left side of a house, so the last one may reach past `right`.
    for (int i = scene.chapter; x < right; ++i) {
        float breadth = random.Between(48, 66), height = random.Between(80, 128);
        // `width` is the scaled breadth and serves the layout; `TownHouse` gets the unscaled
        // sizes, because its pen already carries the scale.
        float width = breadth * scale;
        Colour wall = region.walls[i % 5];
        // Twelve stripes, 4.6 high at intervals of 9, fade from 0.42 to 0.035. The divisor has to
        // be a float: in integers each quotient would be 0 and nothing would fade.
        for (int stripe = 0; stripe < 12; ++stripe) {
            pen.Fill(Path::Box(x + random.Around(0, 5), y + 10 + stripe * 9 * scale, width,
                               4.6f * scale, 2),
                     wall, 0.42f * (1 - stripe / 12.0f));
        }
        TownHouse(pen.At(x, y, scale), breadth, height, wall, region.roof, lit, random);
        x += width;
    }
    // Here `x` is where the last house really ended, so the kerb sticks out by 8 at both ends
    // whatever widths were drawn. It comes last, over the feet of the houses.
    pen.Lit(Path::Box(left - 8, y - 3, x - left + 16, 12 * scale), {0xD6C8C0, 0x8F8496}, 0, -4);
}

void Boats(Scene& scene, Pen at) {
    switch (scene.Story(3)) {
        case 0:
            return Sailboat(at.At(0, 0, 1.05f), 0xF0917A);
        case 1:
            // The comma puts both swans into one return; the second is smaller but lies further
            // down.
            return Swan(at.At(0, 0, 0.9f)), Swan(at.At(50, 24, 0.8f));
        default:
            return Sailboat(at, 0x6FA8D6);
    }
}

void PotsOfFlowers(Scene& scene, std::initializer_list<float> places) {
    Random& random = scene.random;
    // The blooms use this pen with plain scene coordinates, so the random size of a pot does not
    // affect them.
    Pen bright = scene.pen.Own(0.35f);
    constexpr Tones kBlooms[] = {{0xF2788C, 0xB9446A}, {0xF9C04E, 0xC98A3E}, {0xB9A0F0, 0x7E68B8}};
    for (float x : places) {
        Pen pot = scene.pen.At(x, 1142, random.Between(0.9f, 1.1f));
        Bush(pot.At(0, -44), 92, kDeepGreen);
        for (int i = 0; i < 9; ++i) {
            // A pot has its foot at 1142, so the blooms lie 46 to 90 above that, in the bush. Pots
            // right of the centre take the next colour in the list.
            bright.At(x + random.Around(0, 38), random.Between(1052, 1096))
                .Lit(Path::Circle({0, 0}, random.Between(6, 9)),
                     kBlooms[(scene.chapter + int(x > 320)) % 3], -1.4f, -1.6f);
        }
        // Painted after bush and blooms to cover what hangs into the pot. The rim follows and
        // overlaps the body by 4, from -42 to -38.
        pot.Lit("M-30 -42H30L22 8H-22Z", {0xD98A5E, 0x9A5448, 0xF0B48A}, -3, 0);
        pot.Lit("M-34 -50H34V-38H-34Z", {0xE39A6C, 0x9A5448, 0xF4C29A}, -2, -2);
    }
}

// The viewer stands on a pier with flower pots.
void Pier(Scene& scene) {
    scene.Sheet(Ridge({{kLeft - 20, 1068}, {kRight + 30, 1068}}), scene.mood.light.On(0xC99A72, 0),
                scene.mood.light.On(0x8A5E4E, 0), scene.mood.light.On(0xF0CFA4, 0), 0.1f, 90);
    for (float x = -150; x < 800; x += 62) {
        Path gap;
        // The gaps between the planks fan out from x = 320 to suggest depth: for x = 36 the upper
        // end is at about 64 and the lower one at 19.
        gap.Move({320 + (x - 320) * 0.9f, 1072}).Line({320 + (x - 320) * 1.06f, 1150});
        scene.pen.Line(gap, 0x7A5040, 2.6f, 0.6f);
    }
    for (float x : {104.f, 536.f})
        Lantern(scene.pen.At(x, 1084, 1.05f));
    PotsOfFlowers(scene, {-70, 2, 62, 578, 638, 710});
}

// Painted houses on both sides of the water.
void Basin(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(540, 606, 540, 8), region.hills, 0.75f, 100);
    // The water covers the foot of the hills. Both pairs of quays follow it, since their shimmer
    // has to lie on the water.
    scene.Water(604, region.shallow, region.deep);
    for (Pen pen : {scene.Turned(0.55f), scene.Opposite(0.55f)})
        Quay(scene, region, pen, -118, 146, 640, 0.62f);
    // The nearer rows stop at about 74 and the farther ones at about 146, so the latter still show
    // behind them.
    for (Pen pen : {scene.Turned(0.25f), scene.Opposite(0.25f)})
        Quay(scene, region, pen, -118, 74, 728, 1);
    Rowboat(scene.AtEdge(0.1f, random.Between(50, 90), 800).At(0, 0, 0.9f), region.roof);
    Boats(scene, scene.AtEdge(0.1f, 580, 836));
    Pier(scene);
}

// The town climbs a hill; a light marks the way in.
void Hillside(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Water(574, region.shallow, region.deep);
    const Descent land{{236, 644}, 64, 62};
    Pen town = scene.Turned(0.45f);
    // Chapel and trees stand a few units below this edge, and the headland painted next hides
    // their feet.
    Ridge top = land.Top();
    Chapel(town.At(610, top(610) + 4, 1.1f), region.roof);
    for (float x : {420.f, 470.f, 700.f, 540.f})
        TallTree(town.At(x, top(x) + 6), random.Between(50, 70), kGreen);
    Headland(scene, town, land, region.hills, 0.45f);
    float lit = scene.mood.dark ? 0.65f : 0.2f;
    // The rows start at y = 606, 633, 660 and 687 with scales from 0.44 to 0.74, each 60 further
    // left.
    for (int row = 0; row < 4; ++row) {   // Each lower and larger.
        float scale = 0.44f + 0.1f * row, y = 606 + row * 27.0f;
        float x = 540 - row * 60.0f;
        for (int i = scene.chapter + row * 2; x < kRight; ++i) {
            float width = random.Between(46, 60);
            // The max keeps a house at least 14 below the crest where the hill has already dropped
            // under its row.
            TownHouse(town.At(x, std::max(y, top(x) + 14), scale), width, random.Between(66, 92),
                      region.walls[i % 5], region.roof, lit, random);
            x += width * scale + (random.Chance(0.25f) ? 16 : 1);
        }
    }
    // The quay wall spans 676 to 688 and so covers the feet of the lowest row at 687.
    town.Lit(Path::Box(330, 676, 460, 12), {0xD6C8C0, 0x8F8496}, 0, -4);

    Pen mole = scene.Turned(0.3f);
    Lighthouse(mole.At(126, 704, 0.9f), 0xD9604E, scene.mood.dark);
    // The foam lies half under the stone, which ends at 716, so its lower half remains as a bright
    // line at the waterline. The stone also covers the foot of the lighthouse, 4 below its top.
    mole.Own(0.7f).Fill(Path::Ellipse({10, 716}, 160, 8), 0xFFFFFF, 0.35f);
    mole.Lit("M-130 700H140C152 700 156 708 158 716H-130Z", {0xC4BAC0, 0x8A8298, 0xE0D8DA}, -2, -3);
    Sailboat(scene.AtEdge(0.35f, 560, 760).At(0, 0, 0.85f), 0xFFC23D);
    Rowboat(scene.AtEdge(0.15f, 600, 850), region.roof);
    Steamer(scene.AtEdge(0.7f, 170, 584).At(0, 0, 0.42f));

    Balustrade(scene.pen.At(kLeft - 20, 1142), kRight - kLeft + 40);
    PotsOfFlowers(scene, {-76, 36, 604, 716});
}

// Old houses look at each other over a canal with a bridge.
void Canal(Scene& scene, const Region& region) {
    scene.Sheet(scene.Hills(560, 604, 556, 8), region.hills, 0.75f, 80);
    // Before the water, which starts at 644, right under this quay's kerb: 637 + 12 * 0.55 =
    // 643.6.
    Quay(scene, region, scene.pen.Far(0.6f), -120, 760, 640, 0.55f);
    scene.Water(644, region.shallow, region.deep);
    for (Pen pen : {scene.Turned(0.35f), scene.Opposite(0.35f)})
        Quay(scene, region, pen, -118, 110, 706, 1);
    Pen bridge = scene.Turned(0.3f).At(320, 712);
    // The reflection goes first and lower, so the bridge itself covers it where they overlap.
    StoneBridge(bridge.At(0, 14).Reflected(0.18f), 400, 58, 3);
    StoneBridge(bridge, 400, 58, 3);
    for (float x : {-130.f, 130.f})
        Lantern(bridge.At(x, -62, 0.5f));
    // At scale 1.7 a house is at least 81.6 wide, so the 160 units hold exactly two of them.
    for (Pen pen : {scene.Turned(0.1f), scene.Opposite(0.1f)})
        Quay(scene, region, pen, -160, 0, 880, 1.7f);
    Boats(scene, scene.AtEdge(0.1f, 560, 900).At(0, 0, 0.9f));
    Pier(scene);
}

}   // namespace

// Any variant maps to a palette by its remainder, and the compositions share one signature so that
// they fit in one array.
void Harbour(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(590, scene.random.Between(90, 130), 3), region.hills, 1, 140);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Basin, Hillside, Canal};
    scene.Composition(kCompositions)(scene, region);
}

}   // namespace Painting
