#include "tools/painter/animals.h"
#include "tools/painter/border.h"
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
    {.high = 0xF2D59A,
     .low = 0xFBEFCB,
     .ground = {0x8A5A36, 0xC98C48, 0xE8BE74, 0xF0D8A4, 0xFFF2C4},
     .leaves = {{0xF0A83E, 0xC2743A, 0xFBCF7C},
                {0xE8843E, 0xB55636, 0xF8B274},
                {0xF6C652, 0xCB9440, 0xFCE08E}},
     .flowers = {{Flower::Daisies, {0xC9A2E0}}, {Flower::Daisies, {0xFFFFFF}}}},
    {.high = 0xBFE2C4,
     .low = 0xF0F6D4,
     .ground = {0x3F7A54, 0x74B277, 0xAFD696, 0xCBE4BC, 0xFAF8CE},
     .leaves = {{0x8CC97E, 0x5A9C6A, 0xBDE3A0},
                {0xA9D67C, 0x74A862, 0xD4EEA6},
                {0x6FB77C, 0x458A66, 0xA2D89C}},
     .flowers = {{Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}, {Flower::Tulips, {0xF9CF6A}}}},
    // Winter.
    {.high = 0xB2C9E6,
     .low = 0xDCE6F1,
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

}   // namespace

// White trunks, falling leaves.
void Birches(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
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
    for (float x : {96.f, 548.f, 10.f, 628.f})
        WhiteTrunk(pen.Far(0.55f).At(x + random.Around(0, 12), 780), random.Between(15, 20),
                   random.Around(0, 24), random);
    scene.Sheet(scene.Hills(770, 810, 764, 9), region.ground, 0.5f, 220);
    Pen story = scene.AtEdge(0.15f, random.Between(560, 578), 930);
    switch (scene.chapter % 4) {
        case 0:
            Deer(story);
            break;
        case 1:
            Fox(story);
            break;
        case 2:
            Rabbit(story), Rabbit(story.At(40, 6, 0.8f));
            break;
        default:
            Mushroom(story.At(0, 0, 0.9f)), Mushroom(story.At(34, 4, 0.6f));
            break;
    }
    for (float x : {-66.f, 46.f, 604.f, 712.f})
        WhiteTrunk(pen.Far(0.2f).At(x + random.Around(0, 10), 960), random.Between(32, 42),
                   random.Around(0, 30), random);
    scene.Sheet(scene.Hills(936, 964, 928, 9), region.ground, 0.29f, 210);

    // Leaves hang in from above, thick at the corners.
    for (int i = 0; i < 210; ++i) {
        float in = random.Unit() * random.Unit() * 420 - 120, x = i % 2 ? in : 640 - in;
        float depth = std::max(0.0f, 1 - (in + 120) / 420);
        float y = kTop + random.Unit() * (300 + 300 * depth);
        pen.Far(0.15f * random.Unit())
            .At(x, y, random.Between(0.8f, 1.7f), random.Between(-70, 70))
            .Lit("M0 -16C10 -10 11 4 0 14C-11 4 -10 -10 0 -16Z", region.leaves[i % 3], -1.4f,
                 -1.6f);
    }
    scene.Falling(30, region.leaves[0].base, 1.7f);
    scene.Sheet(scene.Hills(1046, 1120, 1046, 7), region.ground, 0, 130);
    Border(scene, region.flowers,
           {Mix(region.ground.close, 0x2F6B55, 0.55f), Mix(region.ground.close, 0x1E4E43, 0.6f),
            Mix(region.ground.near, 0x4F9470, 0.5f)});
    if (mood.dark) scene.Fireflies(18);
}

}   // namespace Painting
