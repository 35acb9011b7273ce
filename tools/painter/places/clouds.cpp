/*
 * Paints a world above the clouds: floating islands, two islands joined by a bridge, or mountain
 * tops. Clouds puts a far bank of cloud behind the chosen composition and a near one in front, and
 * the compositions lay further banks between their own objects, nearer and larger each time. These
 * banks give depth and also hide the lower ends of rocks and waterfalls. Trees and houses are
 * painted before the island or summit they stand on, because its grass has to cover their feet.
 */
#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// The three balloon colours match the % 3 by which the compositions pick one.
struct Region {
    Tones grass, trees;
    Colour balloons[3];
};

constexpr Region kRegions[] = {
    {.grass = {0x7FBF86, 0x4F8F74, 0xB4DDA4},
     .trees = kGreen,
     .balloons = {0xE97B56, 0x5E8FD0, 0xF5B54A}},
    {.grass = {0xB9A0DC, 0x7E68AE, 0xDCCBF4},
     .trees = {0xF2A0BC, 0xBE6C96, 0xFCCBD8},
     .balloons = {0xA578C2, 0x4FA8AC, 0xF19A9A}},
    {.grass = {0xD9B45E, 0xA8804A, 0xF2D893},
     .trees = {0xE88A4A, 0xB05A3C, 0xF8B880},
     .balloons = {0xC9604E, 0x4F8FA8, 0x7FAE62}},
};

// A bank of clouds across the picture: rounded masses, light on top.
void Bank(Scene& scene, float left, float middle, float right, float distance, float size) {
    Ridge line = scene.Hills(left, middle, right, 6);
    const Mood& mood = scene.mood;
    Path bank;
    // The outline starts and ends below the picture and 60 beyond its sides, so only the puffy
    // upper edge is seen.
    bank.Move({kLeft - 60, kBottom + 20}).Line({kLeft - 60, line(kLeft)});
    Point last{kLeft - 60, line(kLeft)};
    while (last.x < kRight + 60) {
        // Steps follow size, which must be above zero; otherwise last.x would not move and the
        // loop would not end.
        float step = size * scene.random.Between(0.6f, 1.3f);
        Point next{last.x + step, line(last.x + step) + scene.random.Around(0, size * 0.12f)};
        // An arc needs a radius of at least half the distance it spans. 0.56 is just over that,
        // giving 56 for a step of 100, and makes a full, round puff.
        bank.Arc(step * 0.56f, next);
        last = next;
    }
    bank.Line({last.x, kBottom + 20}).Close();
    // By day a far bank takes more of the sky's colour, with a share of 0.25 at distance 0 and
    // 0.75 at distance 1. In the dark it is the glow that weakens, from 0.22 to 0.10.
    Colour white = mood.dark ? Mix(mood.sky[4], mood.glow, 0.22f - 0.12f * distance)
                             : Mix(0xFFFFFF, mood.sky[4], 0.25f + 0.5f * distance);
    Colour low = mood.dark ? Mix(mood.sky[2], mood.sky[3], 0.5f)
                           : Mix(mood.sky[2], mood.mist, 0.35f + 0.4f * distance);
    // The puffs rise above the ridge line, so the fade begins half a size over its highest point:
    // 52 higher for size 104.
    float top = line.Highest() - size * 0.5f;
    Pen own = scene.pen.Own();
    own.Soft(bank, 10, mood.dark ? 0x0A1230 : 0x3A5A8A, 0.16f);
    // The whole bank is filled with the bright colour first. The shaded copy then goes on top,
    // moved 1.4 right and 4 down, and leaves a bright rim along the upper edge.
    own.Fill(bank, mood.dark ? Mix(white, mood.glow, 0.25f) : Colour(0xFFFFFF));
    own.At(1.4f, 4).Fade(bank, {{top, white}, {top + 130 + size, low}, {kBottom, low}});
}

