/*
 * Paints gardens in bloom: a pond, a way up to a temple, or a bridge between two banks. Blossom
 * lays down sky, mountains and hills, lets the chosen composition paint the middle, and then
 * closes the front with ground, grass, sprigs and two flowering twigs in the upper corners. Trees
 * and buildings mostly go down before the land they stand on, so that the land covers their feet.
 * The Region chosen at the start is handed on by reference and gives the scene its common colours.
 */
#include <utility>

#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// The one set of blossom tones serves trees, corner twigs, falling petals and lilies, so a change
// to it recolours them together.
struct Region {
    Ground ground;
    Tones blossom;
    Colour shallow, deep;
};

constexpr Region kRegions[] = {
    {.ground = {0x3E7062, 0x6FA884, 0xA8CFA4, 0xA9BCCB, 0xF8EEC8},
     .blossom = {0xF6A9BC, 0xCF7696, 0xFFD3DA},
     .shallow = 0xD4E8E6,
     .deep = 0x6FAEC0},
    {.ground = {0x5A4A4E, 0x9A7C62, 0xCDAF84, 0xBDB6B8, 0xFBE8C4},
     .blossom = {0xEE8A54, 0xB6523E, 0xFBBC82},
     .shallow = 0xD8E2DE,
     .deep = 0x7FA4B4},
    // Wisteria.
    {.ground = {0x3E5A72, 0x6C92A0, 0xA4C0BC, 0xA9B8D0, 0xF2ECE6},
     .blossom = {0xBBA0EC, 0x8468BE, 0xDFCCFA},
     .shallow = 0xDCDFF4,
     .deep = 0x7C92CC},
};

// A twig that reaches in from the upper corner.
void Branch(Pen pen, const Tones& blossom, Random& random) {
    // The shape grows to the right and down, as the left corner needs it; the right corner uses
    // the same numbers through a mirrored pen.
    Point twig[] = {{-20, -30}, {30, -14}, {76, 8}, {112, 40}, {128, 84}};
    pen.Line(Path::Smooth(twig), 0x6E4A50, 7);
    pen.Line("M44 -8C66 -24 96 -22 118 -10M76 8C80 34 74 56 64 76", 0x6E4A50, 4.5f);
    // Some flowers sit on the ends of the lines above, such as (118, -10), (64, 76) and (128, 84),
    // so a twig that moves must take them along.
    for (Point at : {Point{118, -10},
                     {96, -22},
                     {64, 76},
                     {74, 48},
                     {128, 84},
                     {118, 56},
                     {100, 28},
                     {52, 0},
                     {20, -10},
                     {76, 12},
                     {128, 100}}) {
        // A first turn between 0 and 72 degrees is enough, because five petals 72 degrees apart
        // look the same after one more step.
        Pen flower = pen.At(at.x + random.Around(0, 5), at.y + random.Around(0, 5),
                            random.Between(0.7f, 1.1f), random.Between(0, 72));
        // The petal starts at the origin and is turned about it by 0, 72, 144, 216 and 288
        // degrees.
        for (int i = 0; i < 5; ++i) {
            flower.At(0, 0, 1, 72.0f * i)
                .Lit("M0 0C-9 -5 -9 -16 0 -15C9 -16 9 -5 0 0Z", blossom, -0.8f, -0.8f);
        }
        // Painted last, to hide the point where the petals meet.
        flower.Fill(Path::Circle({0, 0}, 2.6f), 0xFFE08A);
    }
}

void Guest(Scene& scene, Pen at) {
    switch (scene.Story(3)) {
        case 0:
            return Swan(at);
        case 1:
            return Rowboat(at);
        default:
            return Flamingo(at.At(0, 10, 0.9f), 0xF6F0F2);
    }
}

