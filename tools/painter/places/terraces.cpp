#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Colour water;
    Colour roof;
};

constexpr Region kRegions[] = {
    {.ground = {0x2E6A4E, 0x5FA866, 0xA3CF86, 0x97BDB4, 0xF4F2A8},
     .water = 0xD6EEE8,
     .roof = 0x4E7C86},
    {.ground = {0x6A6A36, 0xB2A24C, 0xE4CC74, 0xC0BFA6, 0xFFF0B4},
     .water = 0xF3EBD6,
     .roof = 0xB5604E},
};

// Stems with joints and narrow leaves.
void Bamboo(Pen pen, float height, float lean, Random& random) {
    constexpr Tones kStem{0x7FB074, 0x4F8060, 0xB4D494};
    Path stem;
    stem.Move({-5, 0}).Quad({-5, -height * 0.5f}, {lean - 3, -height}).Line({lean + 3, -height});
    pen.Lit(stem.Quad({5, -height * 0.5f}, {5, 0}), kStem, -2, 0);
    for (float t = 0.12f; t < 1; t += 0.15f) {
        Pen joint = pen.At(lean * t * t, -height * t);
        joint.Line("M-4.5 0H4.5", kStem.shade, 1.8f);
        if (t < 0.35f) continue;
        for (int i = 0; i < 4; ++i) {
            float length = random.Between(30, 52),
                  turn = (i % 2 ? 1 : -1) * random.Between(50, 125);
            joint.At(0, 0, length / 50, turn)
                .Lit("M0 0C-6 -14 -5 -36 0 -50C6 -36 6 -14 0 0Z", {0x5F9E6A, 0x3A7456, 0x92C486},
                     -1, -1);
        }
    }
}

}   // namespace

// Steps of wet fields, each a mirror for the sky.
void Terraces(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(560, random.Between(150, 190), 3), region.ground, 1, 170);
    scene.Sheet(scene.Mountains(600, random.Between(90, 130), 4), region.ground, 0.8f, 140);

    Colour mirror = Mix(scene.mood.light.On(region.water, 0.2f), scene.mood.mist, 0.6f);
    constexpr int kSteps = 9;
    for (int i = 0; i < kSteps; ++i) {
        // Steps spread towards the viewer and bend round the valley, each a little otherwise.
        float part = i / float(kSteps - 1), y = 612 + 400 * part * (0.55f + 0.45f * part);
        float slope = i % 2 ? 26 : -14;
        Ridge edge = scene.Hills(y - 30 + slope * part, y + 24 + 30 * part, y - 34 - slope * part,
                                 5 + 7 * part);
        float distance = 0.6f - 0.45f * part;
        if (i == 1) {
            scene.BothSides(edge, 0.5f, 3, 2, [&](Pen at, int) {
                RoundTree(at, random.Between(36, 56), kPaleGreen);
            });
            Pen story = scene.AtEdge(0.4f, 586, edge);
            switch (scene.chapter % 3) {
                case 0:
                    TeaHouse(story.At(0, 0, 0.85f), 2, region.roof);
                    break;
                case 1:
                    StiltHut(story.At(0, -12, 0.9f));
                    break;
                default:
                    TeaHouse(story.At(0, 0, 0.8f), 3, region.roof);
                    break;
            }
        }
        if (i == 5) {
            scene.BothSides(edge, 0.25f, 2, 2,
                            [&](Pen at, int) { RoundTree(at, random.Between(56, 90), kGreen); });
        }
        scene.Sheet(edge, region.ground, distance, 90 + 60 * part);
        // The field itself lies behind the bank's grassy edge.
        std::vector<Point> near = edge.Points(), far = near;
        for (Point& point : far)
            point.y += 6 + 4 * part;
        for (Point& point : near)
            point.y += 9 + 22 * part;
        scene.pen.Own().Fill(Path::Between(far, near), mirror, 0.62f);
    }
    Pen near = scene.pen.Far(0.05f);
    if (scene.chapter % 2) StoneLantern(near.At(random.Between(556, 570), 1066, 1.1f));
    scene.Sheet(scene.Hills(1040, 1118, 1040, 7), region.ground, 0, 120);
    scene.Grass(130, 110, kDarkGreen);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        for (float in : {-96.f, -62.f, -24.f, 8.f, 36.f}) {
            Bamboo(scene.pen.At(edge - side * in, 1160), random.Between(230, 470) - in * 2.5f,
                   side * random.Between(4, 30), random);
        }
    }
    if (scene.mood.dark) scene.Fireflies(14);
}

}   // namespace Painting
