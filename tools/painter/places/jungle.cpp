/*
 * Paints a forest scene from back to front: sky, clouds and far mountains, then one of three
 * compositions, and last a frame of vines and leaves along both edges. The variant picks a
 * palette, which is passed down to the helpers by reference. The compositions stand their trees on
 * a ridge before they lay the ground sheet, because the later sheet hides the feet of the trees;
 * new things need the same order. Positions are written for a picture 640 wide, and some reach
 * past its sides on purpose.
 */
#include <tuple>

#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// The other places have a Region too, with other fields. The unnamed namespace keeps these types
// and their tables apart when the program is linked.
struct Region {
    Ground ground;
    Tones far, near, close;   // Leaves.
    // The table gives two colours here, so the third tone stays at whatever default Tones has.
    Tones bloom;
};

constexpr Region kRegions[] = {
    {.ground = {0x14483E, 0x2A7A5C, 0x6FB77C, 0xA4CFA4, 0xF0F4B0},
     .far = {0x7FBF92, 0x5A9C80, 0xB0DCA8},
     .near = {0x3F9A6E, 0x22685A, 0x7CC98C},
     .close = {0x1F6A58, 0x10424A, 0x4A9A78},
     .bloom = {0xF27A6A, 0xB2445A}},
    {.ground = {0x2A3A5E, 0x4A6A94, 0x86A4BE, 0xB0C4CE, 0xF0ECE0},
     .far = {0x8FB0C8, 0x6A8AAC, 0xBCD4DE},
     .near = {0x4F86A8, 0x345A86, 0x8CBCCB},
     .close = {0x2F5A84, 0x1E3A62, 0x5E8EAC},
     .bloom = {0xF5A84E, 0xC06A4A}},
};

// A leaf like an oar, with a rib and a few tears.
void Oar(Pen pen, float length, const Tones& tones) {
    // The outline is about 100 units tall with its root at the origin and its tip upwards, so a
    // length of 56 means a scale of 0.56. Callers turn the pen to point the leaf.
    pen = pen.At(0, 0, length / 100);
    pen.Lit(
        "M0 0C-4 -10 -24 -26 -24 -52C-24 -78 -10 -94 0 -102C10 -94 25 -78 24 -52C23 -26 5 -10 0 0Z",
        tones, -2.5f, -2.5f);
    pen.Line(
        "M0 0V-96M0 -30L-18 -44M0 -30L18 -44M0 -48L-20 -64M0 -48L20 -64M0 -66L-15 -80M0 -66L15 -80",
        tones.shade, 1.5f, 0.55f);
}

void Woods(Scene& scene, const Region& region, const Ridge& ridge, float distance, int count,
           float height) {
    // Valley's layers at 0.7, 0.52 and 0.34 show the switch: the first gets the far tones, the
    // other two the near ones.
    const Tones& leaves = distance > 0.6f ? region.far : region.near;
    scene.BothSides(ridge, distance, count, count, [&](Pen at, int i) {
        float size = height * scene.random.Between(0.8f, 1.25f);
        // Trees 1, 4 and 7 become palms, a fifth taller than a round tree of the same size would
        // be.
        i % 3 == 1 ? Palm(at, size * 1.2f, scene.random.Around(0, 14), leaves)
                   : RoundTree(at, size, leaves);
    });
}

// A warm valley with an old temple.
void Valley(Scene& scene, const Region& region) {
    for (int layer = 0; layer < 3; ++layer) {
        // The layers start at 606, 702 and 798 while the distance falls from 0.7 to 0.34, so each
        // one is painted over the one behind it.
        float y = 606 + layer * 96, distance = 0.7f - layer * 0.18f;
        Ridge ridge = scene.Hills(y - 30, y + 20 + layer * 16, y - 36, 8);
        Woods(scene, region, ridge, distance, 5 + layer, 78 * (1 + layer * 0.35f));
        if (layer == 1) {
            // The story goes in after this layer's trees and before its sheet, so it stands among
            // the trees with its foot behind the ground.
            Pen story = scene.AtEdge(distance, 512, ridge);
            switch (scene.Story(3)) {
                case 0:
                    Pyramid(story.At(16, 0, 0.8f), 0xD9CBB0);
                    break;
                case 1:
                    StiltHut(story);
                    break;
                default:
                    Elephant(story.At(0, 0, 0.8f));
                    break;
            }
        }
        scene.Sheet(ridge, region.ground, distance - 0.05f, 200);
    }
    scene.Sheet(scene.Hills(930, 990, 920, 9), region.ground, 0.25f, 200);
}

