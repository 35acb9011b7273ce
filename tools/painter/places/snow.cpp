/*
 * Paints a winter landscape. Snow lays the sky and mountains, gives the middle ground to one of
 * three compositions with one of two pine palettes, and finishes with drifts and twigs in front
 * and, in most chapters, falling snow. Distant pines share one pale palette, while the chosen one
 * is kept for the near trees. Trees and houses are painted before the snow of their ridge, which
 * buries their feet, and things that rest on the open surface come after it.
 */
#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

constexpr Ground kSnow{0xA9BFE2, 0xBCCDEA, 0xD0DCF1, 0xA9BADD, 0xFFFFFF};
constexpr Tones kFarPine{0xA3BFD0, 0x7F9FB6, 0xC9DCE6};
constexpr Tones kPines[] = {{0x7FA9B8, 0x54808F, 0xB4D3D8}, {0x7C9CC4, 0x53719C, 0xB0C8E0}};

// A bare twig with berries.
void Berries(Pen pen, float height, float degrees) {
    constexpr Tones kBerry{0xE46A62, 0xA93B48, 0xF7A294};
    constexpr Colour kTwig = 0x6A4E5C;
    pen = pen.At(0, 0, height / 100, degrees);
    pen.Line("M0 0Q4 -50 0 -100", kTwig, 3.2f);
    // Each Point mixes two things: x is where the side twig ends and y is where it leaves the
    // stem. For {-30, -25} the line runs from (2, -25) to (-30, -45), and the berry sits just
    // above at -47.
    for (Point twig : {Point{-30, -25}, {30, -40}, {-27, -55}, {24, -70}}) {
        pen.Line(Path().Move({2, twig.y}).Line({twig.x, twig.y - 20}), kTwig, 2.4f);
        pen.Lit(Path::Circle({twig.x, twig.y - 22}, 6.8f), kBerry, -1.6f, -2);
    }
    pen.Lit(Path::Circle({0, -100}, 7.4f), kBerry, -1.6f, -2);
}

// Drifts and twigs at the viewer's feet.
void Feet(Scene& scene) {
    Random& random = scene.random;
    Pen bright = scene.pen.Own(0.4f);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        // Subtracting side times the offset moves inwards from either edge, so 58 gives x = 58 on
        // the left and 582 on the right. The sign of side also mirrors the tilt.
        Berries(bright.At(edge - side * 58, 1162), random.Between(140, 165), side * 8);
        Berries(bright.At(edge - side * 118, 1162), random.Between(90, 110), side * -12);
    }
    // The drifts come after the twigs to bury their lower ends: the twigs start at 1162, and the
    // drifts rise at least 44 above their centres at 1170.
    for (float x : {-80.f, 20.f, 146.f, 520.f, 620.f, 730.f}) {
        Path drift = Path::Ellipse({x, 1170}, random.Between(70, 110), random.Between(44, 64));
        scene.pen.Lit(drift, {0xEEF3FC, 0xA9BEDF, 0xFFFFFF}, -4, -4);
    }
}

void SnowyCottage(Pen at, float size, Colour wall = 0xFFF0DA) {
    for (int i = 0; i < 4; ++i) {   // Smoke.
        // Puffs climb, grow and fade: the last, at size 1, is at (32, -90) with radius 7.5 and
        // opacity 0.17. This pen is not scaled, so every measure is multiplied by the size to stay
        // in step with the cottage. The smoke goes first, so the house covers any overlap.
        at.Own(0.5f).Fill(
            Path::Circle({size * (17 + 5.0f * i), size * (-54 - 12.0f * i)}, size * (3 + 1.5f * i)),
            0xFFFFFF, 0.5f - 0.11f * i);
    }
    Cottage(at.At(0, 0, size), wall, 0xC9D6EE);
}

