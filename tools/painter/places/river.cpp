#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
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

}   // namespace

// A river winds through a valley towards the viewer.
void River(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(574, random.Between(120, 170), 3), region.ground, 1, 150);
    scene.Sheet(scene.Hills(530, 596, 540, 9), region.ground, 0.75f, 130);

    Ridge ridge = scene.Hills(630, 628, 626, 4);
    scene.BothSides(ridge, 0.55f, 5, 4, [&](Pen at, int i) {
        i % 2 ? TallTree(at, random.Between(54, 84), kPaleGreen)
              : RoundTree(at, random.Between(46, 70), kPaleGreen);
    });
    scene.Sheet(ridge, region.ground, 0.5f, 320);

    // The bends widen on the way; the bank's dark edge lies above, the water below it.
    float a = random.Around(0, 16), b = random.Around(0, 16);
    Path river;
    river.Move({356, 629}).Curve({330 + a, 652}, {470 + a, 664}, {446, 700});
    river.Curve({410, 752}, {120 + b, 756}, {128 + b, 836})
        .Curve({136, 930}, {420, 940}, {300, 1160});
    river.Line({620, 1160}).Curve({650, 930}, {300 + b, 920}, {300 + b, 836});
    river.Curve({300, 790}, {556 + a, 770}, {540 + a, 698})
        .Curve({530, 660}, {384 + a, 652}, {386, 629})
        .Close();
    scene.pen.Far(0.3f).At(-2, -5).Fill(river, region.ground.close, 0.5f);
    scene.pen.Far(0.2f).Fade(
        river,
        {{630, Mix(region.shallow, 0xFFFFFF, 0.4f)}, {760, region.shallow}, {1140, region.deep}});
    Pen own = scene.pen.Own(0.6f);
    for (int i = 0; i < 26; ++i) {
        constexpr Point kMiddles[] = {{490, 700}, {330, 772}, {214, 836},
                                      {290, 910}, {430, 990}, {450, 1060}};
        Point middle = kMiddles[i % 6];
        float width = random.Between(14, 50) * (middle.y - 600) / 300;
        own.Fill(Path::Box(middle.x + random.Around(0, 40) - width / 2,
                           middle.y + random.Around(0, 20), width, 3, 1.5f),
                 0xFFFFFF, random.Between(0.15f, 0.4f));
    }

    Pen story = scene.pen.Far(0.3f);
    switch (scene.chapter % 4) {
        case 0:
            ArchedBridge(story.At(500, 704, 1.15f), 120, 0xE6D3BE);
            break;
        case 1:
            Cottage(story.At(600, 690, 1.25f), 0xFFF1DC, 0x7A8CB0);
            break;
        case 2:
            Deer(story.At(594, 716, 0.9f));
            break;
        default:
            Rowboat(story.At(486, 694, 0.7f)), Cottage(story.At(604, 690, 1.15f));
            break;
    }
    for (Point tree : {Point{-84, 160}, {-14, 120}, {40, 84}}) {
        RoundTree(scene.pen.Far(0.25f).At(tree.x, 800 + random.Around(0, 8)),
                  tree.y * random.Between(0.9f, 1.1f), region.trees);
    }
    for (Point tree : {Point{636, 170}, {712, 130}, {584, 84}}) {
        RoundTree(scene.pen.Far(0.1f).At(tree.x, 908 + random.Around(0, 8)),
                  tree.y * random.Between(0.9f, 1.1f), region.trees);
    }
    for (float x : {-60.f, 40.f, 690.f})
        Bush(scene.pen.At(x, 1070), random.Between(120, 170), kDeepGreen);
    Ridge bank({{kLeft - 20, 1020},
                {0, 1030},
                {100, 1064},
                {200, 1110},
                {330, 1136},
                {480, 1134},
                {580, 1100},
                {660, 1062},
                {kRight + 30, 1020}});
    scene.Sheet(bank, region.ground, 0, 120);
    Border(scene, region.flowers);
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
