/*
 * Paints hill country: Terraces lays down sky, clouds and a far range, hands the scene to one of
 * three compositions, then adds fireflies if the mood is dark. Work goes from back to front, since
 * later paint covers earlier; distance falls from 1 at the far range to 0 at the viewer's feet.
 * Trees and houses on a hill are therefore planted before the land under them is drawn, which
 * hides their feet. The compositions share scene.random, so one draw more or fewer alters what
 * comes after it.
 */
#include <cmath>

#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Colour water;
    Colour roof;
};

constexpr Region kRegions[] = {
    {.ground = {0x2E6A4E, 0x5FA866, 0xA3CF86, 0x97BDB4, 0xF4F2A8},
     .water = 0xD6EEE8,
     .roof = 0x4E7C86},
    {.ground = {0x6A6A36, 0xB2A24C, 0xE4CC74, 0xC0BFA6, 0xFFF0B4},
     .water = 0xF3EBD6,
     .roof = 0xB5604E},
};

void House(Scene& scene, const Region& region, Pen at) {
    switch (scene.Story(3)) {
        case 0:
            return TeaHouse(at.At(0, 0, 0.85f), 2, region.roof);
        case 1:
            return StiltHut(at.At(0, -12, 0.9f));
        default:
            return TeaHouse(at.At(0, 0, 0.8f), 3, region.roof);
    }
}

// Bamboo on both sides, over the grass at the viewer's feet.
void Frame(Scene& scene, const Region& region, bool bothSides = true) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(1040, 1118, 1040, 7), region.ground, 0, 120);
    scene.Grass(130, 110, kDarkGreen);
    for (const Pen& pen : {scene.Turned(0), scene.Opposite(0)}) {
        // Heights fall towards the middle and leave the view open: at -96 the draw of 230 to 470
        // gains 240, at 36 it loses 90.
        for (float in : {-96.f, -62.f, -24.f, 8.f, 36.f}) {
            Bamboo(pen.At(in, 1160), random.Between(230, 470) - in * 2.5f, -random.Between(4, 30),
                   random);
        }
        // The Turned side is first in the list, so leaving here drops just the Opposite stand.
        if (!bothSides) return;
    }
}

// Wet fields round a valley, each a mirror for the sky.
void Valley(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(600, random.Between(90, 130), 4), region.ground, 0.8f, 140);
    Colour mirror = Mix(scene.mood.light.On(region.water, 0.2f), scene.mood.mist, 0.6f);
    constexpr int kSteps = 9;
    // The square of part widens the gaps: y runs from 612 to 1012, with about 30 between the first
    // two steps and 70 between the last two.
    for (int i = 0; i < kSteps; ++i) {
        // Steps spread towards the viewer and bend round the valley, each a little otherwise.
        float part = i / float(kSteps - 1), y = 612 + 400 * part * (0.55f + 0.45f * part);
        // Neighbouring banks tilt opposite ways. The tilt grows with part: none for the farthest
        // bank, the full -14 for the nearest, which is an even one.
        float slope = i % 2 ? 26 : -14;
        Ridge edge = scene.Hills(y - 30 + slope * part, y + 24 + 30 * part, y - 34 - slope * part,
                                 5 + 7 * part);
        float distance = 0.6f - 0.45f * part;
        // These have to come before this step's own Sheet, or their feet would stand in front of
        // the grass.
        if (i == 1) {
            scene.BothSides(edge, 0.5f, 3, 2, [&](Pen at, int) {
                RoundTree(at, random.Between(36, 56), kPaleGreen);
            });
            House(scene, region, scene.AtEdge(0.4f, 586, edge));
        }
        if (i == 5) {
            scene.BothSides(edge, 0.25f, 2, 2,
                            [&](Pen at, int) { RoundTree(at, random.Between(56, 90), kGreen); });
        }
        scene.Sheet(edge, region.ground, distance, 90 + 60 * part);
        // The field itself lies behind the bank's grassy edge.
        std::vector<Point> near = edge.Points(), far = near;
        for (Point& point : far)
            point.y += 6 + 4 * part;
        for (Point& point : near)
            point.y += 9 + 22 * part;
        scene.pen.Own().Fill(Path::Between(far, near), mirror, 0.62f);
    }
    StoneLantern(scene.AtEdge(0.05f, random.Between(556, 570), 1066).At(0, 0, 1.1f));
    Frame(scene, region);
}