// A garden round a pond.
void Pond(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(626, 650, 620, 6);
    scene.BothSides(ridge, 0.5f, 4, 3,
                    [&](Pen at, int) { CloudTree(at, random.Between(60, 96), region.blossom); });
    // Adding 1 keeps the number handed over from being 0 when the story value is 0.
    TeaHouse(scene.AtEdge(0.4f, 566, ridge).At(0, 0, 0.95f), 1 + scene.Story(3), 0x5A6A86);
    scene.Sheet(ridge, region.ground, 0.5f, 160);

    // The pond fills the middle; its banks rise at both sides.
    Path pond;
    // Only the upper edge is a real shore; the sides at -130 and 790 and the floor at 1150 are
    // there to close the shape.
    pond.Move({-130, 730})
        .Curve({60, 706}, {470, 700}, {790, 724})
        .Line({790, 1150})
        .Line({-130, 1150})
        .Close();
    Pen far = scene.Turned(0.25f);
    // The same shape goes down first, 4 units higher. The water then covers all of it but a thin
    // strip, which stays as a darker line along the far shore.
    far.At(0, -4).Fill(pond, region.ground.close, 0.4f);
    // Stops are heights in the picture, from light water at the far shore to deep water at the
    // front.
    far.Fade(pond, {{706, region.shallow},
                    {820, Mix(region.shallow, region.deep, 0.5f)},
                    {1140, region.deep}});
    Glints(scene, {320, 880}, 330, 26);
    Pen near = scene.Turned(0.1f);
    // Bridge and guest want nearly the same place, so an odd chapter gets the one and an even
    // chapter the other.
    if (scene.chapter % 2) {
        ArchedBridge(near.At(580, 760, 1), 170, 0xD9604E);
    } else {
        Guest(scene, near.At(546, 776, 0.95f));
    }
    // The trees come before their bank, which hides their feet. The bank's edge passes near (48,
    // 829), so the foot at (52, 846) lies about 17 below it.
    CloudTree(near.At(-40, 800), random.Between(200, 240), region.blossom);
    CloudTree(near.At(52, 846), random.Between(110, 130), region.blossom);
    const Tones grass{region.ground.near, region.ground.close, region.ground.middle};
    // Being static, the path is built from its string on the first call and then kept.
    static const Path kLeftBank(
        "M-130 780C20 790 120 850 92 930C70 1000 110 1080 240 1150L-130 1150Z");
    static const Path kRightBank(
        "M780 890C640 900 548 940 566 1010C580 1070 500 1110 420 1150L780 1150Z");
    // The soft dark line must come before the fill, which covers its inner half and leaves a
    // shadow outside the bank.
    near.SoftLine(kLeftBank, 14, 8, 0x14304A, 0.14f);
    near.Lit(kLeftBank, grass, -3, 4);
    CloudTree(near.At(690, 930), random.Between(190, 230), region.blossom);
    near.SoftLine(kRightBank, 14, 8, 0x14304A, 0.14f);
    near.Lit(kRightBank, grass, -3, 4);
    // Unlike the trees, the lantern stands on the bank's surface and therefore follows it.
    StoneLantern(near.At(34, 884, 0.95f));
}

// A way through gates, under the trees, up to the temple.
void Temple(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge hill = scene.Line({{kLeft - 20, 660},
                             {60, 640},
                             {180, 624},
                             {300, 606},
                             {400, 602},
                             {520, 616},
                             {640, 642},
                             {kRight + 30, 650}});
    for (const auto& [x, height] :
         {std::pair{262.f, 70.f}, {430.f, 84.f}, {474.f, 66.f}, {214.f, 56.f}})
        CloudTree(scene.AtEdge(0.6f, x, hill), height, region.blossom);
    TeaHouse(scene.AtEdge(0.55f, 352, hill).At(0, 0, 1.05f), 3,
             scene.Story(2) ? 0x5A6A86 : 0x4E7C86);
    scene.Sheet(hill, region.ground, 0.52f, 420);
    Pen far = scene.Turned(0.25f);
    // The road starts at x 352 under the temple, and its second step, (372, 640), is where the
    // gate is placed next; change them together.
    Road(far,
         {{352, 610, 14},
          {372, 640, 26},
          {350, 690, 46},
          {296, 780, 84},
          {330, 900, 150},
          {320, 1160, 300}},
         scene.Earth(Mix(region.ground.fade, 0xD6C4B0, 0.4f)));
    Gate(far.At(372, 640, 0.6f));
    for (int i = 0; i < 5; ++i) {
        // Rows go from far to near. For i = 0, 2 and 4, y is 668, 750.5 and 998, and size is 100,
        // 195 and 290 before the random factor.
        float t = i / 4.0f, y = 668 + 330 * t * t, size = 100 + 190 * t;
        for (int side : {-1, 1}) {
            // Before the random shift, x is 236 and 444 in the first row and -20 and 700 in the
            // last, so the trees open up with the road.
            float x = 340 + side * (104 + 256 * t) + random.Around(0, 8);
            CloudTree(scene.Turned(0.4f - 0.35f * t).At(x, y), size * random.Between(0.9f, 1.1f),
                      region.blossom);
        }
    }
    for (float x : {98.f, 546.f})
        StoneLantern(scene.pen.Far(0.05f).At(x, 1060, 1.2f));
}