// White hills with pines.
void Slopes(Scene& scene, const Tones& pines) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(570, 600, 562, 8), kSnow, 0.75f, 110);

    Ridge ridge = scene.Hills(624, 640, 610, 7);
    scene.BothSides(ridge, 0.55f, 6, 5,
                    [&](Pen at, int) { SnowPine(at, random.Between(56, 92), kFarPine); });
    Pen story = scene.AtEdge(0.5f, 440, ridge);
    // The two pines frame the story whichever case follows, and being painted first they stay
    // behind it.
    SnowPine(story.At(-58, 0), 84, kFarPine), SnowPine(story.At(66, 0), 104, kFarPine);
    switch (scene.Story(4)) {
        case 0:
            SnowyCottage(story, 1.4f);
            break;
        case 1:
            Igloo(story);
            break;
        case 2:
            Deer(story.At(-10, 0, 0.9f)), Deer(story.At(34, 2, 0.75f));
            break;
        default:
            Chapel(story.At(-6, 0, 1.1f), 0x8FA4CC);
            break;
    }
    scene.Sheet(ridge, kSnow, 0.5f, 170);

    // A lift takes skiers up the near slope.
    ridge = scene.Line({{kLeft - 20, 650},
                        {0, 690},
                        {110, 752},
                        {240, 810},
                        {400, 846},
                        {560, 850},
                        {kRight + 30, 832}},
                       5);
    scene.BothSides(ridge, 0.3f, 3, 3, [&](Pen at, int i) {
        SnowPine(at, i % 2 ? 110 : random.Between(130, 165), pines);
    });
    scene.Sheet(ridge, kSnow, 0.38f, 300);
    Pen lift = scene.Turned(0.3f);
    // The cable is painted after the near slope, so it hangs in front of it. The gondolas'
    // positions are set by hand close to this curve; if it changes, they have to move as well.
    lift.Line("M-120 520C120 640 380 700 760 716", 0x5A6480, 2.4f, 0.8f);
    Gondola(lift.At(58, 603, 0.8f)), Gondola(lift.At(560, 706), 0x4A78A8);
    // The second track repeats the first, 14 to the right and a little lower, to look like a pair
    // of skis.
    for (const char* track : {"M60 740C120 800 60 860 130 920C200 980 150 1040 220 1120",
                              "M74 746C134 806 74 866 144 924C214 984 164 1044 234 1120"})
        lift.Line(track, 0x8FA9D4, 3, 0.6f);
    Snowman(scene.AtEdge(0.1f, 580, 902).At(0, 0, 1.05f));
    scene.Sheet(scene.Hills(1026, 1100, 1026, 6), kSnow, 0.05f, 330);
}

// Roofs round a church, and a road with lamps that leads there.
void Village(Scene& scene, const Tones& pines) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(540, 590, 520, 8);
    scene.BothSides(ridge, 0.75f, 8, 7,
                    [&](Pen at, int) { SnowPine(at, random.Between(36, 60), kFarPine); });
    scene.Sheet(ridge, kSnow, 0.7f, 120);

    ridge = scene.Hills(640, 650, 612, 5);
    Chapel(scene.AtEdge(0.5f, 486, ridge).At(0, 0, 1.05f), 0x8FA4CC);
    constexpr Colour kWalls[] = {0xFFF0DA, 0xF6D2C0, 0xE6E0F2, 0xF9E2B4};
    struct House {
        float x, down, size;
    };
    // Later houses cover earlier ones where they overlap, so the one set furthest down, by 16,
    // comes last.
    for (const House& house : {House{398, 0, 0.8f},
                               {436, 2, 0.9f},
                               {562, 0, 0.95f},
                               {620, 4, 1.1f},
                               {680, 0, 1},
                               {350, 8, 0.85f},
                               {524, 16, 1.05f}}) {
        // The wall colour follows from the house's position: 398 leaves 2 when divided by 4 and
        // takes the third colour. Moving a house by a single unit therefore repaints it, and x
        // must not be negative.
        SnowyCottage(scene.AtEdge(0.45f, house.x, ridge).At(0, house.down), house.size,
                     kWalls[int(house.x) % 4]);
    }
    scene.BothSides(ridge, 0.45f, 5, 0,
                    [&](Pen at, int) { SnowPine(at, random.Between(70, 100), kFarPine); });
    scene.Sheet(ridge, kSnow, 0.48f, 230);
    Pen road = scene.Turned(0.2f);
    // The third number widens the road from 12 in the distance to 190 in front, which gives the
    // depth.
    Road(road,
         {{482, 654, 12},
          {560, 710, 26},
          {590, 770, 40},
          {540, 850, 64},
          {470, 930, 92},
          {440, 1030, 130},
          {470, 1150, 190}},
         0xDDE7F8);
    // A Step serves here as a plain triple, and its width is used as the lantern's scale. The
    // lamps grow from 0.34 to 0.72 as they come down the road.
    for (const Path::Step& lamp :
         {Path::Step{538, 716, 0.34f}, {624, 772, 0.5f}, {584, 866, 0.72f}})
        Lantern(road.At(lamp.x, lamp.y, lamp.width));

    Ridge bank = scene.Line({{kLeft - 20, 880},
                             {-20, 900},
                             {80, 960},
                             {180, 1050},
                             {300, 1110},
                             {420, 1134},
                             {560, 1130},
                             {kRight + 30, 1060}});
    scene.BothSides(bank, 0.15f, 4, 0, [&](Pen at, int i) {
        SnowPine(at, i % 2 ? 130 : random.Between(190, 230), pines);
    });
    if (scene.Story(2)) Snowman(scene.AtEdge(0.1f, 150, bank).At(0, 0, 0.9f));
    // The bank's snow is laid last, over the feet of the near pines and of the snowman, if there
    // is one.
    scene.Sheet(bank, kSnow, 0.2f, 230);
}

