/*
 * Paints farmland: Fields lays down sky, clouds and mountains, lets the scene choose Rows,
 * Patchwork or Canal for the middle, and closes with a front sheet and a flower border common to
 * all three. One Region colours the whole picture, so its row colours serve as bushes, furrows or
 * flower beds depending on the composition. Within each composition paint goes from far to near,
 * and Farm supplies the building for Rows and Patchwork.
 */
#include <cmath>

#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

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

// The caller passes a pen already placed on the ground. The scales here multiply the caller's own
// and even out the sizes of the buildings.
void Farm(Scene& scene, Pen at) {
    switch (scene.Story(4)) {
        case 0:
            return Cottage(at.At(0, 0, 1.2f), 0xFFE9CC, 0xD9825B);
        case 1:
            return Castle(at.At(16, 0, 0.62f));
        case 2:
            return Chapel(at.At(0, 0, 0.95f), 0xC97B5B);
        default:
            return Barn(at);
    }
}

// Rows of bushes that run together at the horizon.
void Rows(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(566, 596, 574, 8), region.ground, 0.8f, 100);
    Ridge ridge = scene.Hills(614, 622, 612, 4);
    scene.BothSides(ridge, 0.5f, 3, 4,
                    [&](Pen at, int) { TallTree(at, random.Between(60, 96), kPaleGreen); });
    Farm(scene, scene.AtEdge(0.45f, random.Between(480, 510), 622).At(0, 0, 1.2f));
    scene.Sheet(ridge, region.ground, 0.5f, 260);

    // All rows start from one point behind the horizon; each is a chain of bushes.
    Point vanish{random.Between(300, 340), 590};
    for (int row = -9; row <= 9; ++row) {
        if (row == 0) continue;
        // Shifting by half a spacing closes the gap left by the skipped row 0: rows 1 and 2 end 59
        // and 177 to the right of the vanishing point and row -1 ends 59 to the left, so
        // neighbours are 118 apart throughout.
        float foot = vanish.x + row * 118 - (row > 0 ? 59 : -59);
        constexpr int kSteps = 22;
        std::vector<Point> left, crest, crestEnd, right;
        for (int i = 0; i <= kSteps; ++i) {
            // The power crowds the steps near the horizon and spreads them towards the viewer.
            // Step 0 gives 0.06, so y starts at 623.6 rather than in the vanishing point; step 11
            // gives about 0.35 and y 785, and step 22 gives 1 and y 1150. The float cast prevents
            // integer division.
            float part = 0.06f + 0.94f * std::pow(i / float(kSteps), 1.7f);
            Point middle{vanish.x + (foot - vanish.x) * part, vanish.y + (1150 - vanish.y) * part};
            // Width grows with part, and the alternating factors 1.12 and 0.9 make the edges swell
            // and narrow, which turns a plain strip into a chain of bushes.
            Point half = Point{34, 9} * (part * (i % 2 ? 1.12f : 0.9f));
            left.push_back(middle - half), right.push_back(middle + half);
            crest.push_back(middle - half * 0.45f), crestEnd.push_back(middle + half * 0.1f);
        }
        Path bushes = Path::Between(left, right);
        Pen near = scene.pen.Far(0.2f);
        near.At(8, 7).Fill(bushes, region.ground.close, 0.35f);
        // The pen has not been moved, so the stops are heights in the picture and all rows change
        // colour at the same distance.
        near.Fade(bushes, {{630, Mix(region.rows.base, region.ground.middle, 0.6f)},
                           {860, region.rows.base},
                           {1150, region.rows.shade}});
        near.Fill(Path::Between(crest, crestEnd), region.rows.light, 0.4f);
    }
}

// Furrows that follow a slope, each a little farther from its edge.
void Furrows(Scene& scene, const Ridge& ridge, const Region& region, float distance, float step,
             int count) {
    Pen pen = scene.pen.Far(distance);
    Colour soil = scene.Earth(region.rows.base), shade = scene.Earth(region.rows.shade);
    // Distances from the edge widen by 13 percent each time. A step of 9 puts the first three
    // furrows 5.4, 14.4 and 24.57 below the ridge; down has to grow before step does.
    float down = step * 0.6f;
    for (int i = 0; i < count; ++i) {
        // Fresh points are taken in each round because down already holds the full distance from
        // the edge.
        std::vector<Point> points = ridge.Points();
        for (Point& point : points)
            point.y += down;
        Path row = Path::Smooth(points);
        float strength = 1 - 0.6f * i / count;
        pen.At(0, step * 0.16f).Line(row, shade, step * 0.4f, 0.35f * strength);
        pen.Line(row, soil, step * 0.4f, 0.8f * strength);
        down += step, step *= 1.13f;
    }
}