// Grass on a rock that hangs in the air.
void Island(Pen pen, float width, const Region& region) {
    // The shape is drawn for a width of 100, so 170 scales it by 1.7. The pen is a copy, and the
    // caller's pen keeps its scale.
    pen = pen.At(0, 0, width / 100);
    pen.Lit("M-48 0C-40 22 -24 24 -18 44C-12 54 -8 62 0 74C6 60 12 54 16 42C24 26 42 20 48 0Z",
            {0xB79A96, 0x7C6A82, 0xD6BEB2}, -3, -2);
    pen.Line("M-26 14C-20 22 -16 26 -12 36M12 12C12 22 8 30 4 44M30 10C28 16 24 22 20 26", 0x7C6A82,
             1.6f, 0.5f);
    // The turf comes after rock and cracks to cover the rock's flat top, and it hangs over the rim
    // in uneven tufts.
    pen.Lit(
        "M-54 0C-50 -12 -20 -14 0 -14C20 -14 50 -12 54 0C50 8 42 4 36 10C30 4 24 8 18 5"
        "C10 12 2 4 -6 9C-14 4 -22 12 -28 6C-36 10 -48 8 -54 0Z",
        region.grass, -2, -3);
}

// Offsets and scales differ from case to case to fit the buildings to the same spot. Any story
// value other than 0, 1 or 2 gives the tea house.
void Dweller(Scene& scene, Pen at) {
    switch (scene.Story(4)) {
        case 0:
            return Cottage(at.At(2, 0, 1.1f));
        case 1:
            return Windmill(at.At(6, 0, 0.9f), 0x5E86C0, scene.random.Between(0, 90));
        case 2:
            return Castle(at.At(4, 2, 0.72f), 0x7A6AC0);
        default:
            return TeaHouse(at.At(4, 0, 0.8f), 2, 0xD9785A);
    }
}

// Islands in the air, balloons between them.
void Islands(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Pen small = scene.AtEdge(0.5f, random.Between(36, 66), random.Between(598, 608));
    // Feet go 8 below nothing but 8 above the island's origin, where the turf painted next still
    // covers them: at width 84 it reaches up to about 12.
    RoundTree(small.At(-10, -8), 46, region.trees), TallTree(small.At(16, -8), 40, region.trees);
    Island(small, 84, region);
    // The second balloon further down uses chapter + 1, so the two differ: chapter 5 gives colours
    // 2 and 0.
    Balloon(scene.AtEdge(0.5f, random.Between(240, 330), random.Between(610, 620)).At(0, 0, 0.6f),
            region.balloons[scene.chapter % 3]);
    Bank(scene, 650, 690, 640, 0.7f, 62);

    Pen island = scene.AtEdge(0.2f, random.Between(520, 540), random.Between(670, 690));
    TallTree(island.At(54, -14), 70, region.trees);
    RoundTree(island.At(-48, -14), 84, region.trees);
    // At width 170 the turf rises about 24 above the origin, so a foot at -14 ends up behind it.
    Dweller(scene, island.At(0, -14));
    Island(island, 170, region);
    Bank(scene, 800, 836, 860, 0.4f, 84);
    Balloon(scene.AtEdge(0.1f, random.Between(30, 50), random.Between(880, 920)).At(0, 0, 1.15f),
            region.balloons[(scene.chapter + 1) % 3]);
    Bank(scene, 960, 1030, 950, 0.15f, 104);
}

