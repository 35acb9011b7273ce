#include "tools/painter/animals.h"
#include "tools/painter/materials.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Colour walls[5];
    Colour roof, shallow, deep;
    Ground hills;
};

constexpr Region kRegions[] = {
    {.walls = {0xF3B8A4, 0xF7DDA6, 0xA9CFD2, 0xF6F0E0, 0xE6A07E},
     .roof = 0xC96A50,
     .shallow = 0xB4DAD8,
     .deep = 0x3F8AA6,
     .hills = {0x3E6E62, 0x6A9C80, 0x9CC2A0, 0xA4B8C8, 0xF2ECC4}},
    {.walls = {0xCFE0F0, 0xF4CFD8, 0xE4D6F2, 0xFBEFD9, 0xA9BFE2},
     .roof = 0x5E78B0,
     .shallow = 0xC4D6EA,
     .deep = 0x5A80B4,
     .hills = {0x4A5A86, 0x7C8CB4, 0xAAB4D0, 0xB0B8D4, 0xF4E8E6}},
    {.walls = {0xFFFBF2, 0xF2F6FA, 0xFFF3DC, 0xE6EEF6, 0xFFF9EE},
     .roof = 0x3F78BC,
     .shallow = 0xB0E4EA,
     .deep = 0x2F86B8,
     .hills = {0x6E7A56, 0xA3A878, 0xCFCBA0, 0xC0C6C8, 0xFAF0D0}},
};

// A narrow house at the quay, and its picture in the water.
void QuayHouse(Pen pen, float width, float height, Colour wall, Colour roof, float lit,
               Random& random) {
    Colour shade = Mix(wall, 0x5A4A7A, 0.3f);
    Path gable;
    gable.Move({0, 0})
        .Line({0, -height})
        .Line({width / 2, -height - width * 0.5f})
        .Line({width, -height})
        .Line({width, 0});
    pen.Lit(gable.Close(), {wall, shade}, -4, 0);
    Path top;
    top.Move({-4, -height + 1})
        .Line({width / 2, -height - width * 0.58f})
        .Line({width + 4, -height + 1})
        .Line({width - 2, -height + 7});
    pen.Lit(top.Line({width / 2, -height - width * 0.4f}).Line({2, -height + 7}).Close(),
            {roof, Mix(roof, 0x3A2A5A, 0.4f)}, -1, -2);
    int columns = std::max(2, int(width / 22));
    for (float y = -height + 12; y < -34; y += 28) {
        for (int i = 0; i < columns; ++i) {
            float x = width * (i + 0.5f) / columns - 5;
            bool on = random.Chance(lit);
            (on ? pen.Own(0.9f) : pen)
                .Fill(Path::Box(x, y, 10, 15, 2), on ? kWindowLight : Mix(shade, 0x4A5A86, 0.4f));
        }
    }
    pen.Fill(Path::Box(width / 2 - 6, -22, 12, 22, 3), Mix(roof, 0x3A2A4A, 0.3f));
}

}   // namespace

// Painted houses on both sides of the water.
void Harbour(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    float lit = scene.mood.dark ? 0.65f : 0.2f;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(590, random.Between(90, 130), 3), region.hills, 1, 140);
    scene.Sheet(scene.Hills(540, 606, 540, 8), region.hills, 0.75f, 100);
    scene.Water(604, region.shallow, region.deep);

    struct Row {
        bool right;
        float y, scale, distance;
    };
    for (Row row : {Row{false, 640, 0.62f, 0.55f},
                    {true, 640, 0.62f, 0.55f},
                    {false, 728, 1, 0.25f},
                    {true, 728, 1, 0.25f}}) {
        float inner = row.scale < 1 ? 176 : 104;   // How far the quay reaches towards the middle.
        Pen pen = scene.pen.Far(row.distance);
        float x = -118;
        for (int i = scene.chapter; x < inner - 30; ++i) {
            float width = random.Between(48, 66) * row.scale,
                  height = random.Between(80, 128) * row.scale;
            Colour wall = region.walls[i % 5];
            float left = row.right ? 640 - x - width : x;
            // The reflection shimmers and fades.
            for (int stripe = 0; stripe < 12; ++stripe) {
                float y = row.y + 10 + stripe * 9 * row.scale;
                pen.Fill(Path::Box(left + random.Around(0, 5), y, width, 4.6f * row.scale, 2), wall,
                         0.42f * (1 - stripe / 12.0f));
            }
            QuayHouse(pen.At(left, row.y), width, height, wall, region.roof, lit, random);
            x += width;
        }
        Path quay = Path::Box(row.right ? 640 - x - 8 : kLeft - 20, row.y - 3, x + 8 - (kLeft - 20),
                              12 * row.scale);
        pen.Lit(quay, {0xD6C8C0, 0x8F8496}, 0, -4);
    }
    Pen near = scene.pen.Far(0.1f);
    Rowboat(near.At(random.Between(50, 90), 800, 0.9f), region.roof);
    switch (scene.chapter % 3) {
        case 0:
            Sailboat(near.At(580, 836, 1.05f), 0xF0917A);
            break;
        case 1:
            Swan(near.At(590, 826, 0.9f)), Swan(near.At(640, 850, 0.8f));
            break;
        default:
            Sailboat(near.At(590, 830), 0x6FA8D6);
            break;
    }

    // The viewer stands on a pier with flower pots.
    Ridge pier({{kLeft - 20, 1068}, {kRight + 30, 1068}});
    scene.Sheet(pier, scene.mood.light.On(0xC99A72, 0), scene.mood.light.On(0x8A5E4E, 0),
                scene.mood.light.On(0xF0CFA4, 0), 0.1f, 90);
    for (float x = -150; x < 800; x += 62) {
        Path gap;
        gap.Move({320 + (x - 320) * 0.9f, 1072}).Line({320 + (x - 320) * 1.06f, 1150});
        scene.pen.Line(gap, 0x7A5040, 2.6f, 0.6f);
    }
    Pen bright = scene.pen.Own(0.35f);
    constexpr Tones kBlooms[] = {{0xF2788C, 0xB9446A}, {0xF9C04E, 0xC98A3E}, {0xB9A0F0, 0x7E68B8}};
    for (int side : {-1, 1}) {
        auto x = [&](float in) { return side < 0 ? in : 640 - in; };
        Lantern(scene.pen.At(x(104), 1084, 1.05f));
        for (float in : {-70.f, 2.f, 62.f}) {
            Pen pot = scene.pen.At(x(in), 1142, random.Between(0.9f, 1.1f));
            Bush(pot.At(0, -44), 92, kDeepGreen);
            for (int i = 0; i < 9; ++i) {
                bright.At(x(in) + random.Around(0, 38), random.Between(1052, 1096))
                    .Lit(Path::Circle({0, 0}, random.Between(6, 9)),
                         kBlooms[(scene.chapter + int(in > 0)) % 3], -1.4f, -1.6f);
            }
            pot.Lit("M-30 -42H30L22 8H-22Z", {0xD98A5E, 0x9A5448, 0xF0B48A}, -3, 0);
            pot.Lit("M-34 -50H34V-38H-34Z", {0xE39A6C, 0x9A5448, 0xF4C29A}, -2, -2);
        }
    }
}

}   // namespace Painting