// Hills in many colours, with an avenue up to the farm.
void Patchwork(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(548, 590, 528, 10), region.ground, 0.8f, 120);

    Ridge ridge = scene.Line({{kLeft - 20, 640},
                              {60, 632},
                              {200, 636},
                              {330, 616},
                              {450, 574},
                              {560, 550},
                              {660, 566},
                              {kRight + 30, 590}});
    Farm(scene, scene.AtEdge(0.5f, 560, ridge).At(0, 0, 1.15f));
    for (float x : {516.f, 498.f, 482.f, 612.f, 640.f})
        TallTree(scene.AtEdge(0.5f, x, ridge), random.Between(50, 80), kPaleGreen);
    scene.Sheet(ridge, region.ground, 0.52f, 200);
    // Furrows have to follow their own sheet. The ninth lies about 120 below the edge, so the
    // lower ones run on under the next hill, whose sheet covers them.
    Furrows(scene, ridge, region, 0.5f, 9, 9);

    ridge = scene.Line({{kLeft - 20, 660},
                        {20, 664},
                        {140, 690},
                        {280, 740},
                        {420, 770},
                        {560, 776},
                        {kRight + 30, 752}});
    scene.BothSides(ridge, 0.4f, 3, 2,
                    [&](Pen at, int) { RoundTree(at, random.Between(60, 84), kPaleGreen); });
    scene.Sheet(ridge, region.ground, 0.38f, 260);

    ridge = scene.Line({{kLeft - 20, 900},
                        {60, 890},
                        {180, 876},
                        {320, 850},
                        {460, 810},
                        {580, 790},
                        {kRight + 30, 800}});
    HayBale(scene.AtEdge(0.2f, 590, ridge).At(0, 0, 1.1f));
    HayBale(scene.AtEdge(0.2f, 646, ridge).At(0, 0, 0.9f));
    scene.Sheet(ridge, region.ground, 0.27f, 260);
    Furrows(scene, ridge, region, 0.2f, 24, 7);
    for (Point tree : {Point{-84, 190}, {-18, 150}, {46, 110}})
        RoundTree(scene.AtEdge(0.1f, tree.x, 1070), tree.y, kDeepGreen);
}

// Mills along a canal, between beds of flowers.
void Canal(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(594, 602, 596, 4);
    scene.BothSides(ridge, 0.75f, 8, 8,
                    [&](Pen at, int) { RoundTree(at, random.Between(26, 44), kPaleGreen); });
    constexpr Colour kRoofs[] = {0xC97B5B, 0x5E86A8, 0x7A8A5A};
    Windmill(scene.AtEdge(0.65f, 392, ridge).At(0, 0, 0.55f), kRoofs[0], random.Between(0, 90));
    scene.Sheet(ridge, region.ground, 0.6f, 120);

    // Beds lie across; the nearer, the broader.
    Pen far = scene.Turned(0.3f);
    float y = 626;
    for (int i = 0; y < 1100; ++i) {
        // Breadth depends on y, and y in turn advances by 1.28 breadths, which leaves a gap of
        // 0.28 between beds. The first bed at 626 is 11.64 broad and the second starts near 640.9.
        // Breadth stays positive, so the loop ends.
        float broad = 8 + (y - 600) * 0.14f;
        // Every third bed shows a border flower, and the two flowers take turns: bed 0 uses the
        // first, bed 3 the second, bed 6 the first again.
        const Tones& bed = i % 3 ? region.rows : region.flowers[i / 3 % 2].petals;
        Path band = Path::Box(kLeft - 10, y, kRight - kLeft + 20, broad, broad * 0.2f);
        float strength = 0.35f + 0.35f * (y - 600) / 500;
        far.At(0, broad * 0.14f).Fill(band, scene.Earth(region.ground.close), 0.3f * strength);
        far.Fill(band, scene.Earth(bed.base), strength);
        far.Fill(Path::Box(kLeft - 10, y, kRight - kLeft + 20, broad * 0.3f, 2), bed.light,
                 0.5f * strength);
        y += broad * 1.28f;
    }
    // The water comes after the beds because they run across the full width and would otherwise
    // cover it.
    Stream(scene, far,
           {{452, 604, 14},
            {446, 640, 28},
            {424, 700, 52},
            {392, 800, 96},
            {330, 940, 160},
            {250, 1150, 270}},
           0xC8E8EC, 0x5FA8C4, region.ground.close);
    Rowboat(far.At(290, 1078), 0xD9604E);
    Windmill(scene.AtEdge(0.5f, 232, 646).At(0, 0, 0.85f), kRoofs[1], random.Between(0, 90));
    // The 3 must match the number of roofs, as the story value is used directly as an index.
    Windmill(scene.AtEdge(0.25f, 566, 800).At(0, 0, 1.7f), kRoofs[scene.Story(3)],
             random.Between(0, 90));
    for (Point tree : {Point{-70, 110}, {10, 84}})
        Bush(scene.AtEdge(0.2f, tree.x, 850), tree.y);
}

}   // namespace

void Fields(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(572, scene.random.Between(70, 110), 3), region.ground, 1, 120);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Rows, Patchwork, Canal};
    scene.Composition(kCompositions)(scene, region);
    // The front sheet covers the lower end of rows, beds and trees and gives the border its
    // ground. Fireflies come last, so nothing is painted over them.
    scene.Sheet(scene.Hills(1046, 1122, 1046, 6), region.ground, 0, 120);
    Border(scene, region.flowers, {0x4C7A5C, 0x30564C, 0x7DAA74});
    if (scene.mood.dark) scene.Fireflies(12, 800);
}

}   // namespace Painting
