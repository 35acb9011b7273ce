/*
 * Paints a cold sea with ice, from the sky to the snow at the viewer's feet. Arctic picks one of
 * three compositions; each starts with far mountains, lets Sea cover their feet, and ends with
 * Drifts in front of everything it painted. Iceberg, Floe and Rim build the ice from plain shapes
 * in between. Later shapes cover earlier ones, so the order of the calls decides what stands in
 * front, and whether a figure stands on the snow or sinks into it.
 */
#include <algorithm>
#include <tuple>

#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// The one ground for mountains, shores and headland alike.
constexpr Ground kIce{0x86AEDC, 0xAFCBEA, 0xCFE0F2, 0xB4C8E4, 0xFFFFFF};

// A block of ice, cut in plain faces, with its reflection.
void Iceberg(Pen pen, float width, Random& random) {
    // From here on the berg is drawn about 100 wide, from -50 to 52, and scaled: a width of 150
    // makes it 1.5 times as large, so a peak of 60 rises 90.
    pen = pen.Below(0.8f * width).At(0, 0, width / 100);
    // `shift` moves the two summit corners between fixed neighbours. At 12 the right one stands at
    // 24, just before the corner at 26; at -12 the left one stands at -20, just past the one at
    // -22. A wider range would fold the outline. The lowest peak, 58, still keeps the right corner
    // at -44, above its neighbour at -36.
    float peak = random.Between(58, 84), shift = random.Around(0, 12);
    Path body, face, low;
    body.Move({-50, 0})
        .Line({-38, -26})
        .Line({-22, -32})
        .Line({-8 + shift, -peak})
        .Line({12 + shift, -peak + 14})
        .Line({26, -36})
        .Line({42, -24})
        .Line({52, 0})
        .Close();
    // Shares the left side and the summit with `body`, `shift` and `peak` included, so the corners
    // have to change together. The small plane at the end fills the gap between the two summit
    // corners and {2, -40}.
    face.Move({-50, 0})
        .Line({-38, -26})
        .Line({-22, -32})
        .Line({-8 + shift, -peak})
        .Line({2, -40})
        .Line({-6, -14})
        .Line({4, 0})
        .Close();
    // The reflection lies below the waterline at 0 and is painted first, thin enough for the water
    // to show through.
    low.Move({-46, 3}).Line({48, 3}).Line({26, 16}).Line({4, 24}).Line({-24, 14}).Close();
    pen.Fill(low, 0xFFFFFF, 0.22f);
    pen.Fill(body, 0xA8C6E8);
    pen.Fill(face, 0xEDF5FD);
    pen.Fill(Path().Move({-8 + shift, -peak}).Line({12 + shift, -peak + 14}).Line({2, -40}).Close(),
             0xC9DDF2);
}

void Floe(Pen pen, float width) {
    Path floe = Path::Ellipse({0, 0}, width, width * 0.2f);
    // The same shape 5 lower and darker; the white one covers all but its lower rim, which gives
    // the floe its thickness.
    pen.At(0, 5).Fill(floe, 0x8AB2DA);
    pen.Fill(floe, 0xF4F9FE);
}

void Sea(Scene& scene, float horizon) {
    scene.Water(horizon, 0xBFE0EC, 0x3F7FB0);
}

void Drifts(Scene& scene) {
    Random& random = scene.random;
    // Three on each side; the gap between 150 and 512 keeps the middle open.
    for (float x : {-80.f, 30.f, 150.f, 512.f, 622.f, 730.f}) {
        Path drift = Path::Ellipse({x, 1168}, random.Between(70, 110), random.Between(46, 70));
        scene.pen.Lit(drift, {0xEEF5FD, 0xA2BFE2, 0xFFFFFF}, -4, -4);
    }
}

