/*
 * Paints one of seven gardens, each in its own mood and fuller with each level. PaintGarden looks
 * up the place, prepares the scene with sky and clouds, and hands it to the place's painter. The
 * painters work from back to front, since later shapes cover earlier ones: things are often set
 * down before the sheet of ground that hides their feet. They share `scene.random`, so a thing
 * that appears with a level must not shift the draws of what follows; Beds and the houses of
 * Seaside put the generator back for that reason.
 */
#include "tools/painter/garden.h"

#include <cmath>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/moods.h"
#include "tools/painter/painting.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// A round bush full of blossoms: where butterflies like to sit.
void FlowerBush(Scene& scene, Pen pen, float width, const Tones& leaves, Tones petals, Colour eye) {
    // A reference, so each bush moves the scene's generator on. A caller who paints bushes only at
    // some levels has to restore it, as Beds does.
    Random& random = scene.random;
    pen.Own().Soft(Path::Ellipse({width * 0.06f, 4}, width * 0.56f, width * 0.1f), 6, 0x14304A,
                   0.22f);
    Bush(pen, width, leaves);
    Pen bright = pen.Own(0.6f);
    for (int i = 0; i < 13; ++i) {
        // Each blossom turns 2.4 radians, about 137 degrees, further than the last, so they don't
        // line up in spokes. The square root spreads them evenly over the area instead of crowding
        // the middle: `out` goes from 0.20 for the first to 0.98 for the last.
        float turn = i * 2.4f, out = std::sqrt((i + 0.5f) / 13);
        Point at{std::cos(turn) * out * width * 0.4f,
                 -width * 0.27f + std::sin(turn) * out * width * 0.2f};
        float size = width * random.Between(0.05f, 0.075f);
        // A flower with five petals looks the same after 72 degrees, so a larger turn would add
        // nothing.
        Pen flower = bright.At(at.x, at.y, size / 10, random.Between(0, 72));
        for (int petal = 0; petal < 5; ++petal)
            flower.At(0, 0, 1, 72.0f * petal)
                .Lit(Path::Ellipse({0, -6.4f}, 4.8f, 5.8f), petals, -0.8f, -1);
        // Comes after the petals, to cover the place where they meet.
        flower.Fill(Path::Circle({0, 0}, 3.4f), eye);
    }
}

// Beds come with the garden's levels, and are planted fuller and fuller.
struct Bed {
    // `x` and `y` are where the bush stands, in the scene's units.
    float x, y, width;
    // `level` is the first garden level that shows the bed; `colour` is an index into
    // Planting::petals, so 0 to 2.
    int level, colour;
};

// The plants of one place, shared by its beds, its meadow dots and the bushes in its front
// corners, so that the colours agree.
struct Planting {
    Tones leaves;
    // The places give body and shade only; Tones then mixes the light itself, 22 % of the way to
    // white.
    Tones petals[3];
    Colour eye;
};

// Paints the beds in the order of the list, so where two overlap the later one is in front. As the
// generator goes back after each bed, all bushes of one call get the same pattern of blossoms,
// each at its own size.
void Beds(Scene& scene, const Planting& plants, std::initializer_list<Bed> beds, int level) {
    for (const Bed& bed : beds) {
        Random before = scene.random;   // What stands elsewhere stays as it is.
        if (level >= bed.level)
            FlowerBush(scene, scene.pen.Far(0.15f).At(bed.x, bed.y), bed.width, plants.leaves,
                       plants.petals[bed.colour], plants.eye);
        scene.random = before;
    }
}

// Dots of flowers over the grass: more with each level.
void Meadowful(Scene& scene, const Planting& plants, float top, float bottom, int level) {
    // Its own generator with a fixed seed: the scene's stays untouched, and a higher level keeps
    // the dots of the lower one and adds to them. Level 0 has 60, level 1 has 130, level 4 has
    // 340.
    Random random(77);
    for (int i = 0; i < 60 + 70 * level; ++i) {
        // One draw sets both place and size, so that flowers grow towards the viewer: 1.6 at
        // `top`, nearly 5 at `bottom`.
        float part = random.Unit(), y = top + (bottom - top) * part, size = 1.6f + 3.4f * part;
        float x = random.Between(kLeft, kRight);
        Pen at = scene.pen.Own(0.5f).At(x, y);
        at.Line(Path().Move({0, 0}).Line({0, size * 2.6f}), plants.leaves.shade, size * 0.4f, 0.7f);
        // Every fourth dot is white; the others go through the three petal colours.
        at.Fill(Path::Circle({0, 0}, size), i % 4 ? plants.petals[i % 3].base : Colour(0xFFFFFF));
    }
}

// A soft shadow on the ground, moved a little to the right because the light comes from the upper
// left. Call it before the thing that throws it, or it lies on top.
void Shade(Pen pen, float width) {
    pen.Own().Soft(Path::Ellipse({width * 0.1f, 1}, width * 0.55f, width * 0.09f), 6, 0x14304A,
                   0.24f);
}

