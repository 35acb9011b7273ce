/*
 * Paints rolling country in spring, autumn or heather colours. `Hills` sets the background, lets
 * the scene choose one of four compositions for the middle distance and closes with bushes, the
 * nearest ground and the flower border. The compositions repeat one pattern: make a ridge, stand
 * trees and buildings on it, then paint its sheet so that the ground covers their feet. The
 * distance passed along falls from 1 at the mountains to 0 at the front, and a new layer has to
 * fit into both that order and the paint order.
 */
#include <tuple>
#include <utility>

#include "tools/painter/animals.h"
#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// `flowers` must keep three entries: `Blooms` picks with i % 3 and `Crest` with `Story(3)`.
// `leaves` goes to the border, not to a tree.
struct Region {
    Ground ground;
    Tones far, middle, near, leaves;   // Of trees, from the distance to the foreground.
    Flower flowers[3];
};

constexpr Region kRegions[] = {
    // Spring.
    {.ground = {0x33705A, 0x4F9473, 0x83BB92, 0x8DB2BA, 0xF2EDA4},
     .far = kPaleGreen,
     .middle = kGreen,
     .near = kDeepGreen,
     .leaves = kDarkGreen,
     .flowers = {{Flower::Daisies, {0xFFFFFF}},
                 {Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}},
                 {Flower::Poppies, {0xF08A6E}}}},
    // Autumn.
    {.ground = {0x7A5A3C, 0xB4844A, 0xDDB468, 0xB5A9A8, 0xFBE7A8},
     .far = {0xDDA86A, 0xB37C5C, 0xF2CC92},
     .middle = {0xE08E4C, 0xAE5E40, 0xF5B878},
     .near = {0xC9683E, 0x8E4438, 0xEB9866},
     .leaves = {0x6E5A3A, 0x47403A, 0x9A7E4C},
     .flowers = {{Flower::Daisies, {0xF6A24E}},
                 {Flower::Daisies, {0xC9A2E0}},
                 {Flower::Tulips, {0xE46A52}}}},
    // Heather.
    {.ground = {0x46406E, 0x7C6BA6, 0xB3A4CC, 0xA6ADCE, 0xF4E4E8},
     .far = {0xA9BFA8, 0x7F9C92, 0xC9D6B8},
     .middle = {0x7FAE92, 0x56887A, 0xA9CBA4},
     .near = {0x5E9A80, 0x3F7468, 0x8DBB94},
     .leaves = {0x3F5E70, 0x2A4258, 0x6A8A94},
     .flowers = {{Flower::Lavenders, {0xC08AE0, 0x8A5AB0, 0xDDB6F2}},
                 {Flower::Bells, {0xE59AD0, 0xA8629E, 0xF6C6E6}},
                 {Flower::Daisies, {0xFFFFFF}}}},
};

// Each tree draws its size once, 0.75 to 1.2 of `height`. Numbers 1, 4, 7 and so on become tall
// trees, another fifth higher, which breaks up the row.
void Grove(Scene& scene, const Ridge& ridge, float distance, int left, int right, float height,
           const Tones& leaves) {
    scene.BothSides(ridge, distance, left, right, [&](Pen at, int i) {
        float size = height * scene.random.Between(0.75f, 1.2f);
        i % 3 == 1 ? TallTree(at, size * 1.2f, leaves) : RoundTree(at, size, leaves);
    });
}

// Flowers in the grass on both sides, off the letters.
void Blooms(Scene& scene, const Region& region, const Ridge& slope) {
    Random& random = scene.random;
    for (int i = 0; i < 70; ++i) {
        // The product of two random numbers is mostly small, so the flowers crowd towards the
        // outside. `in` runs from -90 to 120, hence the left ones stop at 120, the right ones
        // start at 520, and the middle stays free.
        float in = random.Unit() * random.Unit() * 210 - 90, x = i % 2 ? in : 640 - in;
        scene.pen.Own(0.35f)
            .At(x, slope(x) + 16 + random.Unit() * 80)
            .Fill(Path::Circle({0, 0}, random.Between(2.4f, 4.2f)),
                  region.flowers[i % 3].petals.base, 0.9f);
    }
}

