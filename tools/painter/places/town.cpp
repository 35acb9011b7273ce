/*
 * Paints a town: Town lays down sky, clouds and mountains, then lets the scene choose between a
 * street, a view over roofs and a market square, with fireflies last if the mood is dark. The
 * compositions build up from far to near, and the ground or roof in front covers the feet of what
 * stands behind. They take wall and roof colours from one region, and Lit gives their houses a
 * higher value in a dark mood. scene.chapter shifts some of the colours, while scene.random varies
 * the sizes.
 */
#include <cmath>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    // Houses pick from these with a remainder of 4, written out at each place, so a change in the
    // number of walls has to be made there too.
    Colour walls[4];
    Colour roof, farRoof;
    Ground ground;
};

constexpr Region kRegions[] = {
    {.walls = {0xF3DCC4, 0xF0BFA0, 0xF7E3B4, 0xD6DCE0},
     .roof = 0xD97B5B,
     .farRoof = 0xC99A94,
     .ground = {0x3A6A5C, 0x5F9A7C, 0x93BC9C, 0xA4B4C8, 0xF4E8B8}},
    {.walls = {0xF6CFC0, 0xDDE4F0, 0xF7E6D0, 0xC4D2E8},
     .roof = 0x5E80A8,
     .farRoof = 0x9AAAC6,
     .ground = {0x3E6A66, 0x6A9A8E, 0xA2C2AE, 0xB0B4CE, 0xF6E8D8}},
    {.walls = {0xF4E2B8, 0xC9DCC4, 0xF6CFA6, 0xFBF3DC},
     .roof = 0x4E8A84,
     .farRoof = 0x93B4B4,
     .ground = {0x4A6A3E, 0x86A45C, 0xBBC98E, 0xB4C2BC, 0xF8F0C0}},
};

constexpr Flower kFlowers[] = {
    {Flower::Daisies, {0xC9C4F2}}, {Flower::Daisies, {0xF0BFD6}}, {Flower::Tulips, {0xF2A0B4}}};

float Lit(const Scene& scene) {
    return scene.mood.dark ? 0.6f : 0.2f;
}

// A Ground like any other, so that Sheet can lay paving the way it lays grass.
constexpr Ground kPaving{0x9A7C80, 0xC9AC9C, 0xE6CDB4, 0xE8D8CC, 0xFBEFD9};

void Far(Scene& scene, const Region& region, float distance, float y, float scale) {
    HouseRow(scene.pen.Far(distance), -130, 770, y,
             {region.walls[0], region.farRoof, 0xFFD98A, scale, Lit(scene) * 0.6f}, scene.random);
}

// A street between old houses leads to the clock tower.
void Alley(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(560, 590, 566, 8), region.ground, 0.85f, 90);
    Far(scene, region, 0.8f, 640, 0.5f);
    ClockTower(scene.AtEdge(0.6f, 330, 650), region.roof);
    scene.Sheet(Ridge({{kLeft - 20, 646}, {kRight + 30, 646}}), kPaving, 0.4f, 420);
    Road(scene.pen.Far(0.3f), {{330, 648, 60}, {324, 740, 150}, {320, 880, 290}, {320, 1150, 560}},
         scene.Earth(0xE6D6C4));
    for (int i = 0; i < 5; ++i) {   // Like the wings of a stage.
        // The root bunches the far houses together: y goes down by 41 from the first pair to the
        // second, and by 116 from the fourth to the fifth. Scale grows from 0.62 to 2.52
        // meanwhile.
        float t = i / 4.0f, scale = 0.62f + 1.9f * t, y = 652 + 330 * t * std::sqrt(t);
        for (int side : {-1, 1}) {
            float width = random.Between(58, 66), inner = 46 + 236 * t;
            // A house is drawn rightwards from x, so on the left its scaled width comes off too. A
            // first house 60 wide starts at about 243 and ends at 280, which is 46 from the middle
            // at 326.
            float x = 326 + (side < 0 ? -inner - width * scale : inner);
            Pen pen = scene.pen.Far(0.55f - 0.5f * t).At(x, y, scale);
            pen.Own().Soft(Path::Box(-6, -2, width + 12, 9), 4, 0x1B2440, 0.16f);
            // The 2 added on the right side means that houses facing each other never share a wall
            // colour.
            TownHouse(pen, width, random.Between(84, 118),
                      region.walls[(i + scene.chapter + (side > 0) * 2) % 4], region.roof,
                      Lit(scene), random);
        }
    }
    Pen air = scene.Turned(0.2f);
    scene.Story(2) ? Bunting(air, {108, 560}, {536, 590}, 26)
                   : LanternString(air, {108, 560}, {536, 590}, 26);
    for (float x : {118.f, 522.f})
        Lantern(scene.pen.At(x, 1094, 0.9f));
    Cat(scene.AtEdge(0, 560, 1080));
}