// Summer vacation: a bay with palms.
void Beach(Scene& scene, int level) {
    constexpr Ground kSand{0xE9C38E, 0xF6D9AA, 0xFAE4BE, 0xF6E6C8, 0xFFF6DC},
        kIslands{0x2E7A62, 0x5BAA7C, 0x93CBA0, 0x8FBEC4, 0xF4F0C0};
    constexpr Planting kPlants{{0x3F9A74, 0x226A5C, 0x7CC794},
                               {{0xF2788C, 0xB9446A}, {0xFFB84E, 0xD9793E}, {0xFFFFFF, 0xD6BFD9}},
                               0xFFD778};
    scene.Sheet(scene.Line({{kLeft - 20, 500},
                            {60, 492},
                            {200, 500},
                            {330, 452},
                            {430, 396},
                            {500, 380},
                            {580, 410},
                            {kRight + 30, 470}}),
                kIslands, 0.95f, 130);
    // After the islands, so that the water covers their lower edge.
    scene.Water(500, 0xB8F0E0, 0x2FA3B5);
    Pen islet = scene.pen.Far(0.45f).At(520, 566);
    // The palms come before their islet, which then hides the feet of the trunks.
    Palm(islet.At(-20, -8), 112, -12, kGreen), Palm(islet.At(22, -8), 138, 10, kGreen);
    Islet(islet, 190, {kSand.near, kSand.close, kSand.middle});
    if (level >= 4) Sailboat(scene.pen.Far(0.3f).At(300, 622, 0.95f), 0xF0917A);
    Glints(scene, {330, 640}, 220, 10);
    // Surf and sand share this one line, so the foam follows the edge of the beach; change it here
    // and both move.
    Ridge wave = scene.Line({{kLeft - 20, 610},
                             {40, 640},
                             {150, 690},
                             {290, 716},
                             {440, 712},
                             {580, 690},
                             {kRight + 30, 668}});
    Surf(scene, wave);
    scene.Sheet(wave, kSand, 0.2f, 420);
    Pen near = scene.pen.Far(0.1f);
    if (level >= 3) {
        Shade(near.At(484, 806), 110);
        BeachHut(near.At(484, 806, 1.75f), 0x4FA8AC);
    }
    // Both shadows come before either palm, so that neither falls across the other's trunk.
    Shade(near.At(20, 812), 60), Shade(near.At(136, 836), 60);
    Palm(near.At(16, 812), 330, -12, kDeepGreen);
    Palm(near.At(132, 836), 400, 12, kGreen);
    if (level >= 2) {
        Shade(near.At(318, 872), 90);
        Parasol(near.At(320, 870, 1.5f), 0xE97B56);
        Picnic(near.At(388, 884, 1));
    }
    if (level >= 4)
        Bunting(near, {170, 560}, {476, 690}, 40), Turtle(near.Own(0.3f).At(214, 906, 1.1f));
    // One flamingo comes at level 1; a smaller one, further back, joins it at level 3.
    if (level >= 1) Flamingo(near.Own(0.3f).At(250, 760, 0.95f));
    if (level >= 3) Flamingo(near.Own(0.3f).At(200, 748, 0.8f));
    Beds(scene, kPlants,
         {{-40, 846, 110, 0, 1},
          {700, 796, 110, 0, 2},
          {568, 806, 88, 1, 1},
          {66, 842, 84, 1, 0},
          {192, 852, 66, 2, 2},
          {424, 790, 60, 3, 0},
          {606, 862, 112, 2, 0}},
         level);
    // A nearer rise of sand over everything so far: what should stay whole has to stand above this
    // line or be painted later.
    scene.Sheet(
        scene.Line({{kLeft - 20, 880}, {100, 920}, {320, 960}, {540, 922}, {kRight + 30, 876}}),
        kSand, 0.13f, 420);
    Random& random = scene.random;
    for (int side : {-1, 1}) {
        // Mirrors a place about the middle at 320: 14 stays 14 on the left and becomes 626 on the
        // right. Negative values lie further out.
        auto x = [&](float in) { return side < 0 ? in : 640 - in; };
        for (float in : {-96.f, -44.f, 14.f})
            BroadLeaf(scene.pen.At(x(in), 1160, 1, side * random.Between(-24, 4)),
                      random.Between(150, 200), {0x2A7A66, 0x184F50, 0x55A582});
        BroadLeaf(scene.pen.At(x(66), 1176, 1, -side * 20), 116, {0x3F9A74, 0x226A5C, 0x7CC794});
        // `side > 0` serves as the index: the first petals on the left, the second on the right.
        FlowerBush(scene, scene.pen.At(x(-6), 1150), 130, kPlants.leaves, kPlants.petals[side > 0],
                   kPlants.eye);
    }
}