// One hill stands out, and a way leads up to who lives there.
void Homestead(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(606, 620, 600, 8);
    Grove(scene, ridge, 0.65f, 6, 5, 46, region.far);
    scene.Sheet(ridge, region.ground, 0.62f, 160);

    // The hill is made first because the house needs its height, but painted only after the house
    // and its trees, to cover their feet.
    Ridge hill = scene.Line({{kLeft - 20, 730},
                             {40, 716},
                             {160, 680},
                             {280, 620},
                             {380, 582},
                             {480, 580},
                             {590, 622},
                             {kRight + 30, 690}},
                            4);
    Pen home = scene.AtEdge(0.42f, 426, hill);
    // The trees sink with the square of their distance from the house, as the round hilltop does:
    // 12.8 at -66, 11.3 at 62 and 24.9 at 92.
    for (const auto& [x, height] : {std::pair{-66.f, 92.f}, {62.f, 112.f}, {92.f, 76.f}})
        RoundTree(home.At(x, x * x / 340), height * random.Between(0.9f, 1.1f), region.middle);
    switch (scene.Story(4)) {
        case 0:
            Cottage(home.At(0, 0, 1.75f));
            break;
        case 1:
            Windmill(home.At(0, 0, 1.3f), 0xD97B5B, random.Between(0, 90));
            break;
        case 2:
            Barn(home.At(0, 0, 1.25f));
            break;
        default:
            Chapel(home.At(-4, 0, 1.15f));
            break;
    }
    scene.Sheet(hill, region.ground, 0.44f, 340);
    // Road, lanterns, fence and sheep share this pen, so they stay together on whichever side the
    // scene puts them.
    Pen far = scene.Turned(0.25f);
    // Starts just under the house, which stands at x = 426, and widens from 16 to 250. It has to
    // follow the sheet of the hill, which would cover it.
    Road(far,
         {{428, 590, 16},
          {466, 618, 22},
          {526, 654, 34},
          {572, 706, 50},
          {586, 776, 66},
          {572, 860, 86},
          {540, 970, 120},
          {470, 1060, 176},
          {420, 1160, 250}},
         scene.Earth(Mix(region.ground.fade, 0xEBCF9E, 0.55f)));
    Lantern(far.At(536, 714, 0.5f)), Lantern(far.At(634, 846, 0.8f));
    Fence(far.At(-130, 752, 0.75f), 260);
    Sheep(far.At(70, 790)), Sheep(far.At(14, 806, 0.9f));
    Blooms(scene, region, hill);
    for (const auto& [x, height] : {std::pair{-70.f, 230.f}, {6.f, 170.f}})
        RoundTree(scene.AtEdge(0.1f, x, 960), height * random.Between(0.9f, 1.1f), region.near);
    RoundTree(scene.AtEdge(0.1f, 676, 980), 220, region.near);
}