// Ice drifts past the shore.
void Floes(Scene& scene) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(588, random.Between(110, 160), 4), kIce, 0.95f, 150);
    Sea(scene, 590);
    Iceberg(scene.AtEdge(0.5f, random.Between(0, 50), 640), random.Between(110, 150), random);
    Iceberg(scene.AtEdge(0.4f, random.Between(590, 620), 690), random.Between(130, 170), random);
    // Odd ones go left, from -90 to 90, even ones right, from 550 to 730, which leaves the middle
    // of the sea free. The width grows with the distance below 560: about 20 to 36 at y = 700, and
    // 52 to 96 at 930. With y at 560 or above nothing would be left of it.
    for (int i = 0; i < 9; ++i) {
        float in = random.Between(-90, 90), y = random.Between(700, 930);
        Floe(scene.pen.Far(0.2f).At(i % 2 ? in : 640 - in, y),
             (y - 560) * random.Between(0.14f, 0.26f));
    }
    Pen guest = scene.AtEdge(0.15f, 574, 850);
    scene.Story(2) ? Rowboat(guest, 0xD9604E) : WhaleTail(guest.At(0, 0, 1.1f));
    Ridge shore = scene.Hills(930, 1060, 940, 8);
    Pen near = scene.pen.Own(0.3f);
    // They stand 10 below the top of the shore, and its sheet is painted after them, so their feet
    // sink into the snow. The igloo does the same.
    for (float x : {10.f, 52.f, 92.f})
        Penguin(near.At(x, shore(x) + 10, random.Between(0.85f, 1.15f)));
    if (scene.Story(2)) {
        Igloo(near.At(508, shore(508) + 12, 1.2f));
    } else {
        Penguin(near.At(610, shore(610) + 10, 1.1f).Mirrored());
    }
    scene.Sheet(shore, kIce, 0.25f, 260);
    scene.Sheet(scene.Hills(1030, 1110, 1026, 7), kIce, 0.05f, 330);
    Drifts(scene);
}

// The mouth of a cave, `inward` from where the nearest one stands; its walls are cut in plain
// faces.
void Rim(Scene& scene, float inward, Colour ice, float distance) {
    // The points run from the bottom left over the top to the bottom right. The wall is closed
    // around them in that order, so a point out of turn would make it cross itself.
    constexpr Point kMouth[] = {
        {40, 1170}, {22, 1040}, {50, 900},   {18, 760},   {38, 600},   {10, 440},   {32, 260},
        {16, 100},  {26, -150}, {130, -350}, {320, -390}, {510, -350}, {616, -140}, {626, 110},
        {604, 270}, {632, 430}, {608, 590},  {626, 750},  {594, 890},  {622, 1030}, {600, 1170}};
    std::vector<Point> inner, outer;
    for (Point point : kMouth) {
        // 1 on the left wall, -1 on the right, and between them a gradual change across the
        // ceiling: x = 130 gives 0.95, x = 320 gives 0. Thus a positive `inward` narrows the mouth
        // from both sides and a negative one widens it: with -30 and no jitter, x = 40 moves to
        // 10.
        float side = std::clamp((320 - point.x) / 200, -1.0f, 1.0f);
        inner.push_back(point + Point{side * (inward + scene.random.Around(0, 8)),
                                      point.y < 0 ? inward * 1.4f : scene.random.Around(0, 14)});
        // Built on the jittered inner point, so a face keeps its depth: 190 outwards at the walls,
        // 260 upwards at the ceiling.
        outer.push_back(inner.back() +
                        Point{-side * 190, point.y < 0 ? -260 : scene.random.Around(0, 70)});
    }
    if (scene.mood.dark) ice = Mix(ice, 0x14204A, 0.72f);   // In there it is darker still.
    Pen pen = scene.Turned(distance);
    // The shadow goes first; the wall then covers the part that falls on itself, and what remains
    // lies along the opening.
    for (bool shadow : {true, false}) {
        Path wall;
        wall.Move({-170, -430}).Line({-170, 1180});
        for (Point point : inner)
            wall.Line(point);
        wall.Line({810, 1180}).Line({810, -430}).Close();
        if (shadow)
            pen.SoftLine(wall, 20, 10, 0x14304A, 0.16f);
        else
            pen.Fade(wall, {{-200, Mix(ice, 0xFFFFFF, 0.2f)}, {1100, Mix(ice, 0x6A94C8, 0.3f)}});
    }
    // Two neighbouring points make one face, so 21 points give 20. Neighbours share an edge and
    // alternate between bluish and white, which makes the wall look cut.
    for (size_t i = 0; i + 1 < inner.size(); ++i) {
        Path face;
        face.Move(inner[i]).Line(inner[i + 1]).Line(outer[i + 1]).Line(outer[i]).Close();
        pen.Fill(face, i % 2 ? Colour(0xFFFFFF) : Colour(0x5A86C0), i % 2 ? 0.2f : 0.12f);
        pen.Line(Path().Move(inner[i]).Line(inner[i + 1]), 0xFFFFFF, 3,
                 scene.mood.dark ? 0.3f : 0.8f);
    }
}