// Windy valley: a green hill with an old tree, and a mill that turns.
void Valley(Scene& scene, int level) {
    constexpr Ground kGrass{0x3E7A4E, 0x6BAF66, 0xA6D084, 0x9CC4B0, 0xFBF2A8};
    constexpr Planting kPlants{{0x4C9069, 0x2F6C54, 0x7DB87D},
                               {{0xF0705E, 0xB53E48}, {0xFFD778, 0xE0A03E}, {0xB9A0F0, 0x7E68B8}},
                               0xFFF3C9};
    scene.Sheet(scene.Mountains(560, 150, 4), kGrass, 1, 150);
    scene.Sheet(scene.Hills(500, 560, 486, 10), kGrass, 0.8f, 120);
    if (level >= 4)
        Balloon(scene.pen.Far(0.4f).At(470, 330, 0.9f), 0xE97B56),
            Balloon(scene.pen.Far(0.6f).At(256, 396, 0.5f), 0x6F8AE8);
    // The line is made once and used twice: the trees stand along it, then the sheet with the same
    // edge covers their feet.
    Ridge ridge = scene.Hills(566, 600, 556, 6);
    scene.BothSides(ridge, 0.6f, 5, 4, [&](Pen at, int i) {
        i % 2 ? TallTree(at, 62, kPaleGreen) : RoundTree(at, 50, kPaleGreen);
    });
    scene.Sheet(ridge, kGrass, 0.58f, 170);
    Ridge hill = scene.Line({{kLeft - 20, 700},
                             {40, 668},
                             {170, 644},
                             {300, 656},
                             {430, 650},
                             {540, 624},
                             {640, 620},
                             {kRight + 30, 640}});
    Pen near = scene.pen.Far(0.25f);
    if (level >= 3) {
        // Stands at 664, a little below the crest of the hill here, and is painted before it, so
        // the hill hides the foot of the mill.
        Pen mill = near.At(486, 664, 1.75f);
        Windmill(mill, 0xD97B5B, 24);
    }
    scene.Sheet(hill, kGrass, 0.3f, 380);
    Meadowful(scene, kPlants, 690, 1040, level);
    // The third number is the width, from 20 at the mill to 220 in front, which makes the road
    // come towards the viewer. It starts below the mill's place and is there at every level, even
    // before the mill.
    Road(near,
         {{486, 668, 20},
          {456, 712, 34},
          {380, 760, 54},
          {330, 830, 84},
          {360, 940, 130},
          {420, 1150, 220}},
         0xF0DDAE);
    if (level >= 1) Fence(near.At(520, 756, 1), 230);
    Pen tree = scene.pen.Far(0.12f).At(96, 792);
    Shade(tree, 190);
    CloudTree(tree, 330, {0x5BA87C, 0x357A5E, 0x95CF98});
    // Placed from the tree's pen, so it moves along with the tree: 96 + 66 = 162 across, 792 - 22
    // = 770 down.
    if (level >= 2) Swing(tree.At(66, -22, 1.15f), 130);
    if (level >= 4) Bunting(near, {190, 560}, {440, 584}, 34);
    if (level >= 1) Sheep(near.At(250, 746, 0.7f)), Sheep(near.At(212, 760, 0.8f));
    Beds(scene, kPlants,
         {{534, 790, 66, 3, 0},
          {156, 812, 66, 4, 1},
          {28, 830, 100, 1, 0},
          {640, 828, 110, 0, 2},
          {222, 868, 84, 2, 2},
          {540, 868, 104, 1, 1}},
         level);
    // The nearest ground comes after the beds and covers what reaches below its edge; only the
    // border of flowers is painted later.
    scene.Sheet(scene.Hills(1040, 1110, 1040, 6), kGrass, 0, 120);
    constexpr Flower kFlowers[] = {{Flower::Poppies, {0xEC6A5A, 0xB53E48, 0xF89A86}},
                                   {Flower::Daisies, {0xFFFFFF}}};
    Border(scene, kFlowers, {0x3A7E52, 0x255E46, 0x66A968});
}