// A village lies between the slopes, where the brook runs.
void Village(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Ridge ridge = scene.Hills(596, 632, 584, 7);
    Grove(scene, ridge, 0.62f, 7, 7, 46, region.far);
    scene.Sheet(ridge, region.ground, 0.6f, 120);
    Ridge floor = scene.Hills(664, 660, 652, 4);
    // The houses share the height of this one point instead of following the ridge; that works
    // because the valley floor is almost level.
    Pen square = scene.AtEdge(0.45f, 330, floor);
    constexpr Colour kRoofs[] = {0xD97B5B, 0x6C8FA8, 0xC9704E, 0x8A7A9C};
    // One choice settles both the roofs and the main building: odd gives a chapel, even a castle.
    const int first = scene.Story(4);
    for (const auto& [x, size] :
         {std::pair{-128.f, 0.8f}, {-84.f, 0.95f}, {76.f, 1.f}, {120.f, 0.85f}, {164.f, 0.75f}})
        Cottage(square.At(x, 0, size), 0xFFF1DC, kRoofs[(first + int(x + 130) / 40) % 4]);
    first % 2 ? Chapel(square.At(-6, 0, 1.35f)) : Castle(square.At(-6, 0, 0.95f));
    scene.Sheet(floor, region.ground, 0.46f, 900);
    Pen far = scene.Turned(0.3f);
    Stream(scene, far,
           {{216, 668, 14},
            {176, 688, 22},
            {112, 716, 34},
            {66, 764, 50},
            {64, 840, 70},
            {84, 930, 96},
            {70, 1030, 140},
            {20, 1160, 220}},
           0xC6E8E6, 0x5FAAC4, scene.Earth(region.ground.close));
    // After the stream, to span it: the water is 50 wide at y = 764 and 70 at 840, the bridge 110.
    ArchedBridge(far.At(66, 790), 110, 0xF1E6D6);
    const Descent slope{{470, 830}, 190};
    // The trees stand 6 below the top of the slope and are painted before it, so it covers their
    // feet.
    Ridge top = slope.Top();
    for (float x = 540; x < kRight; x += random.Between(44, 74))
        RoundTree(far.At(x, top(x) + 6), random.Between(74, 116), region.middle);
    Hillside(scene, far, slope, region.ground, 0.3f);
    HayBale(scene.AtEdge(0.15f, 590, 850).At(0, 0, 1.1f));
    Sheep(scene.AtEdge(0.15f, 606, 790)), Sheep(scene.AtEdge(0.15f, 560, 802).At(0, 0, 0.9f));
}

// Still water fills the valley.
void Pond(Scene& scene, const Region& region) {
    Ridge ridge = scene.Hills(588, 628, 600, 7);
    Grove(scene, ridge, 0.55f, 5, 4, 62, region.far);
    Pen house = scene.AtEdge(0.48f, 456, ridge);
    // Called twice, for the house and for its reflection. Nothing in it may draw a random value,
    // or the two would differ.
    auto shore = [&](Pen at) {
        RoundTree(at.At(-54, 0), 84, region.far), TallTree(at.At(56, 0), 96, region.far);
        switch (scene.Story(4)) {
            case 0:
                return Cottage(at.At(0, 0, 1.4f), 0xFFF1DC, 0x6C8FA8);
            case 1:
                return Watermill(at.At(0, 0, 1.1f));
            case 2:
                return Barn(at.At(0, 0, 1.1f));
            default:
                // The sails have a fixed angle, unlike in the other compositions: a random one
                // would come out differently in the reflection.
                return Windmill(at, 0x5E86A8, 30);
        }
    };
    shore(house);
    scene.Sheet(ridge, region.ground, 0.52f, 90);
    // The water covers the lower part of the ridge's sheet, and the reflections have to follow it
    // to be seen.
    scene.Water(664, 0xA8DCD8, 0x4E9CB4);
    // Moved down by 52, towards the waterline, and flipped, with the whole group at 0.2.
    shore(house.At(0, 52).Reflected(0.2f));
    Mirror(scene, ridge, 664, scene.mood.light.On(0x3F8A8A, 0.3f), 0.3f);
    Pen boat = scene.AtEdge(0.2f, 72, 790);
    scene.Story(2) ? Rowboat(boat) : Swan(boat);

    Pen pier = scene.Turned(0.05f);
    Jetty(pier, {{520, 806, 40}, {552, 850, 62}, {600, 920, 96}, {660, 1010, 140}});
    // The bank is painted after the jetty and covers its near end.
    Ridge bank = scene.Hills(880, 1010, 940, 8);
    // No trees on the right here; a single one is placed there on the next line.
    Grove(scene, bank, 0.15f, 3, 0, 170, region.near);
    RoundTree(scene.AtEdge(0.15f, 708, bank), 170, region.near);
    scene.Sheet(bank, region.ground, 0.26f, 260);
    Blooms(scene, region, bank);
}