// Out of a cave of ice.
void Cave(Scene& scene) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(572, random.Between(90, 130), 3), kIce, 0.95f, 130);
    Sea(scene, 576);
    Iceberg(scene.AtEdge(0.55f, random.Between(420, 460), 630), 190, random);
    Iceberg(scene.AtEdge(0.5f, random.Between(130, 160), 650), 90, random);
    Floe(scene.AtEdge(0.3f, 84, 730), 44);
    Floe(scene.AtEdge(0.3f, 562, 760), 60);
    // Stands on the floe just painted at the same edge, 2 above its centre.
    Pen bear = scene.AtEdge(0.25f, 562, 758).Own(0.3f);
    scene.Story(2) ? PolarBear(bear.At(0, 0, 0.9f)) : Seal(bear.At(0, 0, 0.9f));

    // The far rim comes first. The near one is set 20 further out, so that some of the far one
    // still shows inside it.
    Rim(scene, -10, 0xC4DAF0, 0.3f);
    Rim(scene, -30, 0x9CBDE2, 0.05f);
    scene.Sheet(scene.Hills(1000, 1084, 1006, 7), kIce, 0.1f, 260);
    Pen near = scene.Turned(0.05f).Own(0.3f);
    // Painted after the sheet, so these stand on the snow with their feet in view.
    Penguin(near.At(96, 1056, 1.2f)), Penguin(near.At(140, 1072, 0.9f));
    Penguin(near.At(536, 1062, 1.1f).Mirrored());
    Drifts(scene);
}

// A station on the shore; the ship has broken its way through the ice.
void Station(Scene& scene) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(580, random.Between(130, 170), 3), kIce, 0.95f, 150);
    Sea(scene, 588);
    Pen ice = scene.Turned(0.45f);
    ice.Fill(
        "M-140 606C-40 600 90 604 190 612C260 618 330 620 350 632C300 650 180 650 60 660"
        "C0 666 -80 672 -140 680Z",
        0xF0F6FD);
    // Follows the lower edge of the ice above, 4 further down, as its thickness. The curve is
    // written out twice and has to change in both places.
    ice.At(0, 4).Line("M350 632C300 650 180 650 60 660C0 666 -80 672 -140 680", 0x8AB2DA, 5);
    Steamer(scene.AtEdge(0.4f, 92, 716).At(0, 0, 0.95f), 0xB5483E);
    const Descent shore{{330, 676}, 90, 90};
    Headland(scene, scene.Turned(0), shore, kIce, 0.4f);
    Ridge top = shore.Top();
    // The first entry names the tuple, and the type of the list follows from it. The houses come
    // after the headland and stand 34 below its top line, so they are on the slope and not behind
    // it.
    for (const auto& [x, size, wall] : {std::tuple{474.f, 0.85f, 0xD9604E},
                                        {540.f, 1.f, 0xD9604E},
                                        {606.f, 1.1f, 0xE9A24E},
                                        {676.f, 1.f, 0xD9604E}}) {
        Cottage(ice.At(x, top(x) + 34, size), wall, 0xE6EEF8);
    }
    Lantern(ice.At(430, 690, 0.5f));
    // Sides alternate as in Floes; here the widths count from 600, so a floe at 790 is about 30 to
    // 53 wide.
    for (int i = 0; i < 7; ++i) {
        float in = random.Between(-90, 80), y = random.Between(790, 930);
        Floe(scene.pen.Far(0.2f).At(i % 2 ? in : 640 - in, y),
             (y - 600) * random.Between(0.16f, 0.28f));
    }
    // Comes after the scattered floes, so none of them covers it or the guest that stands on it.
    Floe(scene.AtEdge(0.15f, 64, 860), 84);
    Pen guest = scene.AtEdge(0.15f, 64, 858).Own(0.3f);
    scene.Story(2) ? Seal(guest) : PolarBear(guest);
    scene.Sheet(scene.Hills(980, 1084, 960, 8), kIce, 0.15f, 260);
    Igloo(scene.AtEdge(0.05f, 566, 1064).Own(0.2f).At(0, 0, 1.2f));
    Drifts(scene);
}

}   // namespace

// A cold sea, the northern lights when it is dark.
void Arctic(Scene& scene, int) {
    // The second parameter has no name because the ice looks the same in all variants; it is there
    // to match the other places.
    scene.Sky();
    scene.Clouds(scene.mood.dark ? 2 : 5);
    constexpr void (*kCompositions[])(Scene&) = {Floes, Cave, Station};
    scene.Composition(kCompositions)(scene);
    // Snow falls in chapters 0, 4, 8 and so on, and comes last to fall in front of everything.
    if (scene.chapter % 4 == 0) scene.Falling(80, 0xFFFFFF, 1);
}

}   // namespace Painting