// Bamboo trail: a brook, a bridge, a tea house.
void Trail(Scene& scene, int level) {
    constexpr Ground kMoss{0x2E6A4E, 0x5FA866, 0xA3CF86, 0x97BDB4, 0xF4F2A8};
    constexpr Planting kPlants{{0x5FA07C, 0x3A7762, 0x95C99C},
                               {{0xF4A8C4, 0xC26A94}, {0xFFFFFF, 0xCFC6E0}, {0xF08A6E, 0xB9544A}},
                               0xFFE08A};
    Random& random = scene.random;
    scene.Sheet(scene.Mountains(540, 190, 3), kMoss, 1, 170);
    scene.Sheet(scene.Mountains(570, 110, 4), kMoss, 0.8f, 120);
    Ridge ridge = scene.Hills(590, 612, 580, 6);
    // The steps are drawn across the whole width, but between 180 and 470 nothing is planted,
    // which leaves the view to the mountains open. None of this depends on the level, so the
    // bamboo is the same at each.
    for (float x = -100; x < 760; x += random.Between(15, 24))
        if (x < 180 || x > 470)
            Bamboo(scene.pen.Far(0.6f).At(x, ridge(x) + 8, 0.55f), random.Between(250, 400),
                   random.Around(0, 26), random);
    scene.Sheet(ridge, kMoss, 0.5f, 260);
    Pen near = scene.pen.Far(0.2f);
    // The blossoming trees come before the tea house, which may overlap them, and before the
    // ground that covers the feet of both.
    if (level >= 4) {
        CloudTree(near.At(604, 716), 270, {0xF6B2C6, 0xCB7A98, 0xFCD6E0});
        CloudTree(near.At(150, 690), 170, {0xF6B2C6, 0xCB7A98, 0xFCD6E0});
    }
    if (level >= 3) Shade(near.At(470, 706), 190), TeaHouse(near.At(470, 704, 1.6f), 2, 0x4E7C86);
    scene.Sheet(
        scene.Line(
            {{kLeft - 20, 690}, {60, 700}, {220, 712}, {400, 706}, {560, 700}, {kRight + 30, 690}}),
        kMoss, 0.24f, 400);
    // Widens from 40 at the back to 340 in front. The bridge has to be moved along with these
    // points.
    Stream(scene, near,
           {{180, 706, 40},
            {206, 738, 66},
            {300, 786, 110},
            {370, 846, 150},
            {330, 930, 210},
            {280, 1040, 270},
            {300, 1160, 340}},
           0xBFE6E2, 0x5FAFC4, kMoss.close);
    // At scale 2 the width of 104 becomes 208, enough to span the stream, which is 110 wide at 786
    // and about 120 below the bridge.
    if (level >= 2) ArchedBridge(near.At(300, 800, 2), 104, 0xD9604E);
    if (level >= 1) StoneLantern(near.At(532, 832, 1.5f)), StoneLantern(near.At(92, 772, 1.15f));
    if (level >= 4) {
        Pen air = scene.pen.Far(0.1f);
        LanternString(air, {96, 520}, {548, 548}, 40);
    }
    Beds(scene, kPlants,
         {{-50, 850, 120, 0, 2},
          {700, 830, 110, 0, 0},
          {468, 816, 66, 3, 0},
          {36, 822, 92, 1, 0},
          {128, 872, 88, 2, 2},
          {590, 880, 114, 1, 1}},
         level);
    for (int side : {-1, 1})
        for (float in : {-96.f, -66.f, -34.f, -4.f, 22.f})
            Bamboo(scene.pen.At(side < 0 ? in : 640 - in, 1160), random.Between(430, 640) - in * 2,
                   side * -random.Between(4, 34), random);
    scene.Sheet(scene.Hills(1050, 1120, 1050, 7), kMoss, 0, 120);
    constexpr Flower kFlowers[] = {{Flower::Daisies, {0xF4A8C4}}, {Flower::Daisies, {0xFFFFFF}}};
    Border(scene, kFlowers);
}