// Rocks like towers stand along a calm river.
void Towers(Scene& scene, const Region& region) {
    Random& random = scene.random;
    const Ground& ground = region.ground;
    // Draws one rock upwards from its foot, so heights are negative. Width follows height: 240
    // gives a w between 48 and 62, and a foot 3.1 times as wide.
    auto tower = [&](float distance, float x, float foot, float height) {
        Pen pen = scene.AtEdge(distance, x, foot);
        const float w = height * random.Between(0.2f, 0.26f);
        Path rock;
        rock.Move({-w * 1.5f, 6})
            .Curve({-w * 1.1f, -height * 0.3f}, {-w * 1.2f, -height * 0.9f}, {-w * 0.2f, -height});
        rock.Curve({w * 0.9f, -height * 1.04f}, {w * 0.9f, -height * 0.4f}, {w * 1.6f, 6});
        const Colour body = scene.Earth(ground.At(distance));
        pen.At(0, 6).Reflected(0.28f).Fill(rock, ground.near);
        pen.SoftLine(rock, 10, 7, 0x14304A, 0.07f);
        pen.Lit(rock, {body, Mix(body, ground.close, 0.3f), Mix(body, ground.fade, 0.45f)},
                -w * 0.14f, -3);
        for (float t : {0.98f, 0.5f}) {   // What clings to its ledges.
            const float size =
                w * (t > 0.9f ? random.Between(1, 1.3f) : random.Between(0.5f, 0.8f));
            // Bushes may stray further sideways halfway up (factor 0.8) than at the top (0.32), as
            // the rock is wider there.
            Bush(pen.At(w * random.Around(-0.1f, 0.5f) * (1.3f - t), -height * t + 5), size,
                 {Mix(kPaleGreen.base, body, 0.35f + distance * 0.4f),
                  Mix(kPaleGreen.shade, body, 0.35f + distance * 0.4f)});
        }
    };
    for (float x = -90; x < 760; x += random.Between(60, 100))
        tower(0.9f, x, 596, random.Between(26, 54));
    // Begins just above the feet of the far row at 596, so it must follow that row and come before
    // the nearer rocks, which stand in the water.
    scene.Water(594, region.water, Mix(region.water, 0x4F9AA4, 0.75f));
    tower(0.65f, 176, 616, 72), tower(0.65f, 90, 620, 66);
    tower(0.5f, 500, 640, 92), tower(0.45f, 600, 660, 112), tower(0.45f, 730, 668, 240);
    House(scene, region, scene.AtEdge(0.35f, 548, 672));
    Islet(scene.AtEdge(0.35f, 590, 676), 280, {ground.near, ground.close, ground.middle});
    tower(0.3f, -96, 740, 300), tower(0.3f, 20, 750, 190);
    Glints(scene, {320, 760}, 260, 16);
    Pen raft = scene.AtEdge(0.1f, random.Between(520, 560), 850);
    Rowboat(raft, 0x9A6A50);
    Lantern(raft.At(-26, -4, 0.42f));
    Frame(scene, region);
}

// Tea grows in rounded rows up the hill.
void Garden(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(610, random.Between(110, 150), 3), region.ground, 0.85f, 150);
    const Tones tea{Mix(region.ground.near, 0x5FA05A, 0.5f), region.ground.close,
                    Mix(region.ground.middle, 0xC4E08A, 0.4f)};
    Ridge hill = scene.Line({{kLeft - 20, 700},
                             {40, 690},
                             {180, 668},
                             {320, 640},
                             {440, 618},
                             {540, 602},
                             {640, 598},
                             {kRight + 30, 610}});
    House(scene, region, scene.AtEdge(0.45f, 574, hill).At(0, 0, 1.2f));
    for (float x : {496.f, 640.f, 690.f})
        RoundTree(scene.AtEdge(0.45f, x, hill), random.Between(56, 90), kPaleGreen);
    scene.Sheet(hill, region.ground, 0.5f, 500);
    const Colour field = Mix(region.ground.middle, region.ground.fade, 0.35f);
    // Each row is a chain of bushes along the slope.
    float down = 14;
    // The next row lies 0.92 of a size lower while a bush is 0.68 of it high, so a strip of hill
    // shows between rows. Size grows from about 22 in the first row towards 90 at the bottom.
    for (int row = 0; down < 520; ++row) {
        float t = down / 520, size = 20 + 70 * t;
        Pen near = scene.pen.Far(0.45f - 0.4f * t);
        // A step of 0.62 is less than a bush's width of 1.04, so neighbours overlap into a hedge.
        // Odd rows start 0.4 of a size further on, which keeps bushes from lining up in columns.
        for (float x = kLeft - size + (row % 2) * size * 0.4f; x < kRight + size;
             x += size * 0.62f) {
            // Calm behind the wheel.
            float calm = 0.6f * (1 - std::min(1.0f, std::abs(x - 320) / 300));
            // calm is 0.6 at x = 320, 0.3 at 170 and 470, and 0 from 300 units away, where min
            // stops it from turning negative. It draws the three tones towards one field colour
            // and so flattens them.
            near.Lit(Path::Ellipse({x, hill(x) + down + size * 0.2f}, size * 0.52f, size * 0.34f),
                     {Mix(tea.base, field, calm), Mix(tea.shade, field, calm),
                      Mix(tea.light, field, calm)},
                     -1.5f, -size * 0.07f);
        }
        down += size * 0.92f;
    }
    StoneLantern(scene.AtEdge(0.1f, 80, 896).At(0, 0, 1.2f));
    Frame(scene, region, false);
}

}   // namespace

void Terraces(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(560, scene.random.Between(150, 190), 3), region.ground, 1, 170);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Valley, Towers, Garden};
    scene.Composition(kCompositions)(scene, region);
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
