/*
 * Paints a mountain valley from back to front, so that later layers cover earlier ones. Alps picks
 * a set of colours, paints the sky, hands over to one of three compositions and ends with the
 * nearest slope, the flowers and, in the dark, fireflies. The compositions share Peak for the
 * mountains and Pines for the trees. What stands on a ridge is painted before that ridge's sheet,
 * which then covers its foot. Places and sizes vary through the scene's one random source, so an
 * added or moved draw can change the ones after it.
 */
#include <cmath>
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

// The colours of one world. Both grounds serve the composition, `pasture` also the closing slope,
// and the flowers go to Border.
struct Region {
    Ground rock, pasture;
    Flower flowers[3];
};

constexpr Region kRegions[] = {
    {.rock = {0x5A6E8C, 0x8398B4, 0xA6B8CE, 0xA3B6D0, 0xEEF0F0},
     .pasture = {0x33705A, 0x5BA476, 0x9CCB8A, 0xA9C8A8, 0xF4F2B4},
     .flowers = {{Flower::Bells, {0x6F8AE8, 0x4458B0, 0xAFC0FA}},
                 {Flower::Daisies, {0xFFFFFF}},
                 {Flower::Poppies, {0xF6B84E}}}},
    {.rock = {0x7A5A78, 0xA8849A, 0xCBAAB4, 0xBFAEC6, 0xF8E6DC},
     .pasture = {0x5A6A3E, 0x9CA658, 0xD0C880, 0xC4C4A4, 0xFBF0BC},
     .flowers = {{Flower::Lavenders, {0xA586DE}},
                 {Flower::Daisies, {0xF9C04E}},
                 {Flower::Tulips, {0xE8708A}}}},
    {.rock = {0x6A6660, 0x9A948C, 0xBEB8B0, 0xB6BCC6, 0xF2EEE4},
     .pasture = {0x4A7A3E, 0x82B45A, 0xBBD684, 0xBFD0A8, 0xFAF6B4},
     .flowers = {{Flower::Daisies, {0xF9C04E}},
                 {Flower::Poppies, {0xEC6A5A}},
                 {Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}}},
};