// Peaceful village: cottages round a well.
void Village(Scene& scene, int level) {
    constexpr Ground kGrass{0x5E7A34, 0x9CB04E, 0xD0CE78, 0xBCCBA6, 0xFFF6B8};
    constexpr Planting kPlants{{0x6BA05A, 0x46784A, 0xA6CF84},
                               {{0xF0858A, 0xB54A62}, {0xF9CF6A, 0xD0923A}, {0x8FA6F0, 0x5468B8}},
                               0xFFF3C9};
    scene.Sheet(scene.Mountains(550, 130, 3), kGrass, 1, 150);
    scene.Sheet(scene.Hills(520, 566, 510, 10), kGrass, 0.8f, 110);
    Ridge ridge = scene.Hills(580, 600, 574, 6);
    scene.BothSides(ridge, 0.55f, 6, 5, [&](Pen at, int i) {
        i % 3 ? RoundTree(at, 58, kPaleGreen) : TallTree(at, 74, kPaleGreen);
    });
    Pen far = scene.pen.Far(0.5f);
    if (level >= 4) {
        Chapel(far.At(334, 606, 1.25f), 0x6C7FA8);
        // The colours hang on the place: the two left of 300 get yellow walls, and the one at 446
        // alone gets a blue roof.
        for (float x : {232.f, 270.f, 402.f, 446.f})
            Cottage(far.At(x, 608, 0.85f), x < 300 ? 0xF7E3B4 : 0xFFF1DC,
                    x > 420 ? 0x6C8FA8 : 0xD97B5B);
    }
    scene.Sheet(ridge, kGrass, 0.5f, 190);
    Ridge green = scene.Hills(664, 690, 660, 5);
    Pen near = scene.pen.Far(0.18f);
    // Naming the first pair gives the list its type, so the others can do without.
    for (const auto& [x, size] :
         {std::pair{20.f, 190.f}, {620.f, 210.f}, {-60.f, 230.f}, {706.f, 200.f}})
        RoundTree(near.At(x, 724), size,
                  x > 0 && x < 100 ? Tones(0xE9B04E, 0xB8763A, 0xF8D68C) : kGreen);
    // Both cottages come before the `green` sheet, which hides the bottom of their walls.
    if (level >= 3) Cottage(near.At(470, 716, 2.5f), 0xFFF1DC, 0xD97B5B);
    if (level >= 2) Cottage(near.At(136, 706, 1.9f), 0xF7DDA6, 0x6C8FA8);
    scene.Sheet(green, kGrass, 0.25f, 400);
    Meadowful(scene, kPlants, 720, 1040, level);
    Road(near,
         {{474, 706, 34},
          {440, 750, 60},
          {350, 800, 90},
          {320, 880, 130},
          {330, 980, 190},
          {330, 1150, 280}},
         0xF3DFB4);
    // Has to follow the road, as it stands at the road's edge and would be painted over.
    if (level >= 3) Shade(near.At(300, 792), 130), Fountain(near.At(300, 792, 1.5f));
    if (level >= 1) Bench(near.At(110, 806, 1.2f)), Fence(near.At(500, 790, 1.1f), 240);
    if (level >= 4) Lantern(near.At(224, 838, 1)), Lantern(near.At(442, 822, 1));
    // Some beds arrive together with their house: those at 388 and 556 with the right cottage at
    // level 3, the one at 76 with the left cottage at level 2.
    Beds(scene, kPlants,
         {{556, 732, 62, 3, 2},
          {76, 726, 58, 2, 1},
          {388, 736, 50, 3, 0},
          {36, 822, 96, 1, 0},
          {640, 846, 120, 0, 0},
          {-40, 850, 120, 0, 2},
          {170, 878, 90, 2, 2},
          {538, 876, 100, 1, 1}},
         level);
    scene.Sheet(scene.Hills(1040, 1112, 1040, 6), kGrass, 0, 120);
    constexpr Flower kFlowers[] = {{Flower::Tulips, {0xF0858A, 0xB54A62, 0xFCBBB4}},
                                   {Flower::Daisies, {0xF9CF6A}}};
    Border(scene, kFlowers, {0x4E7E46, 0x2F5E40, 0x7DB068});
}

