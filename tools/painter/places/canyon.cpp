#include <cmath>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

struct Region {
    Ground rock;
    Tones trees;
    Colour shallow, deep;
    Flower flowers[2];
};

constexpr Region kRegions[] = {
    {.rock = {0x5A6A78, 0x8294A0, 0xAEBCC2, 0xA9BCCB, 0xE9EEE4},
     .trees = kDeepGreen,
     .shallow = 0xC8ECEA,
     .deep = 0x4FA0B4,
     .flowers = {{Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}, {Flower::Daisies, {0xFFFFFF}}}},
    {.rock = {0x8A4E44, 0xC27A5E, 0xE2AC86, 0xCBB0AC, 0xFAE0BE},
     .trees = {0x7FA06A, 0x53785A, 0xB0C88C},
     .shallow = 0xBFE6DC,
     .deep = 0x4F9AA4,
     .flowers = {{Flower::Poppies, {0xF0805E}}, {Flower::Lavenders, {0xB08ADA}}}},
};

// A wall of rock from one edge inwards, in steps, with layers.
void Wall(Scene& scene, const Region& region, bool right, float top, float reach, float distance) {
    Random& random = scene.random;
    auto at = [&](float in, float y) { return Point{right ? 640 - in : in, y}; };
    float y = top, in = reach * 0.45f;
    Path wall;
    wall.Move(at(-140, top - 26)).Line(at(in - 26, top - 10));
    wall.Quad(at(in, top - 6), at(in + 4, top + 16));
    std::vector<Point> ledges;
    while (y < 1000) {
        float fall = random.Between(60, 120), step = random.Between(8, 26);
        wall.Line(at(in + 8, y + fall - 12))
            .Quad(at(in + 9, y + fall), at(in + 9 + step, y + fall + 2));
        ledges.push_back({in + 9 + step, y + fall + 2});
        in = std::min(in + 9 + step, reach), y += fall;
        if (in >= reach) in = reach - 20;
    }
    wall.Line(at(in, 1150)).Line(at(-140, 1150)).Close();
    Pen pen = scene.pen.Far(distance);
    scene.pen.SoftLine(wall, 14, 9, 0x14304A, 0.12f);
    Colour body = region.rock.At(distance);
    pen.Lit(wall, {body, Mix(body, region.rock.close, 0.55f), Mix(body, region.rock.fade, 0.5f)},
            right ? 4 : -5, 5);
    for (float line = top + 40; line < 1000; line += random.Between(26, 58)) {
        float end = -20;
        for (Point ledge : ledges) {
            if (ledge.y < line) end = ledge.x;
        }
        Path layer;
        layer.Move(at(-130, line))
            .Curve(at(-60, line - 8), at(end * 0.4f, line + 10),
                   at(end - random.Between(10, 50), line + 2));
        pen.Line(layer, Mix(body, region.rock.close, 0.4f), random.Between(2, 4), 0.35f);
    }
    for (Point ledge : ledges) {
        if (random.Chance(0.55f))
            Bush(pen.At(at(ledge.x - 16, 0).x, ledge.y + 2), random.Between(26, 44), region.trees);
    }
}

}   // namespace

// Rock walls on both sides, a waterfall at the far end.
void Canyon(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(590, random.Between(120, 170), 3), region.rock, 1, 170);
    Ridge plateau = scene.Hills(540, 590, 560, 6);
    scene.BothSides(plateau, 0.7f, 4, 4,
                    [&](Pen at, int) { Pine(at, random.Between(34, 54), kPaleGreen); });
    scene.Sheet(plateau, region.rock, 0.72f, 210);

    // The fall, with spray at its foot.
    float x = random.Between(488, 506);
    Pen own = scene.pen.Own();
    Colour water = Mix(scene.mood.light.On(0xEAF8F8, 0.3f), scene.mood.mist, 0.25f);
    float lip = plateau(x) + 2;
    Path fall;
    fall.Move({x - 20, lip})
        .Line({x + 20, lip})
        .Curve({x + 25, 680}, {x + 24, 740}, {x + 30, 800})
        .Line({x - 30, 800});
    own.Fill(fall.Curve({x - 24, 740}, {x - 25, 680}, {x - 20, lip}), water, 0.92f);
    for (int i = 0; i < 9; ++i) {
        float at = x - 20 + i * 5, y = random.Between(lip, 700);
        own.Line(Path().Move({at, y}).Line({x + (at - x) * 1.2f, y + random.Between(40, 90)}),
                 scene.mood.light.On(region.deep, 0.2f), 1.8f, 0.35f);
    }
    scene.Sheet(scene.Hills(770, 800, 770, 4),
                Mix(scene.mood.light.On(region.shallow, 0.2f), scene.mood.mist, 0.4f),
                scene.mood.light.On(region.deep, 0),
                Mix(scene.mood.mist, 0xFFFFFF, scene.mood.dark ? 0.1f : 0.6f), 0.4f, 330);
    own.Soft(Path::Ellipse({x, 800}, 62, 18), 12, Mix(water, 0xFFFFFF, 0.4f), 0.8f);
    for (int i = 0; i < 18; ++i) {
        float width = random.Between(20, 90);
        own.Fill(Path::Box(random.Between(100, 560) - width / 2, random.Between(830, 1060), width,
                           3.2f, 1.6f),
                 water, 0.35f);
    }

    Wall(scene, region, false, random.Between(500, 540), 80, 0.5f);
    Wall(scene, region, true, random.Between(470, 510), 78, 0.5f);
    float left = random.Between(690, 720), right = random.Between(760, 800);
    Wall(scene, region, false, left, 104, 0.3f);
    Wall(scene, region, true, right, 96, 0.3f);
    Pen edge = scene.pen.Far(0.25f);
    for (float x : {-60.f, 4.f})
        Pine(edge.At(x, left - 12), random.Between(110, 160), region.trees);
    for (float x : {692.f, 640.f})
        Pine(edge.At(x, right - 12), random.Between(110, 160), region.trees);
    if (scene.chapter % 3 == 1) Deer(edge.At(46, left - 8, 0.8f));
    if (scene.chapter % 3 == 2) Tent(edge.At(596, right - 8, 0.8f));
    scene.Sheet(scene.Hills(1020, 1120, 1030, 7), region.rock, 0, 120);
    Border(scene, region.flowers);
    if (scene.mood.dark) scene.Fireflies(12);
}

}   // namespace Painting