// A sharp mountain in two planes, its top white.
void Peak(Scene& scene, Pen pen, const Ground& rock, Point top, float width, float distance) {
    // From here on the pen knows the distance too; the colours below are still worked out with
    // `distance` by hand, as they are mixed further with mist and sky.
    pen = pen.Far(distance);
    // The foot is fixed, so a higher top makes a taller mountain, not a raised one. `at` takes
    // shares of width and height: with the top at {300, 360} and a width of 400 the height is 300,
    // and at(0.12, 0.24) gives {348, 432}. The top must stay above 660, or the mountain hangs
    // upside down.
    float foot = 660, height = foot - top.y;
    auto at = [&](float across, float down) {
        return Point{top.x + across * width, top.y + down * height};
    };
    // All four outlines start at the top and share corners. `sunny` repeats the left flank of
    // `body` and zigzags down the middle, so a changed corner on that flank has to change in both,
    // or the light plane no longer fits.
    Path body, sunny, snow, snowSunny;
    body.Move(top)
        .Line(at(0.12f, 0.24f))
        .Line(at(0.2f, 0.34f))
        .Line(at(0.36f, 0.7f))
        .Line(at(0.55f, 1))
        .Line(at(-0.55f, 1))
        .Line(at(-0.3f, 0.56f))
        .Line(at(-0.2f, 0.42f))
        .Close();
    sunny.Move(top)
        .Line(at(0.03f, 0.3f))
        .Line(at(-0.03f, 0.5f))
        .Line(at(0.06f, 0.72f))
        .Line(at(0, 1))
        .Line(at(-0.55f, 1))
        .Line(at(-0.3f, 0.56f))
        .Line(at(-0.2f, 0.42f))
        .Close();
    // The lower rim is jagged, and its ends stay just inside the flanks of `body`, so that no snow
    // hangs over the sky.
    snow.Move(top)
        .Line(at(0.12f, 0.24f))
        .Line(at(0.17f, 0.33f))
        .Line(at(0.1f, 0.31f))
        .Line(at(0.06f, 0.4f))
        .Line(at(0, 0.33f))
        .Line(at(-0.06f, 0.43f))
        .Line(at(-0.1f, 0.34f))
        .Line(at(-0.19f, 0.41f))
        .Close();
    // The sunlit part of the snow: it goes down the first stretch of the crest in `sunny`, then
    // joins the rim of `snow` at (0, 0.33) and follows it to the left end.
    snowSunny.Move(top)
        .Line(at(0.03f, 0.3f))
        .Line(at(0.01f, 0.35f))
        .Line(at(0, 0.33f))
        .Line(at(-0.06f, 0.43f))
        .Line(at(-0.1f, 0.34f))
        .Line(at(-0.19f, 0.41f))
        .Close();
    // The colour at the foot is the lit rock mixed with mist; both planes fade into it, so the
    // mountain has no hard base.
    Colour colour = rock.At(distance),
           foot_ = Mix(scene.mood.light.On(colour, distance), scene.mood.mist, 0.75f);
    pen.SoftLine(body, 12, 9, 0x14304A, 0.06f);
    // Hardly more than a shade of the sky: it reaches up behind the board.
    auto soft = [&](Colour own) {
        return Mix(scene.mood.light.On(own, distance), scene.mood.sky[4], 0.5f);
    };
    // The fade runs from three tenths of the height to 20 above the foot: for a top at 360, from
    // 450 to 640. The stops have to go from top to bottom, which holds while the top lies above
    // about 631.
    auto fade = [&](const Path& path, Colour from) {
        pen.Own().Fade(path, {{top.y + height * 0.3f, soft(from)}, {foot - 20, foot_}});
    };
    // The order matters: the dark plane covers the whole mountain, the sunny one lies over its
    // left, and the snow follows in the same two steps.
    fade(body, Mix(colour, rock.close, 0.35f));
    fade(sunny, Mix(colour, 0xFFFFFF, 0.14f));
    pen.Own().Fill(snow, soft(0xC3D2EA));
    pen.Own().Fill(snowSunny, soft(0xFFFFFF));
}

// One of four small scenes around the origin of `at`. The calls return nothing, so they can be
// chained with commas behind `return` and run from left to right.
void Dwellers(Scene& scene, Pen at) {
    switch (scene.Story(4)) {
        case 0:
            return Cottage(at.At(0, 0, 1.2f), 0xD9A070, 0x8A5A50);
        case 1:
            return Chapel(at.At(0, 0, 0.95f), 0xB5604E);
        case 2:
            return Sheep(at.At(-10, 0, 0.8f)), Sheep(at.At(30, 4, 0.8f)), Sheep(at.At(66, 0, 0.7f));
        default:
            return Cottage(at.At(0, 0, 1.1f), 0xFFF1DC, 0x9A5E50),
                   Cottage(at.At(64, -4, 0.9f), 0xD9A070, 0x7A5A60);
    }
}

void Pines(Scene& scene, const Ridge& ridge, float distance, int left, int right, float height,
           const Tones& needles) {
    // Each tree draws its own height, from three quarters to five quarters of `height`: 60 gives
    // 45 to 75.
    scene.BothSides(ridge, distance, left, right, [&](Pen at, int) {
        Pine(at, height * scene.random.Between(0.75f, 1.25f), needles);
    });
}

