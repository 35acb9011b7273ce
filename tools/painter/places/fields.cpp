#include <cmath>

#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Tones rows;   // Of bushes that run towards the horizon.
    Flower flowers[2];
};

constexpr Region kRegions[] = {
    // Lavender.
    {.ground = {0x5A5486, 0x8A80B4, 0xB4AED0, 0xA2AECF, 0xF4E6D8},
     .rows = {0xA892D6, 0x7C66B0, 0xCFBEEE},
     .flowers = {{Flower::Lavenders, {0xA586DE, 0x7458B0, 0xCDB6F4}},
                 {Flower::Lavenders, {0xC79AE2}}}},
    // Sunflowers.
    {.ground = {0x57742F, 0x93A848, 0xD6C868, 0xB9C49A, 0xFFF0B0},
     .rows = {0xF2C24A, 0xC08F38, 0xFBE08A},
     .flowers = {{Flower::Daisies, {0xFFC93E}}, {Flower::Daisies, {0xFFB52E}}}},
    // Vines.
    {.ground = {0x3F6A3E, 0x7FA05A, 0xB7C684, 0xA9BDB4, 0xF6EDB8},
     .rows = {0x7FAE62, 0x557F4C, 0xAFD087},
     .flowers = {{Flower::Poppies, {0xE8705E}}, {Flower::Daisies, {0xFFFFFF}}}},
};

}   // namespace

// Rows of bushes that run together at the horizon.
void Fields(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(572, random.Between(70, 110), 3), region.ground, 1, 120);
    scene.Sheet(scene.Hills(566, 596, 574, 8), region.ground, 0.8f, 100);

    Ridge ridge = scene.Hills(614, 622, 612, 4);
    scene.BothSides(ridge, 0.5f, 3, 4,
                    [&](Pen at, int) { TallTree(at, random.Between(60, 96), kPaleGreen); });
    Pen story = scene.AtEdge(0.45f, random.Between(566, 580), 622);
    switch (scene.chapter % 4) {
        case 0:
            Cottage(story.At(0, 0, 1.2f), 0xFFE9CC, 0xD9825B);
            break;
        case 1:
            Castle(story.At(16, 0, 0.62f));
            break;
        case 2:
            Chapel(story.At(0, 0, 0.95f), 0xC97B5B);
            break;
        default:
            Windmill(story, 0xC97B5B, random.Between(0, 90));
            break;
    }
    scene.Sheet(ridge, region.ground, 0.5f, 260);

    // All rows start from one point behind the horizon; each is a chain of bushes.
    Point vanish{random.Between(300, 340), 590};
    for (int row = -9; row <= 9; ++row) {
        if (row == 0) continue;
        float foot = vanish.x + row * 118 - (row > 0 ? 59 : -59);
        constexpr int kSteps = 22;
        std::vector<Point> left, crest, crestEnd, right;
        for (int i = 0; i <= kSteps; ++i) {
            float part = 0.06f + 0.94f * std::pow(i / float(kSteps), 1.7f);
            Point middle{vanish.x + (foot - vanish.x) * part, vanish.y + (1150 - vanish.y) * part};
            Point half = Point{34, 9} * (part * (i % 2 ? 1.12f : 0.9f));
            left.push_back(middle - half), right.push_back(middle + half);
            crest.push_back(middle - half * 0.45f), crestEnd.push_back(middle + half * 0.1f);
        }
        Path bushes = Path::Between(left, right);
        Pen near = scene.pen.Far(0.2f);
        near.At(8, 7).Fill(bushes, region.ground.close, 0.35f);
        near.Fade(bushes, {{630, Mix(region.rows.base, region.ground.middle, 0.6f)},
                           {860, region.rows.base},
                           {1150, region.rows.shade}});
        near.Fill(Path::Between(crest, crestEnd), region.rows.light, 0.4f);
    }
    scene.Sheet(scene.Hills(1046, 1122, 1046, 6), region.ground, 0, 120);
    Border(scene, region.flowers, {0x4C7A5C, 0x30564C, 0x7DAA74});
    if (scene.mood.dark) scene.Fireflies(12, 800);
}

}   // namespace Painting