// A lake under clear ice.
void Ice(Scene& scene, const Tones& pines) {
    Random& random = scene.random;
    Ridge shore = scene.Hills(560, 580, 548, 7);
    scene.BothSides(shore, 0.6f, 7, 5,
                    [&](Pen at, int) { SnowPine(at, random.Between(52, 96), kFarPine); });
    Pen hut = scene.AtEdge(0.5f, 440, shore);
    SnowyCottage(hut, 1.1f, 0xE0A882);
    SnowPine(hut.At(-46, 4), 84, kFarPine), SnowPine(hut.At(52, 4), 66, kFarPine);
    scene.Sheet(shore, kSnow, 0.6f, 60);

    const Mood& mood = scene.mood;
    Pen own = scene.pen.Own();
    Colour ice = mood.light.On(0xB9D6EE, 0.2f);
    // The ice begins at 604, and the mirror image and the bands of shine use the same number.
    // Change them together, or a seam appears along the shore.
    own.Fade(Path::Box(kLeft, 604, kRight - kLeft, 600),
             {{604, Mix(ice, mood.mist, 0.6f)}, {760, ice}, {1138, mood.light.On(0x86B2DC, 0)}});
    // The reflection has to come after the ice, which would otherwise cover it.
    Mirror(scene, shore, 604, mood.light.On(0x7FA9CC, 0.2f), 0.35f);
    // Shine, and what skates have drawn.
    for (Point shine : {Point{60, 60}, {300, 34}, {520, 80}}) {
        Path band;
        band.Move({shine.x + 160, 604}).Line({shine.x + 160 + shine.y, 604});
        band.Line({shine.x - 120 + shine.y * 3, 1138}).Line({shine.x - 120, 1138});
        own.Fill(band.Close(), 0xFFFFFF, mood.dark ? 0.05f : 0.14f);
    }
    Pen tracks = scene.Turned(0);
    for (const char* track :
         {"M-60 700C60 660 190 700 150 760C110 810 10 780 60 730",
          "M480 690C560 660 690 690 660 740C630 790 520 780 540 730C556 700 640 706 720 720",
          "M80 900C180 840 330 880 420 930C500 974 620 950 740 880",
          "M-80 980C40 930 160 960 240 1020"})
        tracks.Own().Line(track, 0xFFFFFF, 2.6f, mood.dark ? 0.16f : 0.55f);
    Pen story = scene.AtEdge(0.2f, 584, 800);
    switch (scene.Story(4)) {
        case 0:
            Snowman(story);
            break;
        case 1:
            Fox(story);
            break;
        case 2:
            Tent(story.At(0, 0, 1.1f), 0xE97B56);
            break;
        default:
            Deer(story), Deer(story.At(46, 8, 0.85f));
            break;
    }
    for (int side : {-1, 1}) {
        // Each Point holds a position and a height, and the right side mirrors it in the width of
        // 640, so -80 becomes 720. The tallest pines stand outermost and frame the lake.
        for (Point tree : {Point{-80, 330}, {-4, 240}, {60, 140}}) {
            SnowPine(scene.pen.Far(0.1f).At(side < 0 ? tree.x : 640 - tree.x, 1080),
                     tree.y * random.Between(0.85f, 1.1f), pines);
        }
    }
    // This last snow covers the pines' feet, which stand at 1080.
    scene.Sheet(scene.Hills(1026, 1106, 1026, 6), kSnow, 0.05f, 330);
}

}   // namespace

void Snow(Scene& scene, int variant) {
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(548, scene.random.Between(120, 160), 3), kSnow, 1, 160);
    constexpr void (*kCompositions[])(Scene&, const Tones&) = {Slopes, Village, Ice};
    scene.Composition(kCompositions)(scene, kPines[variant % std::size(kPines)]);
    // Feet comes after the composition, whose nearest snow would otherwise hide the drifts and
    // berries.
    Feet(scene);
    // Chapters that leave 1 when divided by 4, such as 1, 5 and 9, stay clear. The flakes come
    // last, so they fall in front of everything.
    if (scene.chapter % 4 != 1) scene.Falling(100, 0xFFFFFF, 1);
}

}   // namespace Painting