// Water falls from the green into a pool.
void Pool(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge cliff = scene.Line({{kLeft - 20, 602},
                              {60, 598},
                              {170, 592},
                              {280, 594},
                              {380, 582},
                              {500, 568},
                              {620, 572},
                              {kRight + 30, 580}});
    Woods(scene, region, cliff, 0.65f, 8, 70);
    const Ground rock{0x3E5A5A, 0x6A8A84, 0x9CB8A8, 0xB0C8BC, 0xEAF0D8};
    scene.Sheet(cliff, rock, 0.6f, 260);
    const float x = random.Between(496, 514);
    // AtEdge takes x as the composition means it, but the ridge is read where the fall really ends
    // up. With the sides swapped, x 500 lands at 140, so the height has to be read there.
    Pen fall = scene.AtEdge(0.4f, x, cliff(scene.Turned(0).SwapsSides() ? 640 - x : x) + 2);
    Falls(scene, fall, 58, 132);
    Falls(scene, fall.At(-60, 6), 20, 120);
    for (Point ledge : {Point{62, 130}, {98, 134}})
        Bush(fall.At(ledge.x, ledge.y), random.Between(44, 70), region.near);
    Ridge shore = scene.Hills(690, 700, 686, 4);
    // The water comes after the falls so that it covers their foot: a fall from about 570 that is
    // 132 long ends near 702, just below the shore line.
    scene.Sheet(shore, Mix(scene.mood.light.On(0xC4ECE4, 0.2f), scene.mood.mist, 0.3f),
                scene.mood.light.On(0x3F9AA4, 0), scene.mood.light.On(0xF0FCF8, 0.2f), 0.4f, 330);
    // The scene's own pen does not swap sides, so x is mirrored by hand to keep the foam under the
    // fall.
    scene.pen.Own().Soft(Path::Ellipse({fall.SwapsSides() ? 640 - x : x, 706}, 74, 16), 11,
                         scene.mood.light.On(0xF4FCFC, 0.3f), 0.75f);
    Glints(scene, {320, 820}, 260, 20);
    // Tones run base, shade, light, hence near, close, middle from the ground colours.
    const Tones stone{rock.near, rock.close, rock.middle};
    // The first entry fixes the type for the whole list, so its numbers need the f to make a tuple
    // of floats.
    for (const auto& [at, y, width] : {std::tuple{600.f, 730.f, 120.f},
                                       {660.f, 760.f, 150.f},
                                       {30.f, 740.f, 130.f},
                                       {-50.f, 770.f, 160.f},
                                       {86.f, 770.f, 60.f}})
        Boulder(scene.AtEdge(0.3f, at, y), width, stone);
    scene.Story(2) ? Heron(scene.AtEdge(0.1f, 530, 776)) : Flamingo(scene.AtEdge(0.1f, 530, 776));
    Ridge bank = scene.Hills(900, 1040, 880, 9);
    Woods(scene, region, bank, 0.2f, 3, 170);
    scene.Sheet(bank, region.ground, 0.25f, 220);
}

// Steps lead up to a temple that the forest has kept.
void Temple(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(580, 620, 574, 8);
    Woods(scene, region, ridge, 0.7f, 7, 74);
    scene.Sheet(ridge, region.ground, 0.65f, 150);
    // The 194 matches the height of the building, whose roof ends at -194 further down.
    Pen temple = scene.AtEdge(0.4f, random.Between(380, 410), 642).Below(194);
    constexpr Tones kOldStone{0xC9C2A8, 0x8E8E88, 0xE9E2C8};
    for (int step = 0; step < 6; ++step) {   // From the ground up.
        // Half widths shrink from 168 to 48 and each step rises by 25. The boxes are 27 high, so
        // each overlaps the one below by 2 and no gap shows.
        float half = 168 - 24 * step, y = -25.0f * step;
        temple.Lit(Path::Box(-half, y - 25, 2 * half, 27, 2), kOldStone, -2, -3);
    }
    // Each bush sits 12 in from the end of its step and on top of it: step 4 is 72 wide to each
    // side, so its bush is at 60, at height -125.
    for (const auto& [step, side, size] :
         {std::tuple{0, 1, 34.f}, {1, -1, 26.f}, {2, 1, 24.f}, {4, -1, 20.f}})
        Bush(temple.At(side * (156 - 24.0f * step), -25.0f * step - 25), size, region.near);
    temple.Lit("M-30 -148V-184H30V-148Z", kOldStone, -3, 0);
    temple.Lit("M-40 -182H40V-194H-40Z", kOldStone, -2, -2);
    temple.Own(0.6f).Fill("M-9 -148V-172H9V-148Z", 0xFFC95A);
    temple.Lit("M-34 2L-17 -150H17L34 2Z", {0xDDD6BC, 0x9E9C92}, -2, 0);   // The stairs.
    for (int stair = 0; stair < 17; ++stair) {
        // The half width narrows with the height, from 34 at the ground towards 17 at the top, so
        // the lines stay within the sloping sides of the stairs.
        float t = stair / 17.0f, half = 34 - 17 * t;
        temple.Line(Path().Move({-half, -152 * t}).Line({half, -152 * t}), kOldStone.shade, 1.8f,
                    0.6f);
    }
    scene.Sheet(scene.Hills(634, 644, 630, 4), region.ground, 0.42f, 300);
    Road(scene.Turned(0.25f),
         {{396, 644, 26}, {390, 720, 56}, {320, 850, 110}, {300, 960, 160}, {330, 1160, 280}},
         scene.Earth(Mix(region.ground.fade, 0xC9C2A8, 0.5f)));
    for (Point torch : {Point{300, 652}, {490, 652}})
        Campfire(scene.AtEdge(0.2f, torch.x, torch.y).At(0, 0, 0.4f));
    Elephant(scene.AtEdge(0.2f, 566, 780));
    Ridge bank = scene.Hills(880, 1000, 900, 9);
    Woods(scene, region, bank, 0.2f, 3, 180);
    // This edge dips to 1140 in the middle and climbs to about 900 at the sides, which leaves the
    // road open.
    scene.Sheet(scene.Line({{kLeft - 20, 880},
                            {0, 900},
                            {90, 960},
                            {180, 1060},
                            {320, 1140},
                            {460, 1060},
                            {560, 960},
                            {640, 910},
                            {kRight + 30, 900}}),
                region.ground, 0.22f, 200);
}