// Pastures below white peaks.
void Pastures(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Pen pen = scene.pen;
    // The peaks go from far to near, 0.9 to 0.75, so that the nearer ones overlap the others.
    Peak(scene, pen, region.rock, {random.Between(560, 610), random.Between(356, 390)}, 460, 0.9f);
    Peak(scene, pen, region.rock, {random.Between(0, 40), random.Between(420, 450)}, 420, 0.85f);
    Peak(scene, pen, region.rock, {random.Between(270, 380), random.Between(450, 480)}, 360, 0.75f);
    Ridge ridge = scene.Hills(612, 632, 600, 7);
    Pines(scene, ridge, 0.6f, 7, 7, 60, kPaleGreen);
    scene.Sheet(ridge, region.pasture, 0.58f, 120);

    // A hamlet, and the way up to it.
    ridge = scene.Line({{kLeft - 20, 730},
                        {60, 716},
                        {200, 694},
                        {330, 664},
                        {450, 652},
                        {570, 668},
                        {kRight + 30, 690}},
                       4);
    Pen hamlet = scene.AtEdge(0.38f, 436, ridge);
    Chapel(hamlet.At(-14, 0, 1.15f), 0xB5604E);
    constexpr Colour kWalls[] = {0xD9A070, 0xFFF1DC, 0xC98A5E};
    // The square lowers the cottages the further they stand from the chapel: about 4 at -74 and 10
    // at 122. Adding 100 keeps the index from going negative: 26, 162 and 222 leave 2, 0 and 0
    // before the story shifts them, so the two on the right share a wall colour.
    for (const auto& [x, size] : {std::pair{-74.f, 1.05f}, {62.f, 1.1f}, {122.f, 0.95f}})
        Cottage(hamlet.At(x, x * x / 1500, size), kWalls[(int(x + 100) + scene.Story(3)) % 3],
                0x8A5A50);
    Pines(scene, ridge, 0.35f, 4, 2, 105, kGreen);
    scene.Sheet(ridge, region.pasture, 0.4f, 330);
    Pen far = scene.Turned(0.25f);
    // Places with widths. The road widens from 14 to 230 on its way down, which makes it seem to
    // come towards the viewer.
    Road(far,
         {{422, 662, 14},
          {464, 688, 22},
          {532, 724, 36},
          {578, 784, 54},
          {578, 860, 74},
          {550, 950, 104},
          {490, 1040, 150},
          {430, 1150, 230}},
         scene.Earth(Mix(region.pasture.fade, 0xEBCF9E, 0.55f)));
    Pen herd = far.At(64, 800);
    if (scene.Story(2))
        Cow(herd), Cow(herd.At(-72, 14, 0.95f)), Cow(herd.At(24, -56, 0.75f));
    else
        Sheep(herd), Sheep(herd.At(-52, 12)), Sheep(herd.At(22, -40, 0.8f)),
            Sheep(herd.At(-80, -30, 0.8f));
    // The near hills come after road and herd, and so cover the lower end of the road.
    ridge = scene.Hills(930, 1070, 910, 8);
    Pines(scene, ridge, 0.15f, 3, 3, 170, kDeepGreen);
    scene.Sheet(ridge, region.pasture, 0.22f, 220);
}

// One great mountain, and the lake that shows it again.
void Tarn(Scene& scene, const Region& region) {
    Random& random = scene.random;
    constexpr float kShore = 642;
    const Point high{random.Between(300, 400), random.Between(330, 360)};
    // Painted twice, upright and as a reflection. Nothing in here may draw a random number, or the
    // lake would show another mountain than the one above it; that is why `high` is drawn
    // beforehand.
    auto peaks = [&](Pen pen) {
        Peak(scene, pen, region.rock, {high.x + 290, high.y + 120}, 380, 0.9f);
        Peak(scene, pen, region.rock, {high.x - 270, high.y + 110}, 400, 0.85f);
        Peak(scene, pen, region.rock, high, 560, 0.78f);
    };
    peaks(scene.pen);
    Ridge shore = scene.Hills(600, 628, 596, 6);
    Pines(scene, shore, 0.6f, 8, 8, 66, kPaleGreen);
    scene.Sheet(shore, region.pasture, 0.58f, 90);
    scene.Water(kShore, 0xC2E2EC, 0x4A90B4);
    // Shifting by twice the shore and turning upside down takes y to 1284 - y: the shoreline at
    // 642 stays where it is, and a top at 360 shows at 924. It has to follow the water, which
    // would cover it.
    peaks(scene.pen.At(0, 2 * kShore).Reflected(0.3f));
    Mirror(scene, shore, kShore, scene.mood.light.On(0x3F8A8A, 0.3f), 0.35f);
    Glints(scene, {320, 700}, 300, 16);
    Pen bank = scene.AtEdge(0.35f, 574, 702);
    Cottage(bank.At(0, -14, 1.35f), 0xD9A070, 0x8A5A50);
    Pine(bank.At(-52, -10), 96, kGreen), Pine(bank.At(62, -10), 130, kGreen);
    // Comes after the cottage and its pines, to cover their feet.
    Islet(bank, 330, {region.pasture.near, region.pasture.close, region.pasture.middle});
    Rowboat(scene.AtEdge(0.15f, random.Between(40, 70), 820), 0xD9604E);
    Ridge ridge = scene.Hills(960, 1070, 980, 9);
    Pines(scene, ridge, 0.12f, 4, 3, 190, kDeepGreen);
    scene.Sheet(ridge, region.pasture, 0.2f, 230);
}

