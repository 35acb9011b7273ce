/*
 * Paints a river canyon as a gorge with a waterfall, a rope bridge over the depth, or a river loop
 * seen from above. Canyon sets sky and mountains, runs one composition, and ends with near ground,
 * a border and, in a dark mood, fireflies. The compositions start from Plateau; two of them build
 * their sides with Wall, calling it for far walls first and near ones later so that the near ones
 * overlap. Heights are often shared between calls, since trees, bridge and waterfall have to meet
 * the rock.
 */
#include <cmath>
#include <utility>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground rock;
    Tones trees;
    Colour shallow, deep;
    Flower flowers[2];
};

constexpr Region kRegions[] = {
    {.rock = {0x6E6268, 0xA09690, 0xCCBFB0, 0xB2BCC8, 0xF3ECDC},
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
    // Lets one outline serve both sides: in counts from the nearer edge, so 50 becomes x 50 on the
    // left and x 590 on the right. Negative values lie outside the picture.
    auto at = [&](float in, float y) { return Point{right ? 640 - in : in, y}; };
    float y = top, in = reach * 0.45f;
    Path wall;
    wall.Move(at(-140, top - 26)).Line(at(in - 26, top - 10));
    wall.Quad(at(in, top - 6), at(in + 4, top + 16));
    std::vector<Point> ledges;
    // A round drops by at least 60, so a top of 560 gives at most eight ledges. With a top of 1000
    // or more there are none, and the outline is still closed below.
    while (y < 1000) {
        float fall = random.Between(60, 120), step = random.Between(8, 26);
        wall.Line(at(in + 8, y + fall - 12))
            .Quad(at(in + 9, y + fall), at(in + 9 + step, y + fall + 2));
        // Ledges are kept as distance from the edge, not as x, and have to go through at() before
        // painting. They are stored from top to bottom, which the search further down relies on.
        ledges.push_back({in + 9 + step, y + fall + 2});
        in = std::min(in + 9 + step, reach), y += fall;
        // Stepping back by 20 keeps the wall jagged once it has reached its limit. With reach 80,
        // a step from 55 to 84 is cut to 80 and the next one starts from 60.
        if (in >= reach) in = reach - 20;
    }
    wall.Line(at(in, 1150)).Line(at(-140, 1150)).Close();
    Pen pen = scene.pen.Far(distance);
    // The shadow line goes down before the rock, which then covers the part that falls inside the
    // wall.
    scene.pen.SoftLine(wall, 14, 9, 0x14304A, 0.12f);
    Colour body = region.rock.At(distance);
    pen.Lit(wall, {body, Mix(body, region.rock.close, 0.55f), Mix(body, region.rock.fade, 0.5f)},
            right ? 4 : -5, 5);
    // Layers are spaced at random, so they don't line up with the ledges.
    for (float line = top + 40; line < 1000; line += random.Between(26, 58)) {
        float end = -20;
        // The last ledge above the line wins, which is the nearest one because of their order.
        // With none above, end stays -20 and the layer finishes outside the edge.
        for (Point ledge : ledges) {
            if (ledge.y < line) end = ledge.x;
        }
        Path layer;
        // The layer stops 10 to 50 short of the ledge, so it fades out before the rim of the rock.
        layer.Move(at(-130, line))
            .Curve(at(-60, line - 8), at(end * 0.4f, line + 10),
                   at(end - random.Between(10, 50), line + 2));
        pen.Line(layer, Mix(body, region.rock.close, 0.4f), random.Between(2, 4), 0.35f);
    }
    // About half of the ledges get a bush, set 16 back from the tip and 2 below it so that it
    // rests on the rock.
    for (Point ledge : ledges) {
        if (random.Chance(0.55f))
            Bush(pen.At(at(ledge.x - 16, 0).x, ledge.y + 2), random.Between(26, 44), region.trees);
    }
}

// Pines first, then the rock that covers their feet. The ridge is returned so that a caller can
// find the height of the edge at a given x.
Ridge Plateau(Scene& scene, const Region& region, float left, float middle, float right) {
    Ridge plateau = scene.Hills(left, middle, right, 6);
    scene.BothSides(plateau, 0.7f, 4, 4,
                    [&](Pen at, int) { Pine(at, scene.random.Between(34, 54), kPaleGreen); });
    scene.Sheet(plateau, region.rock, 0.72f, 210);
    return plateau;
}

void Guest(Scene& scene, Pen at) {
    switch (scene.Story(3)) {
        case 0:
            return Tent(at);
        case 1:
            return Deer(at);
        default:
            return Campfire(at);
    }
}

// Walls on both sides, and a fall at the far end.
void Gorge(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge plateau = Plateau(scene, region, 540, 590, 560);
    // The lip is read from the ridge itself, since its height varies; the 2 extra units put the
    // start of the water just below the edge.
    const float x = random.Between(500, 514), lip = plateau(x) + 2;
    // Subtracting the lip makes the fall end at 802 wherever it starts: a lip at 562 gives a
    // length of 240.
    Falls(scene, scene.pen.At(x, lip), 40, 802 - lip);
    // Painted after the fall, the water surface lies over its foot, and the pale ellipse at the
    // same x then hides the place where they meet.
    scene.Sheet(scene.Hills(770, 800, 770, 4),
                Mix(scene.mood.light.On(region.shallow, 0.2f), scene.mood.mist, 0.4f),
                scene.mood.light.On(region.deep, 0),
                Mix(scene.mood.mist, 0xFFFFFF, scene.mood.dark ? 0.1f : 0.6f), 0.4f, 330);
    scene.pen.Own().Soft(Path::Ellipse({x, 800}, 62, 18), 12, scene.mood.light.On(0xF4FCFC, 0.3f),
                         0.7f);
    Glints(scene, {320, 930}, 230, 18);

    Wall(scene, region, false, random.Between(560, 580), 80, 0.5f);
    Wall(scene, region, true, random.Between(550, 570), 78, 0.5f);
    // Kept in variables because the pines below stand 12 above these same tops.
    float left = random.Between(690, 720), right = random.Between(760, 800);
    Wall(scene, region, false, left, 104, 0.3f);
    Wall(scene, region, true, right, 96, 0.3f);
    Pen edge = scene.pen.Far(0.25f);
    for (float tree : {-60.f, 4.f})
        Pine(edge.At(tree, left - 12), random.Between(110, 160), region.trees);
    for (float tree : {692.f, 640.f})
        Pine(edge.At(tree, right - 12), random.Between(110, 160), region.trees);
}

// A bridge of ropes hangs over the depth.
void Crossing(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Plateau(scene, region, 552, 600, 548);
    scene.Sheet(scene.Hills(690, 720, 680, 9), region.rock, 0.6f, 170);
    Stream(scene, scene.Turned(0.4f),
           {{330, 724, 16}, {350, 770, 30}, {300, 830, 56}, {330, 920, 100}, {310, 1160, 220}},
           region.shallow, region.deep, region.rock.close);
    Wall(scene, region, false, 612, 128, 0.42f);
    Wall(scene, region, true, 606, 120, 0.42f);
    Pen far = scene.pen.Far(0.2f);
    // The ends use the heights 612 and 606, the tops of the two walls above; if a wall moves, its
    // end of the bridge must follow.
    RopeBridge(far, {74, 612}, {572, 606}, 34);
    // Feet are 8 above the wall tops, at 604 on the left and 598 on the right; x < 320 tells the
    // halves apart.
    for (const auto& [x, height] :
         {std::pair{-70.f, 150.f}, {-16.f, 110.f}, {668.f, 140.f}, {618.f, 96.f}})
        Pine(far.At(x, x < 320 ? 604 : 598), height * random.Between(0.9f, 1.1f), region.trees);
    Guest(scene, far.At(30, 604, 0.7f));
    Signpost(far.At(594, 600, 0.7f));
    // These lower walls come last, in front of the bridge scene, and frame it from below.
    Wall(scene, region, false, random.Between(830, 860), 84, 0.2f);
    Wall(scene, region, true, random.Between(880, 910), 74, 0.2f);
}

// The river has dug a loop round a rock; the viewer stands on the brink.
void Loop(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Plateau(scene, region, 560, 580, 556);
    scene.Sheet(scene.Hills(614, 620, 612, 4), region.rock, 0.6f, 460);
    // Steps are x, y and width. The river enters on the left, swings down to its widest point, 130
    // at (336, 1054), and leaves on the right, narrowing again with height.
    constexpr Path::Step kCourse[] = {
        {-150, 626, 14}, {40, 630, 18},   {146, 646, 26},   {172, 682, 36},   {104, 750, 56},
        {62, 850, 84},   {110, 970, 112}, {214, 1030, 122}, {336, 1054, 130}, {454, 1026, 122},
        {548, 950, 112}, {592, 830, 84},  {550, 736, 56},   {482, 682, 36},   {504, 646, 26},
        {610, 632, 18},  {790, 626, 14}};
    Pen far = scene.Turned(0.3f);
    const Colour rock = scene.Earth(Mix(region.rock.near, 0xCDA088, 0.4f));
    const Colour shade = scene.Earth(Mix(region.rock.close, 0x8A5A5A, 0.4f));
    // The widest band, 2.8 against 2.5 for the first ledge, leaves a soft shadow around the whole
    // cut.
    far.Soft(Path::Bend(kCourse, 2.8f), 10, 0x14304A, 0.14f);
    // A narrower band over a broader one leaves a rim that reads as a ledge, so the list must run
    // from broad to narrow. The growing shift down makes the rims behind the river thicker than
    // those in front. The last two bands are the water.
    struct Ledge {
        float broad, down;
        Colour colour;
    };
    // Ledge below ledge, down to the water.
    for (const Ledge& ledge : {Ledge{2.5f, 0, Mix(rock, region.rock.fade, 0.5f)},
                               {2.4f, 3, rock},
                               {2, 7, Mix(rock, shade, 0.4f)},
                               {1.6f, 11, Mix(rock, shade, 0.75f)},
                               {1.2f, 15, region.deep},
                               {1.08f, 18, Mix(region.deep, region.shallow, 0.5f)}})
        far.At(0, ledge.down).Fill(Path::Bend(kCourse, ledge.broad), ledge.colour);
    for (const Path::Step& step : kCourse) {
        // The glint is 0.4 of the step's width and shifts by up to half its own length: at width
        // 130 it is 52 long and moves up to 26, which keeps it on the water.
        float width = step.width * 0.4f;
        far.Own(0.6f).Fill(Path::Box(step.x - width / 2 + random.Around(0, width / 2), step.y + 20,
                                     width, 3, 1.5f),
                           0xFFFFFF, 0.4f);
    }
    Rowboat(far.At(580, 846, 0.75f), 0xE97B56);
    for (Point bush : {Point{660, 690}, {-40, 690}, {690, 860}, {-70, 900}})
        Bush(far.At(bush.x, bush.y), random.Between(26, 46), region.trees);
    // Here the point holds x and tree height, not a place; the feet all go to 1020. The bushes
    // above use both numbers as a place.
    for (Point tree : {Point{672, 170}, {728, 130}, {-74, 150}})
        Pine(scene.AtEdge(0.1f, tree.x, 1020), tree.y, region.trees);
    Guest(scene, scene.AtEdge(0.05f, 604, 1064));
}

}   // namespace

// Rock that a river has cut.
void Canyon(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(590, scene.random.Between(120, 170), 3), region.rock, 1, 170);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Gorge, Crossing, Loop};
    scene.Composition(kCompositions)(scene, region);
    // Nearest ground, laid over the lower ends of walls and river before the border goes on top.
    scene.Sheet(scene.Hills(1020, 1120, 1030, 7), region.rock, 0, 120);
    Border(scene, region.flowers);
    if (scene.mood.dark) scene.Fireflies(12);
}

}   // namespace Painting
