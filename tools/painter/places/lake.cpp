/*
 * Paints a lake in one of four compositions, each with its own far land, water, shores and
 * foreground. Far land is laid first and the water over its lower edge. Where Mirror follows, it
 * gets the same ridge and the same horizon as the land and the water, so these numbers have to
 * change together. Tree is shared by all four and lets the palette decide between pines and leafy
 * trees, while Boats and Banks fill the water and the near shore for those that call them.
 */
#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Colour shallow, deep;   // Water.
    // Far trees use the first tones, and the big ones at the front of Fjord use near. The reeds'
    // tones also serve as the leaves of the flower border.
    Tones trees, near, reeds;
    // With pines set, the index passed to Tree no longer matters.
    bool pines;
    Flower flowers[2];
};

constexpr Region kRegions[] = {
    {.ground = {0x2C6B66, 0x4F9A86, 0x74AD9C, 0x7CA9C2, 0xE6F0D8},
     .shallow = 0xA8DCD8,
     .deep = 0x3C8FA8,
     .trees = kPaleGreen,
     .near = kDeepGreen,
     .reeds = {0x3F7F76, 0x2F6B66, 0x5FA08C},
     .pines = true,
     .flowers = {{Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}, {Flower::Daisies, {0xFFFFFF}}}},
    {.ground = {0x5A4A44, 0x9A7A50, 0xC9A468, 0xA4A0B4, 0xF6E2B0},
     .shallow = 0xB4D2D8,
     .deep = 0x4A7A9C,
     .trees = {0xE09A54, 0xB0663E, 0xF5C07E},
     .near = {0xD0703E, 0x94463A, 0xF0A468},
     .reeds = {0x9A8A4A, 0x6E6440, 0xC4B46A},
     .pines = false,
     .flowers = {{Flower::Daisies, {0xF6A24E}}, {Flower::Daisies, {0xC9A2E0}}}},
    {.ground = {0x4A4A7C, 0x7D80B0, 0xAAB0CE, 0x9FAACF, 0xF2E4EC},
     .shallow = 0xD2D4F0,
     .deep = 0x6478BC,
     .trees = {0xF0A8C0, 0xC07898, 0xFACBD8},
     .near = {0xD888AC, 0x9C5A88, 0xF4B4CA},
     .reeds = {0x6E7AA8, 0x4E5888, 0x9AA6CC},
     .pines = false,
     .flowers = {{Flower::Lavenders, {0xC08AE0}}, {Flower::Daisies, {0xFFFFFF}}}},
};

void Tree(Pen at, float height, const Region& region, const Tones& leaves, int i) {
    // Without pines, indexes divisible by 3 give a tall tree and the rest a round one at 0.8 of
    // the height. Callers that pass a fixed 1 therefore get round trees throughout.
    region.pines ? Pine(at, height, leaves)
    : i % 3      ? RoundTree(at, height * 0.8f, leaves)
                 : TallTree(at, height, leaves);
}

void Boats(Scene& scene, Pen at) {
    switch (scene.Story(4)) {
        case 0:
            return Sailboat(at, 0xF0917A);
        case 1:
            return Rowboat(at);
        case 2:
            // The comma paints both swans in one return; the second is smaller and a little lower
            // to the right.
            return Swan(at), Swan(at.At(54, 26, 0.8f));
        default:
            return Sailboat(at, 0xF9C04E);
    }
}

// Reeds and lilies at the viewer's feet.
void Banks(Scene& scene, const Region& region) {
    Random& random = scene.random;
    // The ground goes down before the lilies and reeds, which would otherwise vanish under it.
    scene.Sheet(scene.Hills(1012, 1118, 1014, 6), region.ground, 0.1f, 130);
    constexpr Colour kFlowers[] = {0xFBC7D0, 0xFFFFFF, 0xF9E2A0, 0xD9C4F6};
    Pen bright = scene.pen.Own(0.4f);
    // The two coloured lilies take neighbouring entries and so differ: chapter 3 uses the last
    // colour and then wraps to the first. The colour is passed by address; the other lilies are
    // given none.
    const Colour& flower = kFlowers[scene.chapter % 4];
    WaterLily(bright.At(random.Between(150, 180), 1042), 92, &flower);
    WaterLily(bright.At(random.Between(240, 280), 1080), 70);
    WaterLily(bright.At(random.Between(440, 470), 1062), 84, &kFlowers[(scene.chapter + 1) % 4]);
    WaterLily(bright.At(92, 1004), 60);
    struct Clump {
        float x, height;
        int count;
    };
    // Tall clumps stand at the sides and the short ones further in, at 100 and 548, with nothing
    // between them, so the view over the water stays open. A height of 230 varies from about 196
    // to 253.
    for (Clump clump : {Clump{-80, 200, 12},
                        {18, 230, 16},
                        {100, 110, 8},
                        {548, 120, 8},
                        {624, 250, 17},
                        {716, 190, 12}}) {
        Reeds(scene.pen.At(clump.x, 1164), clump.height * random.Between(0.85f, 1.1f), clump.count,
              random, region.reeds);
    }
}

