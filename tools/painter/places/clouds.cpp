#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Tones grass, trees;
    Colour balloons[3];
};

constexpr Region kRegions[] = {
    {.grass = {0x7FBF86, 0x4F8F74, 0xB4DDA4},
     .trees = kGreen,
     .balloons = {0xE97B56, 0x5E8FD0, 0xF5B54A}},
    {.grass = {0xB9A0DC, 0x7E68AE, 0xDCCBF4},
     .trees = {0xF2A0BC, 0xBE6C96, 0xFCCBD8},
     .balloons = {0xA578C2, 0x4FA8AC, 0xF19A9A}},
    {.grass = {0xD9B45E, 0xA8804A, 0xF2D893},
     .trees = {0xE88A4A, 0xB05A3C, 0xF8B880},
     .balloons = {0xC9604E, 0x4F8FA8, 0x7FAE62}},
};

// A bank of clouds across the picture: rounded masses, light on top.
void Bank(Scene& scene, float left, float middle, float right, float distance, float size) {
    Ridge line = scene.Hills(left, middle, right, 6);
    const Mood& mood = scene.mood;
    Path bank;
    bank.Move({kLeft - 60, kBottom + 20}).Line({kLeft - 60, line(kLeft)});
    Point last{kLeft - 60, line(kLeft)};
    while (last.x < kRight + 60) {
        float step = size * scene.random.Between(0.6f, 1.3f);
        Point next{last.x + step, line(last.x + step) + scene.random.Around(0, size * 0.12f)};
        bank.Arc(step * 0.56f, next);
        last = next;
    }
    bank.Line({last.x, kBottom + 20}).Close();
    Colour white = mood.dark ? Mix(mood.sky[4], mood.glow, 0.22f - 0.12f * distance)
                             : Mix(0xFFFFFF, mood.sky[4], 0.25f + 0.5f * distance);
    Colour low = mood.dark ? Mix(mood.sky[2], mood.sky[3], 0.5f)
                           : Mix(mood.sky[2], mood.mist, 0.35f + 0.4f * distance);
    float top = line.Highest() - size * 0.5f;
    Pen own = scene.pen.Own();
    own.Soft(bank, 10, mood.dark ? 0x0A1230 : 0x3A5A8A, 0.16f);
    own.Fill(bank, mood.dark ? Mix(white, mood.glow, 0.25f) : Colour(0xFFFFFF));
    own.At(1.4f, 4).Fade(bank, {{top, white}, {top + 130 + size, low}, {kBottom, low}});
}

// Grass on a rock that hangs in the air.
void Island(Pen pen, float width, const Region& region) {
    pen = pen.At(0, 0, width / 100);
    pen.Lit("M-48 0C-40 22 -24 24 -18 44C-12 54 -8 62 0 74C6 60 12 54 16 42C24 26 42 20 48 0Z",
            {0xB79A96, 0x7C6A82, 0xD6BEB2}, -3, -2);
    pen.Line("M-26 14C-20 22 -16 26 -12 36M12 12C12 22 8 30 4 44M30 10C28 16 24 22 20 26", 0x7C6A82,
             1.6f, 0.5f);
    pen.Lit(
        "M-54 0C-50 -12 -20 -14 0 -14C20 -14 50 -12 54 0C50 8 42 4 36 10C30 4 24 8 18 5C10 12 2 4 "
        "-6 9C-14 4 -22 12 -28 6C-36 10 -48 8 -54 0Z",
        region.grass, -2, -3);
}

}   // namespace

// Islands that float above a sea of clouds, balloons between them.
void Clouds(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(7);
    Bank(scene, 560, 596, 566, 1, 44);
    Pen far = scene.pen.Far(0.5f);
    Pen small = far.At(random.Between(20, 50), random.Between(470, 500));
    RoundTree(small.At(-10, -8), 46, region.trees), TallTree(small.At(16, -8), 40, region.trees);
    Island(small, 84, region);
    Balloon(far.At(random.Between(576, 596), random.Between(300, 360), 0.62f),
            region.balloons[scene.chapter % 3]);
    Bank(scene, 650, 690, 640, 0.7f, 62);

    Pen island = scene.pen.Far(0.2f).At(random.Between(606, 622), random.Between(690, 716));
    TallTree(island.At(54, -14), 70, region.trees);
    RoundTree(island.At(-48, -14), 84, region.trees);
    switch (scene.chapter % 4) {
        case 0:
            Cottage(island.At(2, -14, 1.1f));
            break;
        case 1:
            Windmill(island.At(6, -14, 0.9f), 0x5E86C0, random.Between(0, 90));
            break;
        case 2:
            Castle(island.At(4, -12, 0.72f), 0x7A6AC0);
            break;
        default:
            TeaHouse(island.At(4, -14, 0.8f), 2, 0xD9785A);
            break;
    }
    Island(island, 170, region);
    Bank(scene, 800, 836, 860, 0.4f, 84);
    Balloon(scene.pen.Far(0.1f).At(random.Between(20, 44), random.Between(880, 920), 1.15f),
            region.balloons[(scene.chapter + 1) % 3]);
    if (scene.chapter % 2) Gulls(scene.pen.Own(0.5f).At(590, 560, 0.8f), 3);
    Bank(scene, 960, 1030, 950, 0.15f, 104);
    Bank(scene, 1050, 1110, 1044, 0, 120);
}

}   // namespace Painting
