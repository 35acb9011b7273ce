#include <cmath>
#include <tuple>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

struct Region {
    Colour high, low;   // Light between the trees.
    Ground ground;
    Tones leaves[3];
    Flower flowers[2];
};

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

void WhiteTrunk(Pen pen, float width, float lean, Random& random) {
    constexpr Tones kBark{0xF4EFE4, 0xBDB4C0, 0xFFFFFF};
    Path trunk;
    trunk.Move({-width * 0.7f, 0})
        .Curve({-width * 0.5f, -300}, {lean - width * 0.4f, -900}, {lean - width * 0.4f, -1400});
    trunk.Line({lean + width * 0.4f, -1400})
        .Curve({lean + width * 0.4f, -900}, {width * 0.5f, -300}, {width * 0.7f, 0});
    pen.Lit(trunk.Close(), kBark, -width * 0.2f, 0);
    for (float y = 30; y < 1380; y += random.Between(26, 90)) {
        float middle = lean * (y / 1400) * (y / 1400) * (3 - 2 * y / 1400), half = width * 0.5f;
        bool right = random.Chance(0.5f);
        float length = width * random.Between(0.25f, 0.6f);
        Path mark;
        float edge = middle + (right ? half : -half) * 0.92f;
        mark.Move({edge, -y - 3}).Quad({edge + (right ? -length : length), -y}, {edge, -y + 3});
        pen.Fill(mark.Close(), 0x57505E, 0.85f);
    }
}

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

// Among white trunks, under falling leaves.
void Grove(Scene& scene, const Region& region) {
    Random& random = scene.random;
    const Mood& mood = scene.mood;
    Pen pen = scene.pen, own = pen.Own();
    Colour high = Mix(mood.light.On(region.high, 0), mood.sky[2], 0.35f),
           low = Mix(mood.light.On(region.low, 0), mood.mist, 0.35f);
    if (mood.dark) high = Mix(high, mood.sky[1], 0.65f), low = Mix(low, mood.sky[3], 0.6f);
    own.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop),
             {{kTop, high}, {0, high}, {600, low}});
    own.Glow({110, 200}, 620, mood.glow, mood.dark ? 0.25f : 0.7f, Blend::Screen);

    // Far trunks are pale enough to read letters on.
    for (int i = 0; i < 16; ++i) {
        float x = kLeft + 860 * (i + random.Unit()) / 16;
        own.Fill(Path::Box(x, kTop, random.Between(8, 18), 1080),
                 Mix(low, mood.dark ? high : Colour(0xFFFFFF), 0.5f), 0.45f);
    }
    scene.Sheet(scene.Hills(660, 690, 656, 9), region.ground, 0.7f, 190);
    for (float x : {-36.f, 676.f})
        WhiteTrunk(pen.Far(0.55f).At(x + random.Around(0, 12), 780), random.Between(15, 20),
                   random.Around(0, 24), random);
    scene.Sheet(scene.Hills(770, 810, 764, 9), region.ground, 0.5f, 220);
    // They stand beside the wheel and lean out: upright ones would frame the board.
    for (float x : {-74.f, 14.f, 626.f, 720.f})
        WhiteTrunk(pen.Far(0.2f).At(x + random.Around(0, 5), 960), random.Between(32, 42),
                   (x < 320 ? -1 : 1) * random.Between(90, 116), random);
    Neighbour(scene, scene.AtEdge(0.15f, random.Between(560, 578), 898));
    scene.Sheet(scene.Hills(936, 964, 928, 9), region.ground, 0.29f, 210);

    // Leaves hang in from above, thick at the corners.
    for (int i = 0; i < 210; ++i) {
        float in = random.Unit() * random.Unit() * 134 - 120, x = i % 2 ? in : 640 - in;
        float depth = std::max(0.0f, 1 - (in + 120) / 134);
        float y = kTop + random.Unit() * (300 + 300 * depth);
        pen.Far(0.15f * random.Unit())
            .At(x, y, random.Between(0.8f, 1.7f), random.Between(-70, 70))
            .Lit("M0 -16C10 -10 11 4 0 14C-11 4 -10 -10 0 -16Z", region.leaves[i % 3], -1.4f,
                 -1.6f);
    }
}

// A brook comes down between young trees.
void Brook(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(566, random.Between(90, 130), 3), region.ground, 1, 130);
    auto trees = [&](const Ridge& ridge, float distance, int left, int right, float height) {
        scene.BothSides(ridge, distance, left, right, [&](Pen at, int i) {
            Birch(at, height * random.Between(0.8f, 1.15f), region.leaves[(i + left) % 3]);
        });
    };
    Ridge ridge = scene.Hills(580, 606, 570, 8);
    trees(ridge, 0.65f, 9, 10, 76);
    scene.Sheet(ridge, region.ground, 0.62f, 130);
    ridge = scene.Hills(650, 668, 640, 7);
    trees(ridge, 0.45f, 5, 5, 130);
    scene.Sheet(ridge, region.ground, 0.45f, 300);
    Pen far = scene.Turned(0.25f);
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
        float t = i / 6.0f, size = 60 + 400 * t * t, y = 626 + 350 * t * t;
        for (int side : {-1, 1}) {
            float x = 350 - 22 * t + side * (22 + 340 * std::pow(t, 1.25f));
            Birch(scene.Turned(0.5f - 0.45f * t).At(x, y), size * random.Between(0.92f, 1.08f),
                  region.leaves[(i + (side > 0)) % 3]);
        }
    }
    Neighbour(scene, scene.AtEdge(0.1f, 566, 900));
}

}   // namespace

void Birches(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Grove, Brook, Avenue};
    scene.Composition(kCompositions)(scene, region);
    scene.Falling(30, region.leaves[0].base, 1.7f);
    scene.Sheet(scene.Hills(1046, 1120, 1046, 7), region.ground, 0, 130);
    Border(scene, region.flowers,
           {Mix(region.ground.close, 0x2F6B55, 0.55f), Mix(region.ground.close, 0x1E4E43, 0.6f),
            Mix(region.ground.near, 0x4F9470, 0.5f)});
    if (scene.mood.dark) scene.Fireflies(18);
}

}   // namespace Painting