// Mountains over still water.
void Shore(Scene& scene, const Region& region) {
    Random& random = scene.random;
    // Kept in a variable because Mirror needs the very same outline; calling Mountains again with
    // a new random height would not match.
    Ridge mountains = scene.Mountains(590, random.Between(130, 170), 2);
    scene.Sheet(mountains, region.ground, 1, 170);
    scene.Sheet(scene.Mountains(596, random.Between(90, 180), 3), region.ground, 0.85f, 170);
    scene.Sheet(scene.Hills(562, 592, 566, 6), region.ground, 0.6f, 70);
    // A flat line made by hand, at 602. The water starts at 606, so the trees stand just above its
    // edge.
    scene.BothSides(
        Ridge({{kLeft, 602}, {320, 602}, {kRight, 602}}), 0.55f, 6, 6,
        [&](Pen at, int i) { Tree(at, random.Between(50, 88), region, region.trees, i); });
    scene.Water(606, region.shallow, region.deep);
    Mirror(scene, mountains, 606, scene.mood.light.On(region.deep, 0.3f), 0.3f);
    Boats(scene, scene.AtEdge(0.2f, random.Between(560, 590), random.Between(690, 720)));
    Banks(scene, region);
}

// A wooded island, and who lives on it.
void Island(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge mountains = scene.Mountains(560, random.Between(180, 220), 3);
    scene.Sheet(mountains, region.ground, 1, 190);
    scene.Sheet(scene.Hills(540, 556, 536, 8), region.ground, 0.8f, 60);
    scene.Water(566, region.shallow, region.deep);
    Mirror(scene, mountains, 566, scene.mood.light.On(region.deep, 0.3f), 0.35f);

    Pen island = scene.AtEdge(0.45f, random.Between(440, 480), 640);
    // Called twice, first with a reflected pen and then upright. The tree heights and the index
    // are fixed numbers rather than random ones, so both calls plant the same trees.
    auto grove = [&](Pen at) {
        // The feet follow the curve of the island: at -36 a tree stands at about -23, at -92 at
        // about -15, so the outer ones are lower. The second number is the height.
        for (Point tree : {Point{-92, 60}, {-64, 80}, {-36, 66}, {96, 58}, {76, 74}})
            Tree(at.At(tree.x, tree.x * tree.x / 900 - 24), tree.y, region, region.trees, 1);
        at = at.At(20, -26);
        switch (scene.Story(4)) {
            case 0:
                return Castle(at, 0x5E74B0);
            case 1:
                return Chapel(at);
            case 2:
                return Cottage(at.At(0, 0, 1.3f));
            default:
                return TeaHouse(at, 2);
        }
    };
    grove(island.At(0, 12).Reflected(0.2f));
    grove(island);
    // Comes after the grove to cover the feet of the trees and the base of the building.
    Islet(island, 270, {region.ground.near, region.ground.close, region.ground.middle});
    Glints(scene, {320, 700}, 260, 16);
    Swan(scene.AtEdge(0.1f, random.Between(30, 60), 830));
    Banks(scene, region);
}

