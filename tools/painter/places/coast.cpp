#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

struct Region {
    Ground cliffs;
    Ground sand;
    Colour shallow, deep;
};

constexpr Region kRegions[] = {
    {.cliffs = {0x3E6E62, 0x5E977C, 0x8FBB98, 0x9AB4C4, 0xEFEBC0},
     .sand = {0xD9A86E, 0xEFCB94, 0xF7DDB0, 0xF3E0C0, 0xFFF4D6},
     .shallow = 0xB2E2DE,
     .deep = 0x3A8DB0},
    {.cliffs = {0x4A5A78, 0x7486A4, 0x9DB0C4, 0xA9B8CE, 0xEDE6E2},
     .sand = {0xB59AA0, 0xD6BDBC, 0xE9D6D0, 0xE6DCDC, 0xFFF6EE},
     .shallow = 0xB8D4E4,
     .deep = 0x44789E},
    {.cliffs = {0x6A4E52, 0xA47A70, 0xCFA898, 0xC2B2BE, 0xF6E2D2},
     .sand = {0xC9887C, 0xE6B09E, 0xF4CFBE, 0xF0DAD0, 0xFFF0E6},
     .shallow = 0xBCE8E0,
     .deep = 0x3F93A0},
};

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

}   // namespace

// The sea, a headland at the right, a beach in front.
void Coast(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    constexpr float kHorizon = 584;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(
        Ridge(
            {{kLeft - 20, 540}, {-40, 548}, {60, 570}, {130, 586}, {200, 592}, {kRight + 30, 592}}),
        region.cliffs, 0.95f, 90);
    scene.Water(kHorizon, region.shallow, region.deep);
    Gulls(scene.pen.Own(0.3f).At(random.Between(440, 520), random.Between(500, 540), 0.7f),
          2 + random.Below(3));

    // The headland falls steeply into the sea.
    float top = random.Between(560, 590), foot = random.Between(506, 530);
    Pen far = scene.pen.Far(0.35f);
    Pen story = far.At(foot + 84, top + 3);
    switch (scene.chapter % 4) {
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
    scene.pen.SoftLine(cliff, 14, 9, 0x14304A, 0.12f);
    far.Lit(cliff, {region.cliffs.near, region.cliffs.close, region.cliffs.middle}, -3, 5);
    scene.pen.Own().Fill(Path::Ellipse({foot + 150, 777}, 176, 7), 0xFFFFFF, 0.4f);
    if (scene.chapter % 2) {
        Sailboat(scene.pen.Far(0.5f).At(random.Between(20, 80), 640, 0.62f), 0xF0917A);
    }

    // Foam, wet sand, dry sand.
    Ridge wave = scene.Hills(940, 1010, 900, 10);
    Path foam = Path::Smooth(wave.Points());
    scene.pen.Own(0.6f).At(0, -13).Line(foam, 0xFFFFFF, 7, 0.5f);
    scene.pen.Own(0.6f).At(0, -3).Line(foam, 0xFFFFFF, 12, 0.85f);
    scene.Sheet(wave, region.sand, 0.2f, 200);
    scene.Sheet(scene.Hills(1000, 1096, 990, 8), region.sand, 0.02f, 330);
    Pen bright = scene.pen.Own(0.4f);
    if (scene.chapter % 3 == 1) Parasol(bright.At(600, 1046, 1.25f), 0xE97B56);
    if (scene.chapter % 3 == 2) Turtle(bright.At(560, 1060, 1.1f));
    Starfish(bright.At(random.Between(130, 160), 1092, 1.3f, 12), 0xF0917A);
    Shell(bright.At(random.Between(470, 500), 1106, 1, -14), 0xFBD3C4);
    Shell(bright.At(random.Between(190, 220), 1116, 0.7f, 20), 0xE9D4F2);

    constexpr Tones kDuneGrass{0x7FA884, 0x4F8070, 0xB7CF9C};
    for (int side : {-1, 1}) {
        for (int i = 0; i < 26; ++i) {
            float in = random.Between(-100, 96),
                  height = random.Between(110, 210) - std::max(0.0f, in);
            Blade(scene.pen.At(side < 0 ? in : 640 - in, 1150), height,
                  random.Around(-side * 14, 40), 9,
                  random.Pick(std::array{kDuneGrass.base, kDuneGrass.shade, kDuneGrass.light}));
        }
    }
}

}   // namespace Painting