// A red bridge from bank to bank.
void Bridge(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge shore = scene.Hills(600, 620, 596, 7);
    scene.BothSides(shore, 0.6f, 6, 6,
                    [&](Pen at, int) { CloudTree(at, random.Between(56, 90), region.blossom); });
    scene.Sheet(shore, region.ground, 0.6f, 70);
    scene.Water(632, region.shallow, region.deep);
    Mirror(scene, shore, 632, scene.mood.light.On(region.deep, 0.2f), 0.35f);
    Pen far = scene.Turned(0.25f);
    // The reflection sits 44 below the bridge and is painted before the banks, so that they can
    // cover it. The bridge itself comes after them.
    ArchedBridge(far.At(320, 726).Reflected(0.2f), 400, 0xD9604E);
    // Tree and land are both placed from tip, so they move as one; the tree goes first and the
    // headland over it.
    auto bank = [&](Pen side, float tip) {
        CloudTree(side.At(tip + 128, 690), random.Between(150, 180), region.blossom);
        Headland(scene, side, {{tip, 712}, 44, 60}, region.ground, 0.25f);
    };
    // Turned and Opposite supply the pens for the two sides, and the slightly different tips keep
    // the banks from matching exactly.
    bank(scene.Turned(0), 462), bank(scene.Opposite(0), 468);
    ArchedBridge(far.At(320, 682), 400, 0xD9604E);
    StoneLantern(far.At(548, 720, 0.7f));
    Guest(scene, scene.AtEdge(0.1f, 566, 850));
    // The colour is passed by address, so it needs a variable of its own. The second lily goes
    // without one and takes the default.
    const Colour lily = region.blossom.light;
    WaterLily(scene.Turned(0).Own(0.4f).At(84, 900), 80, &lily);
    WaterLily(scene.Turned(0).Own(0.4f).At(30, 940), 96);
    WaterLily(scene.Turned(0).Own(0.4f).At(120, 1040), 100, &lily);
}

}   // namespace

// Gardens in bloom.
void Blossom(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(580, random.Between(130, 190), 2), region.ground, 1, 170);
    scene.Sheet(scene.Hills(560, 600, 556, 10), region.ground, 0.8f, 120);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Pond, Temple, Bridge};
    scene.Composition(kCompositions)(scene, region);

    scene.Sheet(scene.Hills(1060, 1126, 1060, 5), region.ground, 0, 120);
    scene.Grass(110, 90, kDarkGreen);
    for (int side : {-1, 1}) {
        // Subtracting side * in measures inwards from either edge: 20 gives x 20 on the left and
        // 620 on the right, while -70 lands outside at -70 and 710.
        float edge = side < 0 ? 0 : 640;
        for (float in : {-70.f, 20.f, 74.f}) {
            Sprig(scene.pen.At(edge - side * in, 1168), random.Between(120, 190),
                  side * random.Between(-12, 10), in > 50 ? kDeepGreen : kDarkGreen, 5);
        }
    }
    Pen corner = scene.pen.Own(0.3f);
    // The twigs follow the whole scene so that they hang in front of it, and the falling petals
    // come after them.
    Branch(corner.At(kLeft - 40, 120, 1.2f), region.blossom, random);
    Branch(corner.At(kRight + 52, 60, 1.3f).Mirrored(), region.blossom, random);
    scene.Falling(46, region.blossom.light, 1.4f);
    if (scene.mood.dark) scene.Fireflies(10, 800);
}

}   // namespace Painting