// The railway crosses the valley.
void Railway(Scene& scene, const Region& region) {
    Random& random = scene.random;
    Pen pen = scene.pen;
    Peak(scene, pen, region.rock, {random.Between(60, 130), random.Between(370, 400)}, 520, 0.9f);
    Peak(scene, pen, region.rock, {random.Between(440, 520), random.Between(410, 440)}, 480, 0.85f);
    Ridge ridge = scene.Hills(560, 650, 570, 8);
    Pines(scene, ridge, 0.65f, 8, 8, 56, kPaleGreen);
    // The whole little scene is scaled by 0.7 for its distance, and stands behind the sheet that
    // follows.
    Dwellers(scene, scene.AtEdge(0.6f, 520, ridge).At(0, 0, 0.7f));
    scene.Sheet(ridge, region.pasture, 0.62f, 260);
    Pen far = scene.Turned(0.35f);
    Stream(scene, far,
           {{330, 668, 12}, {350, 720, 24}, {310, 790, 46}, {290, 900, 90}, {360, 1150, 220}},
           0xD6EEF4, 0x6FB4CC, region.pasture.close);
    // The bridge goes over the stream and the train over the bridge, so their order is fixed.
    StoneBridge(far.At(320, 776), 900, 136, 9);
    Train(far.At(300 + random.Around(0, 60), 628, 0.95f), 3, scene.Story(2) ? 0xD9604E : 0x3E6FA8);
    // Slopes hide both ends.
    for (const auto& [side, tip, rise] :
         {std::tuple{far, 470.f, 210.f}, {scene.Opposite(0.3f), 500.f, 170.f}}) {
        const Descent slope{{tip, 800}, rise};
        Ridge top = slope.Top();
        // The trees start 50 beyond the tip of the slope, at 520 for a tip of 470, and stand 6
        // below its top line. The hillside is painted afterwards and hides their feet. A step is
        // at least 36, so the loop ends.
        for (float x = tip + 50; x < kRight; x += random.Between(36, 60))
            Pine(side.At(x, top(x) + 6), random.Between(90, 140), kGreen);
        Hillside(scene, side, slope, region.pasture, 0.25f);
    }
}

}   // namespace

void Alps(Scene& scene, int variant) {
    // The remainder keeps the index within the list: variant 4 takes entry 1.
    const Region& region = kRegions[variant % std::size(kRegions)];
    scene.Sky();
    scene.Clouds(6);
    // A new composition needs this same signature and an entry here.
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Pastures, Tarn, Railway};
    scene.Composition(kCompositions)(scene, region);
    // Distance 0, the nearest ground: it closes the lower end of whichever composition was
    // painted, and the flowers follow on top.
    scene.Sheet(scene.Hills(1044, 1120, 1044, 7), region.pasture, 0, 120);
    Border(scene, region.flowers);
    if (scene.mood.dark) scene.Fireflies(12);
}

}   // namespace Painting