// The lake lies deep between wooded slopes.
void Fjord(Scene& scene, const Region& region) {
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(560, random.Between(150, 200), 3), region.ground, 1, 190);
    scene.Water(574, region.shallow, region.deep);
    struct Slope {
        bool opposite;
        Descent land;
        float distance;
    };
    // Slopes run from far to near and alternate sides, each painted over the last, so the water
    // seems to wind between them.
    for (const Slope& slope : {Slope{false, {{236, 590}, 50, 10}, 0.8f},
                               {true, {{300, 622}, 82, 16}, 0.62f},
                               {false, {{470, 690}, 120, 40}, 0.42f}}) {
        Pen pen = (slope.opposite ? scene.Opposite(slope.distance) : scene.Turned(slope.distance));
        Ridge top = slope.land.Top();
        // Nearer slopes carry bigger trees: 42 at distance 0.8, about 62 at 0.62 and 84 at 0.42.
        // The size must stay above zero, since the loop below steps by it and would otherwise
        // never reach kRight.
        float size = 130 - slope.distance * 110;
        // The step is 0.3 to 0.6 of a tree, so the crowns overlap into a closed wood. The trees
        // sit 5 below the top line, and the headland painted next hides their feet.
        for (float x = slope.land.tip.x + 50; x < kRight; x += size * random.Between(0.3f, 0.6f))
            Tree(pen.At(x, top(x) + 5), size * random.Between(0.7f, 1.1f), region, region.trees,
                 int(x));
        Headland(scene, pen, slope.land, region.ground, slope.distance);
    }
    Boats(scene, scene.AtEdge(0.2f, 70, 800));

    for (int side : {-1, 1}) {
        // Here x is the place, counted from the nearer side, and y the height. The tallest stand
        // outermost, and the ground sheet below covers their feet at 1090.
        for (Point tree : {Point{-84, 330}, {-10, 250}, {58, 150}}) {
            Tree(scene.pen.Far(0.1f).At(side < 0 ? tree.x : 640 - tree.x, 1090),
                 tree.y * random.Between(0.85f, 1.1f), region, region.near, 1);
        }
    }
    scene.Sheet(scene.Hills(1036, 1112, 1040, 6), region.ground, 0, 130);
    Border(scene, region.flowers, region.reeds);
}

// The viewer stands on a jetty.
void Landing(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge hills = scene.Hills(486, 530, 470, 14);
    scene.Sheet(hills, region.ground, 0.9f, 120);
    Ridge shore = scene.Hills(520, 548, 524, 5);
    scene.BothSides(shore, 0.65f, 9, 8, [&](Pen at, int i) {
        Tree(at, random.Between(36, 64), region, region.trees, i);
    });
    Pen village = scene.AtEdge(0.6f, 470, shore);
    // The y of each point is a scale and no position: the three cottages come out at 0.75, 0.6 and
    // about 0.64. They go in before the shore sheet, which covers their bases.
    for (Point house : {Point{0, 1}, {40, 0.8f}, {-44, 0.85f}})
        Cottage(village.At(house.x, 0, house.y * 0.75f));
    scene.Sheet(shore, region.ground, 0.65f, 60);
    scene.Water(556, region.shallow, region.deep);
    Mirror(scene, hills, 556, scene.mood.light.On(region.deep, 0.3f), 0.35f);
    Boats(scene, scene.AtEdge(0.2f, random.Between(50, 80), 690));

    Pen pen = scene.Turned(0);
    Rowboat(pen.At(486, 1012, 1.3f), 0xD9604E);
    Lantern(pen.At(556, 872, 0.7f));
    // The boat and the lantern are painted before the planks, so the jetty lies in front where
    // they meet. Its width grows from 74 to 200 towards the viewer.
    Jetty(pen, {{590, 866, 74}, {604, 930, 100}, {626, 1010, 134}, {668, 1160, 200}});
    for (Point clump : {Point{-84, 240}, {-6, 210}, {66, 130}})
        Reeds(pen.At(clump.x, 1164), clump.y, 15, random, region.reeds);
    constexpr Colour kFlower = 0xFBC7D0;
    WaterLily(pen.Own(0.4f).At(186, 1084), 92, &kFlower);
    WaterLily(pen.Own(0.4f).At(280, 1112), 74);
}

}   // namespace

void Lake(Scene& scene, int variant) {
    scene.Sky();
    scene.Clouds(5);
    // Each entry paints its own background, since only the sky and the clouds are done by now.
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Island, Fjord, Shore, Landing};
    scene.Composition(kCompositions)(scene, kRegions[variant % std::size(kRegions)]);
    if (scene.mood.dark) scene.Fireflies(12, 860);
}

}   // namespace Painting
