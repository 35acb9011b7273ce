/*
 * Paints desert pictures: Desert picks one of three ground palettes, lays down sky and clouds, and
 * lets the scene choose among Oasis, Tables, Caravan and Gates. Paint goes on from far to near,
 * with falling distance values, and a ground sheet usually follows the things that stand on its
 * edge so that it covers their feet. Oasis, Tables and Gates finish with the foreground from Feet,
 * whereas Caravan ends in dry grass. Oasis and Caravan build their hills from Dune, the other two
 * set Mesa on the horizon.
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

constexpr Ground kGrounds[] = {
    {0x9C5440, 0xDB8F57, 0xEFB87E, 0xE0AC90, 0xFBE2AE},   // Ochre.
    {0x7A3E4A, 0xC06A5A, 0xE39A7A, 0xCFA0A8, 0xFAD6B4},   // Red rock.
    {0xA88488, 0xD9BAAE, 0xF0DAC8, 0xDCC8CC, 0xFFF2E2},   // White dunes.
};

// A table mountain, stepped at both ends.
void Mesa(Scene& scene, const Ground& ground, float left, float right, float top) {
    // The shoulders lie low units under the plateau, and step is the width of the left one. With
    // left -170, top 555, low 50 and step 30, the left shoulder runs from (-156, 605) to (-126,
    // 600) and the plateau starts at (-116, 559). The feet at y 630 rely on the caller's next
    // ground sheet to hide them.
    Random& random = scene.random;
    float step = random.Between(20, 44), low = random.Between(34, 60);
    Path rock;
    rock.Move({left, 630}).Line({left + 14, top + low}).Line({left + 14 + step, top + low - 5});
    rock.Line({left + 24 + step, top + 4})
        .Line({(left + right) / 2, top - 4})
        .Line({right - 34, top + 2});
    rock.Line({right - 22, top + low * 0.8f}).Line({right - 14, top + low}).Line({right, 630});
    Pen far = scene.pen.Far(0.75f);
    // The paler copy goes first; the second is shifted right and down, so a light rim remains at
    // the left and along the top.
    far.Fill(rock, Mix(ground.far, 0xFFFFFF, 0.12f));
    far.At(9, 6).Fill(rock, ground.far);
}

constexpr Tones kPaleCactus{0x8DB193, 0x6A9384, 0xB5CFA8};

// Agaves and stones at the viewer's feet.
void Feet(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(1020, 1098, 1024, 8), ground, 0, 140);
    constexpr Tones kPale{0x87BF9C, 0x4F8E76, 0xBDE3BE};
    for (float x : {-80.f, 86.f, 560.f, 716.f})
        Agave(scene.pen.At(x, 1134), random.Between(100, 135));
    for (float x : {14.f, 630.f})
        Agave(scene.pen.At(x, 1140), random.Between(80, 100), kPale);
    const Tones stone{Mix(ground.near, 0xFFFFFF, 0.15f), ground.close};
    for (Point at : {Point{176, 1120}, {210, 1130}, {470, 1124}, {500, 1132}})
        Boulder(scene.pen.At(at.x, at.y), random.Between(26, 46), stone);
}

// Dunes between table mountains.
void Tables(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    Mesa(scene, ground, -170, random.Between(130, 190), random.Between(550, 560));
    Mesa(scene, ground, random.Between(420, 460), 800, random.Between(544, 554));
    constexpr Colour kCloths[] = {0xE97B56, 0x5E8FD0, 0xF5B54A};
    // Colour depends on the listed x, not on the shifted one, so it changes with the chapter
    // alone: 590 in chapter 1 gives 591 % 3 = 0. The tuples need the same element types, hence the
    // f on each number.
    for (const auto& [x, y, size] :
         {std::tuple{590.f, 592.f, 0.44f}, {52.f, 596.f, 0.5f}, {340.f, 586.f, 0.34f}})
        Balloon(
            scene.AtEdge(0.5f, x + random.Around(0, 12), y + random.Around(0, 4)).At(0, 0, size),
            kCloths[(int(x) + scene.chapter) % 3]);
    scene.Sheet(scene.Hills(588, 592, 588, 9), ground, 0.72f, 90);

    // The ridge is kept in a variable because the story figures stand on it and the ground sheet
    // then uses the same line. Painting that sheet earlier would leave their feet uncovered.
    Ridge ridge = scene.Hills(632, 716, 630, 8);
    Cactus(scene.AtEdge(0.55f, random.Between(24, 60), 642), random.Between(70, 96), kPaleCactus);
    Pen story = scene.AtEdge(0.45f, 470, ridge).At(0, 0, 1.15f);
    switch (scene.Story(3)) {
        case 0:
            Camel(story), Camel(story.At(62, 6, 0.9f));
            break;
        case 1:
            Tent(story, 0xD9604E);
            break;
        default:
            Cactus(story, 100, kPaleCactus);
            break;
    }
    scene.Sheet(ridge, ground, 0.55f, 200);
    scene.Sheet(scene.Hills(700, 822, 800, 14), ground, 0.4f, 240);

    ridge = scene.Hills(966, 896, 842, 8);
    scene.BothSides(ridge, 0.1f, 0, 2,
                    [&](Pen at, int i) { Cactus(at, i ? 120 : random.Between(160, 195)); });
    scene.Sheet(ridge, ground, 0.25f, 230);
    Cactus(scene.pen.At(-84, 1040), 110);
    Cactus(scene.pen.At(random.Between(10, 30), 1046), random.Between(140, 175));
    Feet(scene, ground);
}

// One side of a dune lies in the light, the other in shade; its crest bends towards the viewer.
void Dune(Scene& scene, Pen pen, Point peak, float height, const Ground& ground, float distance) {
    // Moves the origin to the peak and scales by height / 100, so the paths below are drawn for a
    // height of 100. At height 130, a point at local y 100 lies 130 below the peak. The pen is a
    // copy; the caller's stays as it was.
    pen = pen.Far(distance).At(peak.x, peak.y, height / 100);
    static const Path kWhole(
        "M-1200 260C-700 220 -500 190 -320 120C-200 70 -90 44 0 0C70 26 150 76 330 110"
        "C500 150 800 200 1200 220V420H-1200Z");
    // The skyline repeats the right half of kWhole with the same control points in reverse order,
    // so the two fit without a gap. A change to one curve has to be made in both.
    static const Path kRight(
        "M0 0C10 24 34 40 14 62C-10 88 -66 84 -70 124C-74 170 0 190 20 420H1200V220"
        "C800 200 500 150 330 110C150 76 70 26 0 0Z");
    const Colour lit = scene.Earth(ground.At(distance)), bright = Mix(lit, ground.fade, 0.35f);
    const Colour shade = Mix(lit, scene.Earth(ground.close), 0.42f);
    pen.SoftLine(kWhole, 7, 4, 0x14304A, 0.08f);
    pen.Fade(kWhole, {{0, bright}, {130, lit}, {300, bright}});
    const std::vector<Paint::Stop> dark = {
        {0, shade}, {110, Mix(shade, lit, 0.35f)}, {240, Mix(shade, bright, 0.9f)}};
    // On a mirrored pen the right flank appears at the left. The colours are therefore exchanged:
    // the whole dune is darkened first and kRight gets the bright stops. Both flanks reach the
    // same colour at 240, which lets the crest line fade out towards the foot.
    if (pen.SwapsSides()) pen.Fade(kWhole, dark);   // The light stays at the left.
    pen.Fade(kRight, pen.SwapsSides() ? std::vector<Paint::Stop>{{0, bright},
                                                                 {130, lit},
                                                                 {240, Mix(shade, bright, 0.9f)}}
                                      : dark);
}

// Camels cross a sea of dunes.
void Caravan(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    // Here a Point is a plain pair: its first number is the x position and its second the scale,
    // while both pyramids stand at y 606.
    for (Point pyramid : {Point{92, 0.85f}, {178, 0.55f}})
        Pyramid(scene.AtEdge(0.8f, pyramid.x, 606).At(0, 0, pyramid.y), ground.middle);
    Dune(scene, scene.Turned(0), {150, 560}, 70, ground, 0.8f);
    Dune(scene, scene.Opposite(0), {196, 520}, 130, ground, 0.6f);
    Pen crest = scene.Turned(0.5f);   // Up the lit side.
    for (int i = 0; i < 4; ++i) {
        // The shift goes into x before y is worked out, so each camel stays on the slope. Without
        // a shift, the first stands at (150, 665.2) and the last at (336, 598.2). The dune painted
        // next is nearer and may cover them.
        float x = 150 + 62.0f * i + random.Around(0, 5), y = 676 - 0.36f * (x - 120);
        Camel(crest.At(x, y, 0.5f).Mirrored());
    }
    Dune(scene, scene.Turned(0), {-40, 700}, 190, ground, 0.35f);
    Dune(scene, scene.Opposite(0), {-10, 850}, 200, ground, 0.2f);
    scene.Sheet(scene.Hills(1040, 1110, 1030, 6), ground, 0.05f, 300);
    constexpr Tones kStraw{0xD9B468, 0xA07A48, 0xF2D898};
    for (int side : {-1, 1}) {
        for (int i = 0; i < 34; ++i) {
            // Height falls by 0.8 per unit towards the middle, so the shortest possible blade, at
            // in = 90, still has 90 - 72 = 18.
            float in = random.Between(-110, 90),
                  height = random.Between(90, 180) - std::max(0.0f, in) * 0.8f;
            Blade(scene.pen.At(side < 0 ? in : 640 - in, 1152), height,
                  random.Around(-side * 12, 40), 6, i % 3 ? kStraw.base : kStraw.shade);
        }
    }
}

// Water between palms, and a camp.
void Oasis(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    Dune(scene, scene.Opposite(0), {120, 540}, 90, ground, 0.85f);
    Dune(scene, scene.Turned(0), {60, 566}, 80, ground, 0.7f);
    Ridge shore = scene.Hills(630, 640, 626, 5);
    scene.BothSides(shore, 0.5f, 4, 5, [&](Pen at, int i) {
        Palm(at, random.Between(70, 130), random.Around(0, 14), i % 2 ? kPaleGreen : kGreen);
    });
    Pen camp = scene.AtEdge(0.45f, 436, shore);
    Tent(camp.At(0, 0, 0.95f), 0xD9604E), Tent(camp.At(66, 4, 0.75f), 0xF0C07A);
    Camel(camp.At(-66, 2, 0.62f));
    scene.Sheet(shore, ground, 0.5f, 110);

    Pen far = scene.Turned(0.3f);
    Path pool;
    pool.Move({-140, 720})
        .Curve({60, 676}, {420, 668}, {560, 690})
        .Curve({700, 712}, {640, 760}, {560, 790});
    pool.Curve({470, 826}, {560, 880}, {470, 940})
        .Curve({380, 1000}, {120, 1010}, {-140, 960})
        .Close();
    // The same outline, 5 units higher and in the ground's colour, goes under the water and leaves
    // a rim along the upper bank.
    far.At(0, -5).Fill(pool, scene.Earth(ground.close), 0.4f);
    far.Fade(pool, {{676, 0xD2F0E6}, {780, 0x8FD0CE}, {1000, 0x3F9AAE}});
    Glints(scene, {260, 800}, 230, 22);
    // The second number of each pair is the palm's height, not a position. The trunks start at y
    // 1000, lower than the bank at their x, so the sheet that follows covers their feet.
    for (Point palm : {Point{640, 300}, {700, 250}, {588, 180}})
        Palm(scene.AtEdge(0.1f, palm.x, 1000), palm.y, random.Around(0, 12), kGreen);
    Palm(scene.AtEdge(0.1f, -60, 1040), 300, 10, kDeepGreen);
    scene.Sheet(scene.Line({{kLeft - 20, 1000},
                            {60, 1020},
                            {220, 1050},
                            {400, 1030},
                            {520, 980},
                            {620, 950},
                            {kRight + 30, 940}}),
                ground, 0.2f, 220);
    Feet(scene, ground);
}

// Wind has cut gates and needles from the rock.
void Gates(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    const Tones stone{Mix(ground.near, ground.close, 0.25f), ground.close, ground.middle};
    Mesa(scene, ground, random.Between(-190, -150), random.Between(240, 300),
         random.Between(552, 560));
    scene.Sheet(scene.Hills(590, 596, 586, 8), ground, 0.72f, 90);
    RockNeedle(scene.AtEdge(0.6f, 360, 622), 90, stone);
    RockNeedle(scene.AtEdge(0.6f, 396, 624), 60, stone);
    scene.Sheet(scene.Hills(616, 630, 612, 6), ground, 0.6f, 160);
    RockArch(scene.AtEdge(0.4f, 612, 730), 250, stone);
    RockNeedle(scene.AtEdge(0.4f, 10, 730), 170, stone);
    Cactus(scene.AtEdge(0.4f, 76, 734), 84, kPaleCactus);
    scene.Sheet(scene.Hills(716, 740, 722, 7), ground, 0.4f, 300);
    // Each step holds x, y and width; the width grows from 30 to 280 to bring the road towards the
    // viewer. It has to come after the last sheet it lies on.
    Road(scene.Turned(0.2f),
         {{570, 728, 30},
          {520, 770, 48},
          {380, 830, 80},
          {260, 910, 120},
          {280, 1010, 180},
          {380, 1150, 280}},
         scene.Earth(Mix(ground.fade, ground.middle, 0.35f)));
    scene.Story(2) ? Fox(scene.AtEdge(0.1f, 80, 900))
                   : Camel(scene.AtEdge(0.1f, 76, 900).At(0, 0, 1.1f));
    Cactus(scene.AtEdge(0.05f, 660, 1050), 190);
    Cactus(scene.AtEdge(0.05f, -50, 1060), 150);
    Feet(scene, ground);
}

}   // namespace

void Desert(Scene& scene, int variant) {
    const Ground& ground = kGrounds[variant % std::size(kGrounds)];
    scene.Sky();
    scene.Clouds(4);
    constexpr void (*kCompositions[])(Scene&, const Ground&) = {Oasis, Tables, Caravan, Gates};
    scene.Composition(kCompositions)(scene, ground);
}

}   // namespace Painting