// A bridge joins two large islands, from which water falls into the depth.
void Bridge(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Bank(scene, 640, 664, 650, 0.8f, 56);
    Pen far = scene.Turned(0.25f);
    Pen left = far.At(74, 640), right = far.At(540, 612);
    // The falls start 8 below the origin, where the islands painted later hide their beginnings.
    // The left one ends at 640 + 8 + 300 = 948, under the cloud bank that follows at 880 to 930.
    Falls(scene, left.At(64, 8), 22, 300, 0.85f);
    Falls(scene, right.At(-70, 8), 18, 260, 0.85f);
    // The point holds a sideways offset and a tree height, not a place.
    for (Point tree : {Point{-86, 110}, {-40, 84}, {-110, 70}})
        RoundTree(left.At(tree.x, -20), tree.y, region.trees);
    TallTree(left.At(2, -20), 90, region.trees);
    Gate(left.At(72, -18, 0.62f));
    Dweller(scene, right.At(22, -20, 1.15f));
    RoundTree(right.At(84, -18), 90, region.trees), TallTree(right.At(-44, -18), 70, region.trees);
    // Both ends lie inside the turf, which reaches x 220 on the left island and starts at about
    // 410 on the right, so the islands cover them.
    RopeBridge(far, {184, 626}, {436, 600}, 22);
    Island(left, 270, region);
    Island(right, 240, region);
    Balloon(scene.AtEdge(0.5f, random.Between(290, 350), 592).At(0, 0, 0.42f),
            region.balloons[scene.chapter % 3]);
    Bank(scene, 880, 930, 870, 0.35f, 90);
    Bank(scene, 980, 1040, 970, 0.15f, 104);
}

// Mountain tops rise from the clouds, with a temple on the highest.
void Summits(Scene& scene, const Region& region) {
    Random& random = scene.random;
    const Ground rock{0x5A6A8C, 0x7F92B0, 0xA6B6CC, 0xB0C0D8, 0xF2F2F2};
    scene.Sheet(scene.Mountains(640, random.Between(150, 190), 4), rock, 0.95f, 150);
    Bank(scene, 600, 610, 596, 0.85f, 50);
    // Paints rock and then a cap of grass, scaled from a width of 100. The rock ends 150 units
    // down before scaling, so a later bank has to hide its base: at width 110 and y 590 it ends at
    // 755, behind the bank at 690 to 700.
    auto summit = [&](float distance, float x, float y, float width) {
        Pen at = scene.AtEdge(distance, x, y).At(0, 0, width / 100);
        at.Lit(
            "M-8 0C-16 10 -22 26 -34 44C-48 66 -60 96 -74 150H74C60 100 48 74 36 50C26 32 18 12 8 0"
            "Z",
            {rock.near, rock.close, rock.middle}, -3, 1);
        at.Lit(
            "M-12 -3C-6 -6 8 -6 13 -2C20 8 24 16 30 26C20 22 18 30 10 26C4 36 -4 24 -12 30"
            "C-16 24 -22 28 -28 28C-22 16 -18 6 -12 -3Z",
            region.grass, -1.5f, -1.5f);
    };
    TallTree(scene.AtEdge(0.5f, 62, 590), 44, region.trees);
    summit(0.5f, 70, 590, 110);
    Bank(scene, 690, 700, 700, 0.6f, 66);
    // Distance and place must equal those of the summit call below, or temple and trees would
    // stand beside the mountain.
    Pen top = scene.AtEdge(0.3f, 560, 594);
    TeaHouse(top.At(0, 4, 1.15f), 2 + scene.Story(2), scene.Story(3) ? 0xD9785A : 0x5E86C0);
    RoundTree(top.At(-34, 20), 60, region.trees), RoundTree(top.At(40, 26), 76, region.trees);
    summit(0.3f, 560, 594, 230);
    Bank(scene, 820, 850, 800, 0.4f, 84);
    // Trees for the nearest summit, again ahead of it so that its cap covers their feet.
    RoundTree(scene.AtEdge(0.15f, 24, 852), 130, region.trees);
    TallTree(scene.AtEdge(0.15f, 66, 872), 100, region.trees);
    summit(0.15f, 30, 850, 220);
    Gulls(scene.pen.Own(0.5f).At(300, 520, 0.9f), 4);
    Bank(scene, 970, 1034, 960, 0.15f, 104);
}

}   // namespace

// High above a sea of clouds.
void Clouds(Scene& scene, int variant) {
    scene.Sky();
    scene.Clouds(7);
    Bank(scene, 560, 596, 566, 1, 44);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Islands, Bridge, Summits};
    scene.Composition(kCompositions)(scene, kRegions[variant % std::size(kRegions)]);
    // Distance 0 and the largest size close the front, over whatever the composition left at the
    // lower edge.
    Bank(scene, 1050, 1110, 1044, 0, 120);
}

}   // namespace Painting