// Purple dawn: lavender in rows to the horizon.
void Lavenderland(Scene& scene, int level) {
    constexpr Ground kField{0x4A3A7A, 0x8C74B4, 0xC4A8D4, 0xB4A9D6, 0xFBE4E6};
    constexpr Planting kPlants{{0x6F8AA0, 0x485C80, 0xA6BCC6},
                               {{0xB48AE6, 0x7450AE}, {0xF6A8C4, 0xBE6A96}, {0xFFF3F6, 0xCFB8DC}},
                               0xFFE08A};
    scene.Sheet(scene.Mountains(540, 170, 3), kField, 1, 160);
    scene.Sheet(scene.Hills(510, 560, 500, 10), kField, 0.8f, 110);
    if (level >= 4)
        Balloon(scene.pen.Far(0.35f).At(430, 330, 1), 0xA578C2),
            Balloon(scene.pen.Far(0.55f).At(250, 270, 0.6f), 0xF0917A);
    Ridge ridge = scene.Hills(584, 600, 578, 5);
    scene.BothSides(ridge, 0.6f, 6, 6, [&](Pen at, int i) {
        TallTree(at, 52 + 10 * (i % 3), {0x7C7AA6, 0x58568A, 0xA9A4C8});
    });
    Pen far = scene.pen.Far(0.45f);
    if (level >= 3) Ruin(far.At(410, 612, 1.7f), {0xF1E2E6, 0xB09AC0, 0xFFF6F2});
    scene.Sheet(ridge, kField, 0.45f, 420);
    // Rows that meet at the horizon.
    Pen rows = scene.pen.Far(0.2f);
    // Each row runs from `top` at the horizon to `low` in front. The rows are 17 apart far off and
    // 108 near by, which gives the depth. Row 0 is left out, because the road runs there.
    for (int i = -9; i <= 9; ++i) {
        if (i == 0) continue;
        float top = 330 + i * 17, low = 320 + i * 108;
        std::vector<Path::Step> steps;
        // The limit is a little above 1 so that the last step, t = 1, is surely taken.
        for (float t = 0; t <= 1.01f; t += 0.125f)
            steps.push_back({top + (low - top) * t * t, 618 + 500 * t, 5 + 70 * t * t});
        // Odd rows are light. For negative odd rows the remainder is -1, which also counts as
        // true.
        bool light = i % 2;
        rows.Fill(Path::Ribbon(steps), light ? 0x9A78CC : 0x7F62B4, 0.75f);
        for (int plant = 0; plant < 40; ++plant) {
            // The same curve as the ribbon's, so the plants stay on their row; change both
            // together. They begin at t = 0.16, 698 down, and grow in size from about 5 to 33.
            // Further back the bare ribbon has to do.
            float t = 0.16f + 0.84f * plant / 40, x = top + (low - top) * t * t,
                  size = 4 + 30 * t * t;
            rows.Own(0.4f)
                .At(x + scene.random.Around(0, size * 0.4f), 618 + 500 * t)
                .Lit(Path::Ellipse({0, -size * 0.2f}, size * 0.62f, size * 0.5f),
                     light ? Tones(0xB794E6, 0x7E5CB8, 0xD9C4F8)
                           : Tones(0x9C7AD6, 0x684AA4, 0xC3A8F0),
                     -1, -size * 0.08f);
        }
    }
    Pen near = scene.pen.Far(0.12f);
    // Follows the gap left by row 0, from 330 at the horizon to 320 in front, and covers the inner
    // edges of its neighbours.
    Road(rows, {{330, 616, 8}, {329, 680, 18}, {327, 760, 40}, {324, 880, 84}, {320, 1150, 200}},
         0xF3D6CE);
    Shade(near.At(86, 800), 190);
    CloudTree(near.At(86, 800), 330, {0xC49AD8, 0x8A62AE, 0xE4C8F0});
    if (level >= 2) Swing(near.At(150, 778, 1.15f), 130);
    if (level >= 1) Bench(near.At(530, 800, 1.3f)), Beehive(near.At(604, 770, 1), 0xF5B54A);
    if (level >= 4) {
        for (Point lamp : {Point{252, 800}, {398, 800}})
            Lantern(near.At(lamp.x, lamp.y, 1.05f));
        LanternString(near, {200, 560}, {374, 494}, 34);
    }
    Beds(scene, kPlants,
         {{-50, 850, 120, 0, 0},
          {690, 840, 120, 0, 1},
          {474, 828, 66, 3, 1},
          {30, 836, 100, 1, 1},
          {168, 882, 86, 2, 0},
          {572, 878, 108, 1, 2}},
         level);
    scene.Sheet(scene.Hills(1050, 1116, 1050, 6), kField, 0, 120);
    constexpr Flower kFlowers[] = {{Flower::Lavenders, {0xB08ADA}}, {Flower::Tulips, {0xF2A0B4}}};
    Border(scene, kFlowers, {0x4A5A86, 0x2E3A66, 0x7C8CB4});
}

// Snow castle: winter roses below its walls.
void Snowland(Scene& scene, int level) {
    constexpr Ground kSnow{0xA9BFE2, 0xBCCDEA, 0xD0DCF1, 0xA9BADD, 0xFFFFFF};
    constexpr Planting kPlants{{0x7FB0B8, 0x52808F, 0xBADDE0},
                               {{0xF08AA0, 0xB5506E}, {0xFFFFFF, 0xB8C6E6}, {0x8FA6F0, 0x5A6EC0}},
                               0xFFE08A};
    constexpr Tones kFarPine{0xA3BFD0, 0x7F9FB6, 0xC9DCE6}, kPine{0x7FA9B8, 0x54808F, 0xB4D3D8};
    scene.Sheet(scene.Mountains(540, 210, 3), kSnow, 0.95f, 170);
    scene.Sheet(scene.Hills(520, 566, 512, 9), kSnow, 0.75f, 110);
    // Highest round 340, where the castle stands. The pines, the castle and the snow in front of
    // them all go by this line.
    Ridge ridge = scene.Line({{kLeft - 20, 600},
                              {60, 604},
                              {170, 590},
                              {260, 552},
                              {340, 530},
                              {430, 534},
                              {520, 572},
                              {620, 600},
                              {kRight + 30, 600}});
    scene.BothSides(ridge, 0.5f, 6, 5,
                    [&](Pen at, int i) { SnowPine(at, 64 + 12 * (i % 3), kFarPine); });
    Pen far = scene.pen.Far(0.32f);
    // The castle appears at level 2 and grows at level 3 on the same spot. Its place is about 16
    // below the crest, so the sheet painted next hides its foot at both sizes.
    if (level >= 2) Castle(far.At(346, 546, level >= 3 ? 2.3f : 1.5f), 0x6E84C4);
    scene.Sheet(ridge, kSnow, 0.45f, 230);
    Pen near = scene.pen.Far(0.15f);
    Road(near,
         {{346, 542, 20},
          {366, 590, 34},
          {420, 650, 52},
          {400, 730, 80},
          {320, 820, 120},
          {300, 940, 180},
          {330, 1150, 260}},
         0xE4ECFA);
    // Only a line for the pines to stand on: no sheet is painted along it, so the road above stays
    // visible.
    Ridge bank = scene.Hills(690, 740, 680, 5);
    scene.BothSides(bank, 0.2f, 3, 3,
                    [&](Pen at, int i) { SnowPine(at, 150 + 26 * (i % 3), kPine); });
    // The lamps by the upper road are smaller, 0.7 against 1.15 for the near pair, to match the
    // distance.
    if (level >= 4)
        for (Point lamp : {Point{330, 640}, {470, 640}})
            Lantern(near.At(lamp.x, lamp.y, 0.7f));
    if (level >= 3) Shade(near.At(220, 792), 130), Fountain(near.At(220, 792, 1.45f));
    if (level >= 1) Snowman(near.At(512, 812, 1.5f));
    if (level >= 4) {
        for (Point lamp : {Point{120, 806}, {424, 806}})
            Lantern(near.At(lamp.x, lamp.y, 1.15f));
        Deer(near.At(590, 752, 0.95f));
    }
    Beds(scene, kPlants,
         {{-50, 850, 120, 0, 1},
          {690, 830, 120, 0, 2},
          {34, 826, 96, 1, 0},
          {404, 858, 70, 3, 0},
          {142, 872, 86, 2, 2},
          {590, 862, 108, 1, 1}},
         level);
    scene.Sheet(scene.Hills(900, 960, 900, 6), kSnow, 0.13f, 420);
    // Comes after the garden but before the mounds and bushes in the corners, which therefore
    // cover it.
    scene.Falling(70, 0xFFFFFF, 1);
    for (int side : {-1, 1}) {
        for (float in : {-90.f, -30.f, 60.f})
            scene.pen.Lit(
                Path::Ellipse({side < 0 ? in : 640 - in, 1166}, 92 - in * 0.3f, 62 - in * 0.3f),
                {0xEEF3FC, 0xA9BEDF, 0xFFFFFF}, -4, -4);
        FlowerBush(scene, scene.pen.At(side < 0 ? 8 : 632, 1150), 128, kPlants.leaves,
                   kPlants.petals[side < 0 ? 0 : 2], kPlants.eye);
    }
}