// Vines hang in from above, most of them only on tall screens; big leaves stand below.
void Frame(Scene& scene, const Region& region) {
    Random& random = scene.random;
    for (int side : {-1, 1}) {
        // Distances are given inwards from the nearer side, so -58 means 698 on the right.
        // Multiplying angles by side mirrors the lean as well.
        auto x = [&](float in) { return side < 0 ? in : 640 - in; };
        for (Point end : {Point{-58, 60}, {-92, 190}, {-44, -130}}) {
            // The vine starts at kTop, so its length is the wanted end less kTop. A reach under 30
            // gets no leaves at all.
            float reach = end.y + random.Around(0, 30) - kTop;
            Pen vine = scene.pen.At(x(end.x), kTop);
            vine.Line(
                Path().Move({0, 0}).Curve({18, reach * 0.3f}, {-18, reach * 0.7f}, {0, reach}),
                region.close.shade, 4);
            for (float y = 30; y <= reach; y += 34) {
                // Leaves alternate: y 30 gives -1, y 64 gives 1, y 98 gives -1 again. With a reach
                // of 100 the one at 98 is the last.
                float across = int(y / 34) % 2 ? 1 : -1;
                if (y + 34 > reach) across = 0.1f;   // The last leaf hangs straight.
                Oar(vine.At(0, y, 1, 180 - across * random.Between(44, 66)), random.Between(56, 76),
                    random.Chance(0.5f) ? region.close : region.near);
            }
        }
        for (int i = 0; i < 4; ++i) {
            // Roots stand at -90, -38, 14 and 66, and each leaf inwards is 36 shorter, which keeps
            // the middle of the picture clear.
            float in = -90 + i * 52.0f;
            Oar(scene.pen.At(x(in), 1180, 1, side * random.Between(-20, 26)),
                random.Between(210, 270) - i * 36, region.close);
        }
        for (int i = 0; i < 3; ++i) {
            Oar(scene.pen.At(x(-70 + i * 60.0f), 1190, 1, side * random.Between(-34, 10)),
                random.Between(130, 180) - i * 14, region.near);
        }
        Pen bright = scene.pen.Own(0.5f).At(x(random.Between(96, 112)), 1130, 1.2f, side * -10);
        // The outer petals come first, so the upright one lies on top.
        for (float turn : {-70.f, 70.f, -38.f, 38.f, 0.f})
            bright.At(0, 0, 1, turn)
                .Lit("M0 0C-9 -10 -7 -30 0 -38C7 -30 9 -10 0 0Z", region.bloom, -1.4f, -1.4f);
    }
    // Chapters 1, 4, 7 and so on get the bird. It is painted last, over the branch and its leaves.
    if (scene.chapter % 3 == 1) {   // Somebody sits on a branch.
        Pen branch = scene.Turned(0.05f).At(612, 800);
        branch.Line("M120 -30C60 -14 10 -8 -46 -12M30 -9L4 -34", region.close.shade, 9);
        Oar(branch.At(-40, -12, 1, -70), 54, region.near),
            Oar(branch.At(6, -32, 1, -20), 48, region.near);
        Toucan(branch.At(8, -14, 1.05f));
    }
}

}   // namespace

// Big leaves frame what the forest hides.
void Jungle(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(580, scene.random.Between(120, 180), 3), region.ground, 0.95f, 170);
    // Composition needs functions of one shape, so a new scene takes this signature and an entry
    // here.
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Pool, Valley, Temple};
    scene.Composition(kCompositions)(scene, region);
    Frame(scene, region);
    if (scene.mood.dark) scene.Fireflies(18);
}

}   // namespace Painting