// The square with its fountain, on a market day.
void Square(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(540, 580, 546, 8), region.ground, 0.85f, 110);
    Far(scene, region, 0.75f, 640, 0.62f);
    Pen far = scene.Turned(0.45f);
    float x = -124;
    for (int i = scene.chapter; x < 750; ++i) {
        float width = random.Between(50, 66);
        // Leaves a gap for the chapel. At x = 300 a house 50 wide ends at 350 and is drawn, one of
        // 60 is left out; x and i move on either way.
        if (x + width < 352 || x > 462)
            TownHouse(far.At(x, 680), width, random.Between(76, 124), region.walls[i % 4],
                      region.roof, Lit(scene), random);
        x += width + 1;
    }
    Chapel(far.At(400, 680, 1.6f), region.roof);
    scene.Sheet(Ridge({{kLeft - 20, 676}, {kRight + 30, 676}}), kPaving, 0.35f, 460);
    for (int ring = 1; ring < 9; ++ring) {   // Stones in rings round the fountain.
        std::vector<Point> stones;
        // Starting at 4.7, close to the top of the ring, puts the points cut off below at both
        // ends of the list, so the rest stays one unbroken arc. Ring 3 rises to 710 and stays
        // whole; ring 4 would reach 680 and is cut. 6.4 is a little more than a full turn, which
        // closes the whole rings.
        for (float angle = 0; angle < 6.4f; angle += 0.1f) {
            Point at{566 + std::cos(angle + 4.7f) * ring * 84,
                     800 + std::sin(angle + 4.7f) * ring * 30};
            if (at.y > 684) stones.push_back(at);
        }
        scene.Turned(0.2f).Line(Path::Smooth(stones), scene.Earth(0x9A8A92), 2.4f, 0.22f);
    }
    Fountain(scene.AtEdge(0.2f, 566, 806).At(0, 0, 1.5f));
    constexpr Colour kCloths[] = {0xE97B56, 0x5E8FD0, 0xF5B54A, 0x58AE6E};
    for (Point stall : {Point{-14, 760}, {82, 774}, {30, 846}, {-64, 866}}) {
        Pen at = scene.AtEdge(0.2f, stall.x, stall.y).At(0, 0, (stall.y - 500) / 260);
        // The 100 lifts stalls left of zero above it, as a negative remainder is no index: -64
        // becomes 36.
        Parasol(at, kCloths[(int(stall.x) + 100 + scene.chapter) % 4]);
        at.Lit("M-30 0V-20H28V0Z", {0xB07A4E, 0x815130, 0xD5A77C}, -2, -2);
        for (int fruit = 0; fruit < 7; ++fruit)
            at.Lit(Path::Circle({-24 + fruit * 7.6f, -22}, 4.4f), kCloths[fruit % 4], -1, -1);
    }
    for (Pen pen : {scene.Turned(0), scene.Opposite(0)}) {
        Bush(pen.At(-40, 1080), 150);
        Lantern(pen.At(70, 1096, 0.95f));
    }
    scene.Sheet(scene.Hills(1064, 1126, 1064, 5), region.ground, 0, 120);
    Border(scene, kFlowers);
}

