/*
 * Paints seaside pictures: Coast lays down sky and clouds, then hands the scene and one colour
 * region to Cliff, Stacks or Bay. Each composition works from the horizon towards the viewer,
 * since later paint covers earlier paint, so ground sheets come after whatever stands behind them.
 * All three get water and gulls from Sea, while Cliff and Bay also end with the grass of Dunes.
 * Small variations come from scene.random, larger choices from the scene's story and chapter.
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
    Ground cliffs;
    Ground sand;
    Colour shallow, deep;
    Flower flowers[2];
};

// Coast wraps the variant by the number of entries, so a new region needs no other change: with
// three entries, variant 4 takes index 1.
constexpr Region kRegions[] = {
    {.cliffs = {0x3E6E62, 0x5E977C, 0x8FBB98, 0x9AB4C4, 0xEFEBC0},
     .sand = {0xD9A86E, 0xEFCB94, 0xF7DDB0, 0xF3E0C0, 0xFFF4D6},
     .shallow = 0xB2E2DE,
     .deep = 0x3A8DB0,
     .flowers = {{Flower::Daisies, {0xFFFFFF}}, {Flower::Poppies, {0xF08A6E}}}},
    {.cliffs = {0x4A5A78, 0x7486A4, 0x9DB0C4, 0xA9B8CE, 0xEDE6E2},
     .sand = {0xB59AA0, 0xD6BDBC, 0xE9D6D0, 0xE6DCDC, 0xFFF6EE},
     .shallow = 0xB8D4E4,
     .deep = 0x44789E,
     .flowers = {{Flower::Bells, {0x8E9BE8, 0x5E68B8, 0xC3CBFA}}, {Flower::Daisies, {0xF6C24E}}}},
    {.cliffs = {0x6A4E52, 0xA47A70, 0xCFA898, 0xC2B2BE, 0xF6E2D2},
     .sand = {0xC9887C, 0xE6B09E, 0xF4CFBE, 0xF0DAD0, 0xFFF0E6},
     .shallow = 0xBCE8E0,
     .deep = 0x3F93A0,
     .flowers = {{Flower::Tulips, {0xF08AA8}}, {Flower::Daisies, {0xFFFFFF}}}},
};

// Builds one outline from five equal arms, 72 degrees apart: each rises from a notch at (-5, -6)
// to its tip at (0, -18) and falls to (5, -6), turned about the origin.
void Starfish(Pen pen, Colour colour) {
    Path star;
    for (int i = 0; i < 5; ++i) {
        Matrix turn = Matrix::Place({0, 0}, 1, 1, 72.0f * i);
        i ? star.Line(turn({-5, -6})) : star.Move(turn({-5, -6}));
        star.Quad(turn({-3, -17}), turn({0, -18})).Quad(turn({3, -17}), turn({5, -6}));
    }
    pen.Lit(star, {colour, Mix(colour, 0x8A2A4A, 0.35f)}, -1.5f, -1.5f);
}

void Shell(Pen pen, Colour colour) {
    pen.Lit("M-4 0C-20 -6 -18 -26 0 -27C18 -26 20 -6 4 0Z", {colour, Mix(colour, 0x8A4A6A, 0.35f)},
            -1.5f, -2);
    pen.Line("M0 -2V-24M-3 -2L-10 -20M3 -2L10 -20", Mix(colour, 0x8A4A6A, 0.3f), 1.4f);
}

constexpr Tones kDuneGrass{0x7FA884, 0x4F8070, 0xB7CF9C};

// Draws 26 blades at each side. The offset in counts from the side towards the middle and becomes
// 640 - in on the right, so 30 gives x 30 or x 610.
void Dunes(Scene& scene, float highest = 210) {
    Random& random = scene.random;
    for (int side : {-1, 1}) {
        for (int i = 0; i < 26; ++i) {
            // Blades get shorter towards the middle. With highest at 210, a blade at in = 0 is 105
            // to 210 tall, and at in = 96 it is 9 to 114. The max keeps negative offsets from
            // adding height.
            float in = random.Between(-100, 96),
                  height = random.Between(highest / 2, highest) - std::max(0.0f, in);
            Blade(scene.pen.At(side < 0 ? in : 640 - in, 1150), height,
                  random.Around(-side * 14, 40), 9,
                  random.Pick(std::array{kDuneGrass.base, kDuneGrass.shade, kDuneGrass.light}));
        }
    }
}

// What lies on the sand close by.
void Finds(Scene& scene) {
    Random& random = scene.random;
    Pen bright = scene.pen.Own(0.4f);
    Starfish(bright.At(random.Between(130, 160), 1092, 1.3f, 12), 0xF0917A);
    Shell(bright.At(random.Between(470, 500), 1106, 1, -14), 0xFBD3C4);
    Shell(bright.At(random.Between(190, 220), 1116, 0.7f, 20), 0xE9D4F2);
}

void Sea(Scene& scene, const Region& region, float horizon) {
    scene.Water(horizon, region.shallow, region.deep);
    Random& random = scene.random;
    Gulls(scene.pen.Own(0.3f).At(random.Between(440, 520), horizon - random.Between(44, 84), 0.7f),
          2 + random.Below(3));
}

// A headland falls steeply into the sea; the viewer stands on the beach.
void Cliff(Scene& scene, const Region& region) {
    Random& random = scene.random;
    // This far coast sinks below the horizon at 584 near x 120, between the points at 570 and 586.
    // The water painted next hides the rest, which makes the land end in the sea.
    scene.Sheet(
        scene.Line(
            {{kLeft - 20, 540}, {-40, 548}, {60, 570}, {130, 586}, {200, 592}, {kRight + 30, 592}}),
        region.cliffs, 0.95f, 90);
    Sea(scene, region, 584);

    float top = random.Between(608, 624), foot = random.Between(450, 476);
    Pen far = scene.Turned(0.35f);
    // The plateau starts at foot + 66, so the building stands 18 units behind the edge. Its base
    // is 3 below top, and the cliff is painted later, which buries the foot of the walls.
    Pen story = far.At(foot + 84, top + 3);
    switch (scene.Story(4)) {
        case 0:
            Lighthouse(story, 0xD9604E, scene.mood.dark);
            break;
        case 1:
            Cottage(story.At(4, 0, 1.1f), 0xFFF6EA, 0x5E86A8);
            break;
        case 2:
            Chapel(story.At(0, 0, 0.85f), 0x5E9AA8);
            break;
        default:
            Lighthouse(story, 0x4A78A8, scene.mood.dark);
            break;
    }
    Path cliff;
    cliff.Move({foot, 776}).Curve({foot + 26, 740}, {foot + 6, 690}, {foot + 22, 650});
    cliff.Curve({foot + 30, 620}, {foot + 34, top + 6}, {foot + 66, top});
    cliff.Curve({foot + 130, top - 8}, {700, top - 22}, {kRight + 30, top - 30})
        .Line({kRight + 30, 776})
        .Close();
    far.SoftLine(cliff, 14, 9, 0x14304A, 0.12f);
    far.Lit(cliff, {region.cliffs.near, region.cliffs.close, region.cliffs.middle}, -3, 5);
    far.Own().Fill(Path::Ellipse({foot + 150, 777}, 176, 7), 0xFFFFFF, 0.4f);
    Sailboat(scene.AtEdge(0.5f, random.Between(20, 80), 640).At(0, 0, 0.62f), 0xF0917A);

    Ridge wave = scene.Hills(940, 1060, 910, 10);
    // Surf and sand share one ridge so that the foam follows the edge of the beach. The sand goes
    // on afterwards and covers what reaches inland.
    Surf(scene, wave);
    scene.Sheet(wave, region.sand, 0.2f, 200);
    scene.Sheet(scene.Hills(1010, 1112, 1000, 8), region.sand, 0.02f, 330);
    Pen bright = scene.pen.Own(0.4f);
    // Chapters cycle through three beaches: a remainder of 1 brings the parasol, 2 the turtle, and
    // 0 neither.
    if (scene.chapter % 3 == 1) Parasol(bright.At(600, 1046, 1.25f), 0xE97B56);
    if (scene.chapter % 3 == 2) Turtle(bright.At(560, 1060, 1.1f));
    Finds(scene);
    Dunes(scene);
}

// A long beach bends away from the viewer, who looks down on it.
void Bay(Scene& scene, const Region& region) {
    Random& random = scene.random;
    constexpr float kHorizon = 560;
    scene.Sheet(scene.Line({{kLeft - 20, 516},
                            {-20, 524},
                            {110, 548},
                            {190, 560},
                            {260, 568},
                            {kRight + 30, 568}}),
                region.cliffs, 0.9f, 60);
    Sea(scene, region, kHorizon);
    Sailboat(scene.AtEdge(0.5f, random.Between(560, 600), 580).At(0, 0, 0.6f), 0xF0917A);
    Sailboat(scene.AtEdge(0.3f, random.Between(540, 580), 720), 0xFFC23D);

    // Water, foam, sand and grass follow one line.
    constexpr Path::Step kShore[] = {{176, 564, 6},   {216, 584, 14},   {200, 620, 32},
                                     {142, 676, 56},  {112, 750, 84},   {140, 850, 104},
                                     {236, 950, 124}, {420, 1040, 150}, {790, 1110, 190}};
    Pen far = scene.Turned(0.3f);
    const Colour dry = scene.Earth(region.sand.middle), wet = scene.Earth(region.sand.near);
    // Shifts each shore point left by inward times its width, and down by 0.3 of that shift. As
    // the widths grow from 6 to 190, bands broaden towards the viewer. For {420, 1040, 150},
    // inward 0.16 gives (396, 1047.2); a negative value moves the edge out over the water.
    auto land = [&](float inward) {   // What lies to the left of the line.
        std::vector<Point> edge;
        for (const Path::Step& step : kShore)
            edge.push_back({step.x - inward * step.width, step.y + inward * step.width * 0.3f});
        Path path = Path::Smooth(edge);
        return path.Line({790, 1160}).Line({-140, 1160}).Line({-140, 554}).Close();
    };
    far.Own(0.6f).Fill(land(-0.34f), 0xFFFFFF, 0.3f);
    far.Own(0.6f).Fill(land(-0.12f), 0xFFFFFF, 0.8f);
    far.Fade(land(0), {{566, dry}, {800, wet}});
    // This tint stays visible just between the shore line and inward 0.16, because the next fade
    // repaints the sand beyond it.
    far.Own(0.6f).Fill(land(0), region.sand.close, 0.18f);
    far.Fade(land(0.16f), {{566, dry}, {800, wet}});
    Pen bright = scene.Turned(0.1f);
    constexpr Colour kCloths[] = {0xE97B56, 0x5E8FD0, 0xFFC23D, 0x4FA8AC};
    for (int i = 0; i < 4; ++i) {
        constexpr Point kPlaces[] = {{92, 690}, {62, 752}, {92, 822}, {60, 876}};
        Parasol(bright.At(kPlaces[i].x, kPlaces[i].y, 0.34f + 0.13f * i),
                kCloths[(i + scene.chapter) % 4]);
    }
    far.At(-2, -4).Fill(land(0.94f), region.sand.close, 0.35f);
    Pen meadow = scene.Turned(0.25f);
    meadow.Fade(
        land(1),
        {{580, region.cliffs.middle}, {760, region.cliffs.near}, {1140, region.cliffs.close}});
    // Scale follows y: 636 gives 0.52 and 716 gives 0.83. Dividing y by 24 yields 26 to 29 for
    // these four huts, hence four different colours; moving a hut can make two alike.
    for (Point hut : {Point{44, 636}, {14, 668}, {-34, 690}, {-4, 716}})
        BeachHut(meadow.At(hut.x, hut.y, (hut.y - 500) / 260), kCloths[int(hut.y) / 24 % 4]);
    for (Point tree : {Point{-70, 900}, {2, 926}, {-30, 980}})
        Bush(meadow.At(tree.x, tree.y), random.Between(80, 120));
    Dunes(scene, 190);
}

// Rocks stand in the surf below a flowering cliff.
void Stacks(Scene& scene, const Region& region) {
    const Ground& rock = region.cliffs;
    Sea(scene, region, 560);
    Lighthouse(scene.AtEdge(0.75f, 66, 556).At(0, 0, 0.6f), 0xD9604E, scene.mood.dark);
    Islet(scene.AtEdge(0.75f, 66, 560), 90, {rock.middle, rock.near, rock.far});
    constexpr Colour kRock = 0xC2A99C;
    const Tones stone{Mix(rock.near, kRock, 0.6f), Mix(rock.close, kRock, 0.25f),
                      Mix(rock.middle, kRock, 0.5f)};
    // Takes the drawing function as a parameter, so needles and arches share these steps. The
    // reflection lies 7 lower and goes first, the rock covers its upper part, and foam as wide as
    // size hides the seam at the waterline.
    auto stand = [&](float distance, float x, float y, float size, auto draw) {
        Pen at = scene.AtEdge(distance, x, y);
        draw(at.At(0, 7).Reflected(0.25f), size, stone);
        draw(at, size, stone);
        at.Own(0.7f).Fill(Path::Ellipse({0, 5}, size * 0.5f, 5), 0xFFFFFF, 0.5f);
    };
    stand(0.6f, 384, 606, 80, RockNeedle);
    stand(0.45f, 588, 656, 230, RockArch);
    stand(0.25f, 28, 750, 180, RockNeedle);
    stand(0.25f, -66, 770, 130, RockNeedle);
    Glints(scene, {320, 720}, 250, 14);
    scene.chapter % 2 ? Steamer(scene.AtEdge(0.6f, 250, 590).At(0, 0, 0.5f))
                      : WhaleTail(scene.AtEdge(0.2f, 584, 900));

    scene.Sheet(scene.Hills(960, 1090, 930, 12), rock, 0.2f, 240);
    scene.Sheet(scene.Hills(1040, 1122, 1036, 7), rock, 0, 120);
    Border(scene, region.flowers);
}

}   // namespace

void Coast(Scene& scene, int variant) {
    scene.Sky();
    scene.Clouds(6);
    constexpr void (*kCompositions[])(Scene&, const Region&) = {Cliff, Stacks, Bay};
    scene.Composition(kCompositions)(scene, kRegions[variant % std::size(kRegions)]);
}

}   // namespace Painting