// Seaside town: painted houses round a small harbour.
void Seaside(Scene& scene, int level) {
    constexpr Ground kHills{0x3E6E62, 0x6A9C80, 0x9CC2A0, 0xA4B8C8, 0xF2ECC4},
        kPaving{0xDDB08E, 0xEFCFAE, 0xF3DCBE, 0xE8D8CC, 0xFFF3DF};
    constexpr Planting kPlants{{0x4C9069, 0x2F6C54, 0x7DB87D},
                               {{0xF2788C, 0xB9446A}, {0xF9C04E, 0xC98A3E}, {0xB9A0F0, 0x7E68B8}},
                               0xFFF3C9};
    constexpr Colour kWalls[] = {0xF3B8A4, 0xF7DDA6, 0xA9CFD2, 0xF6F0E0, 0xE6A07E};
    Random& random = scene.random;
    scene.Sheet(scene.Hills(470, 560, 440, 10), kHills, 0.85f, 130);
    scene.Water(560, 0xB4DAD8, 0x3F8AA6);
    Pen far = scene.pen.Far(0.35f);
    // Sets houses side by side from `left` until `right` is reached; the last one may reach past
    // it. Working from the left means that a longer quay begins with the same houses as a shorter
    // one, given the same state of the generator.
    auto quay = [&](float left, float right, float y, float scale) {
        float x = left;
        for (int i = 0; x < right; ++i) {
            float breadth = random.Between(48, 66);
            // The reflection of the house in the water: nine bars in the colour of its wall, each
            // shifted a little, fading from 0.4 to about 0.04 with the distance from the quay.
            for (int stripe = 0; stripe < 9; ++stripe)
                far.Fill(Path::Box(x + random.Around(0, 5), y + 10 + stripe * 8 * scale,
                                   breadth * scale, 4.2f * scale, 2),
                         kWalls[i % 5], 0.4f * (1 - stripe / 9.0f));
            TownHouse(far.At(x, y, scale), breadth, random.Between(84, 130), kWalls[i % 5],
                      0xC96A50, 0.35f, random);
            x += breadth * scale;
        }
        // Measured from where the houses really ended, not from `right`, so the wall juts out by 8
        // on both sides. Painted last, it covers the foot of the houses.
        far.Lit(Path::Box(left - 8, y - 3, x - left + 16, 12 * scale), {0xD6C8C0, 0x8F8496}, 0, -4);
    };
    const Random before = random;   // More houses shall change nothing else.
    quay(-120, level >= 2 ? 236 : 130, 596, 0.86f);
    // The longer row takes more draws, so without this everything random after it would change at
    // level 2.
    random = before;
    if (level >= 3) {
        // The pier under the lighthouse; its top is at 640, just above the lighthouse's place at
        // 644, so the tower has to come second.
        far.Lit("M420 640H780V662H408C410 650 412 642 420 640Z", {0xC4BAC0, 0x8A8298, 0xE0D8DA}, -2,
                -3);
        Lighthouse(far.At(500, 644, 1.7f), 0xD9604E, true);
    }
    if (level >= 2) Sailboat(scene.pen.Far(0.15f).At(326, 686, 1.15f), 0xF0917A);
    if (level >= 4)
        Sailboat(scene.pen.Far(0.35f).At(420, 610, 0.6f), 0xFFC23D),
            Rowboat(scene.pen.Far(0.1f).At(140, 706, 1), 0x4F8FA8);
    // The gulls fill the empty right side of the sky until the lighthouse stands there.
    if (level < 3) Gulls(scene.pen.Far(0.4f).At(440, 300), 4);
    scene.Sheet(Ridge({{kLeft - 20, 742}, {kRight + 30, 742}}), kPaving, 0.15f, 420);
    Pen near = scene.pen.Far(0.05f);
    for (int row = 0; row < 9; ++row) {   // Paving stones, larger towards the viewer.
        // The square makes each row deeper than the one before: the rows begin at 760, 774.4,
        // 799.6 and so on.
        float y = 760 + 9 * row + 5.4f * row * row, gap = 46 + row * 15.0f;
        near.Line(Path().Move({kLeft, y}).Line({kRight, y}), 0xA47A6A, 2, 0.2f);
        // Odd rows are shifted by half a stone, so that the joints don't run through. Starting
        // twelve stones left of the middle keeps the pattern centred on 320.
        for (float x = 320 - gap * 12 + (row % 2) * gap / 2; x < kRight; x += gap)
            near.Line(
                Path().Move({x, y}).Line({320 + (x - 320) * 1.05f, y + 9 + 5.4f * (2 * row + 1)}),
                0xA47A6A, 2, 0.2f);
    }
    // Two pieces with a gap between them, which leaves the view of the harbour open.
    Balustrade(near.At(kLeft - 20, 776), 236), Balustrade(near.At(530, 776), 240);
    if (level >= 1) Bench(near.At(480, 836, 1.3f));
    if (level >= 4) {
        for (Point lamp : {Point{122, 812}, {536, 812}})
            Lantern(near.At(lamp.x, lamp.y, 1.3f));
        Bunting(near, {124, 706}, {534, 706}, 52);
    }
    if (level >= 3) Shade(near.At(228, 852), 90), Parasol(near.At(230, 850, 1.4f), 0x4FA8AC);
    Beds(scene, kPlants,
         {{-50, 850, 120, 0, 1},
          {700, 836, 120, 0, 2},
          {30, 838, 104, 1, 0},
          {392, 840, 66, 3, 0},
          {136, 880, 88, 2, 2},
          {590, 872, 110, 1, 1}},
         level);
    for (int side : {-1, 1}) {
        for (float in : {-80.f, 8.f})
            FlowerBush(scene, scene.pen.At(side < 0 ? in : 640 - in, 1152), 150 - in * 0.3f,
                       kPlants.leaves, kPlants.petals[(int(in) & 1) + (side > 0)], kPlants.eye);
    }
}