// Over the roofs, from a window high up.
void Roofs(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Far(scene, region, 0.9f, 640, 0.55f);
    Palace(scene.AtEdge(0.7f, 440, 636).At(0, 0, 1.1f), region.farRoof);
    ClockTower(scene.AtEdge(0.7f, 150, 640).At(0, 0, 0.8f), region.farRoof);
    for (float y : {676.f, 740.f, 822.f}) {
        float near = (y - 640) / 200;
        scene.Sheet(scene.Hills(y - 74, y - 40 + 60 * near, y - 70, 4), region.ground,
                    0.7f - 0.3f * near, 120);
        // Two rows with a gap between them that widens towards the viewer, from about 280 at y =
        // 676 to 440 at y = 822, and keeps the middle open.
        for (Point row : {Point{-130, 200 - 110 * near}, {440 + 110 * near, 770}}) {
            HouseRow(
                scene.pen.Far(0.6f - 0.35f * near), row.x, row.y, y + 20,
                {region.walls[int(y) % 4], region.roof, 0xFFD078, 0.62f + 0.4f * near, Lit(scene)},
                random);
        }
    }
    scene.Sheet(scene.Hills(836, 880, 830, 5), region.ground, 0.25f, 220);

    // Tiles close by, in rows that bend a little.
    auto roof = [&](Pen pen, float width, float height, Colour colour) {
        Path slope;
        slope.Move({-width / 2, 0})
            .Line({-width * 0.36f, -height})
            .Line({width * 0.36f, -height})
            .Line({width / 2, 0});
        pen.Lit(slope.Close(), {colour, Mix(colour, 0x4A2A5A, 0.4f)}, -4, -3);
        for (float down = 22; down < height; down += 22) {
            // Follows the slanting sides, less 3 to stay inside them: half the width goes from
            // 0.36 at the ridge to 0.5 at the eaves. On the roof 460 wide and 150 high, the first
            // row at 22 reaches 172 to each side.
            float half = width * (0.36f + 0.14f * down / height) - 3;
            Path row;
            row.Move({-half, -height + down});
            for (float x = -half + 20; x <= half; x += 20)
                row.Quad({x - 10, -height + down + 9}, {x, -height + down});
            pen.Line(row, Mix(colour, 0x4A2A5A, 0.4f), 2.2f, 0.6f);
        }
        pen.Lit(Path::Box(-width * 0.37f, -height - 7, width * 0.74f, 13, 6),
                {colour, Mix(colour, 0x4A2A5A, 0.4f)}, -1, -2);
    };
    auto chimney = [&](Pen pen) {
        for (int i = 0; i < 4; ++i)
            pen.Own(0.5f).Fill(Path::Circle({i * 9.0f, -76 - i * 19.0f}, 8 + 4.0f * i), 0xFFFFFF,
                               0.4f - 0.09f * i);
        pen.Lit("M-16 4V-54H16V4Z", {0xC98A74, 0x8A5A62}, -3, 0);
        pen.Lit("M-20 -52V-62H20V-52Z", {0xD99A80, 0x8A5A62}, -2, -2);
    };
    Pen left = scene.Turned(0);
    // Chimneys and cats come before the roof they belong to, whose ridge then hides their feet.
    // The left ridge lies at 1150 - 150 = 1000, the right one at 1150 - 184 = 966.
    chimney(left.At(-30, 1010));
    chimney(left.At(596, 970));
    Cat(left.At(78, 1002), scene.Story(2) ? Colour(0x5A4A6A) : Colour(0xE8A05E));
    roof(left.At(10, 1150), 460, 150, region.roof);
    Cat(left.At(530, 966), 0xF1E6DA);
    roof(left.At(640, 1150), 480, 184, Mix(region.roof, 0x8A4A5A, 0.2f));
}

}   // namespace

void Town(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(560, 90, 3), region.ground, 1, 130);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Alley, Roofs, Square};
    scene.Composition(kCompositions)(scene, region);
    if (scene.mood.dark) scene.Fireflies(10, 860);
}

}   // namespace Painting