// Poplars follow the crest of a long slope, up to the mill.
void Crest(Scene& scene, const Region& region) {
    Random& random = scene.random;
    // Painted before the hills, so they can hide its lower part. It takes its colour from one of
    // the region's flowers.
    Balloon(scene.AtEdge(0.55f, random.Between(50, 80), random.Between(600, 608)).At(0, 0, 0.5f),
            region.flowers[scene.Story(3)].petals.base);
    Ridge ridge = scene.Hills(590, 622, 600, 8);
    Grove(scene, ridge, 0.65f, 6, 4, 44, region.far);
    scene.Sheet(ridge, region.ground, 0.62f, 170);

    Ridge crest = scene.Line({{kLeft - 20, 792},
                              {40, 770},
                              {160, 720},
                              {290, 668},
                              {400, 632},
                              {510, 612},
                              {620, 606},
                              {kRight + 30, 616}});
    // Eight poplars from x = 150 to 458. Their size grows from 56 to 96 on the way up to the mill
    // at 548, before a random tenth more or less.
    for (float x = 150; x < 470; x += 44) {
        float size = 56 + 0.13f * (x - 150);
        TallTree(scene.AtEdge(0.45f, x, crest), size * random.Between(0.9f, 1.1f), region.middle);
    }
    Pen mill = scene.AtEdge(0.42f, 548, crest);
    // The cottage comes first so that the mill overlaps it.
    Cottage(mill.At(66, 0, 1.1f));
    Windmill(mill.At(0, 0, 1.5f), scene.Story(2) ? 0xD97B5B : 0x5E86A8, random.Between(0, 90));
    scene.Sheet(crest, region.ground, 0.42f, 330);
    // A second fold below the crest, nearer at 0.33; the sheep at 0.3 stand on it and therefore
    // follow.
    scene.Sheet(scene.Line({{kLeft - 20, 850},
                            {60, 836},
                            {200, 834},
                            {340, 850},
                            {480, 850},
                            {620, 812},
                            {kRight + 30, 780}},
                           5),
                region.ground, 0.33f, 260);
    for (const auto& [x, y] : {std::pair{568.f, 720.f}, {610.f, 740.f}, {540.f, 756.f}})
        Sheep(scene.AtEdge(0.3f, x, y).At(0, 0, 0.8f));
    Ridge bank = scene.Hills(930, 960, 900, 8);
    Grove(scene, bank, 0.12f, 3, 2, 180, region.near);
    scene.Sheet(bank, region.ground, 0.24f, 240);
    Blooms(scene, region, bank);
}

}   // namespace

// The remainder picks the palette, so variant 3 is spring again. Mountains and a first range of
// hills lie behind all compositions, at distances 1 and 0.8.
void Hills(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(6);
    // Two to four for the last argument, as the random part adds 0, 1 or 2.
    scene.Sheet(scene.Mountains(564, random.Between(90, 140), 2 + random.Below(3)), region.ground,
                1, 130);
    scene.Sheet(scene.Hills(random.Around(524, 16), 578, random.Around(552, 14), 12), region.ground,
                0.8f, 130);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Crest, Homestead, Pond, Village};
    scene.Composition(kCompositions)(scene, region);

    // The bushes go in before the front sheet, whose ground covers their feet; the border then
    // lies over both.
    for (float x : {-96.f, -4.f, 84.f})
        Bush(scene.pen.At(x, 1052), random.Between(90, 150), region.near);
    scene.Sheet(scene.Hills(1040, 1116, 1050, 8), region.ground, 0, 120);
    Border(scene, region.flowers, region.leaves);
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