// What sets one garden apart: the function that paints it and the name of the mood for its sky and
// light.
struct Garden {
    void (*paint)(Scene& scene, int level);
    std::string_view mood;
};

// The place in this list is the garden's number, which also sets its seed, so another order would
// change the pictures.
constexpr Garden kPlaces[] = {{Beach, "noon"},        {Valley, "morning"},    {Trail, "mint"},
                              {Village, "afternoon"}, {Lavenderland, "rose"}, {Snowland, "frost"},
                              {Seaside, "sunset"}};

}   // namespace

// `number` has to be 0 to 6, as it is used as an index without a check. Things arrive at levels 1
// to 4; level 0 is the bare garden with its first beds.
Picture PaintGarden(int number, int level, int width) {
    const Garden& garden = kPlaces[number];
    // Found by name, so each mood in kPlaces has to be spelled as in AllMoods(): the pointer is
    // used below without a test.
    const Mood* mood = nullptr;
    for (const Mood& each : AllMoods())
        if (each.name == garden.mood) mood = &each;
    // Depends on the number alone, not on the level, so a garden starts from the same random state
    // at each level and grows without being rearranged.
    uint64_t seed = 40 + number * 10;
    // Tries each seed on a fresh generator and keeps the first one whose opening draw says no.
    while (Random(seed).Chance(0.5f))
        ++seed;   // Gardens never trade their sides.
    // The height follows from the width by the canvas's proportions; the product is taken in 64
    // bits so that a large width can't overflow it.
    Picture picture(width, int(int64_t(width) * kHeight / kWidth));
    Scene scene(picture, *mood, seed);
    scene.pen = scene.pen.Free();
    scene.Sky();
    scene.Clouds(6);
    garden.paint(scene, level);
    return picture;
}

}   // namespace Painting
