#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground islands, sand;
    Colour shallow, deep;
};

constexpr Region kRegions[] = {
    {.islands = {0x2E7A62, 0x5BAA7C, 0x93CBA0, 0x8FBEC4, 0xF4F0C0},
     .sand = {0xE0B47C, 0xF3D3A0, 0xFAE4BE, 0xF6E6C8, 0xFFF6DC},
     .shallow = 0xB8F0E0,
     .deep = 0x2FA3B5},
    {.islands = {0x3A6A7A, 0x6A9CA0, 0xA2C6BC, 0xA4BCCE, 0xF4ECD4},
     .sand = {0xD3A38A, 0xEBC6AE, 0xF5DBC8, 0xF0DED2, 0xFFF2E6},
     .shallow = 0xC6EAE8,
     .deep = 0x4A94BC},
    {.islands = {0x5A4A7A, 0x8C78A6, 0xC0A8C4, 0xB4AFD0, 0xF8E4E0},
     .sand = {0xD98C84, 0xF0B4A6, 0xF9D3C6, 0xF4DCD6, 0xFFF0EA},
     .shallow = 0xCFE6F4,
     .deep = 0x5A86C8},
};

// A large split leaf.
void BroadLeaf(Pen pen, float size, const Tones& tones) {
    pen = pen.At(0, 0, size / 100);
    pen.Lit(
        "M0 0C-30 -10 -52 -34 -50 -62L-34 -54L-46 -78L-26 -68L-32 -94L-12 -80L0 -108L12 -80L32 "
        "-94L26 -68L46 -78"
        "L34 -54L50 -62C52 -34 30 -10 0 0Z",
        tones, -3, -3);
    pen.Line(
        "M0 0V-92M0 -24L-34 -46M0 -24L34 -46M0 -46L-30 -70M0 -46L30 -70M0 -66L-18 -84M0 -66L18 -84",
        tones.shade, 1.8f, 0.7f);
}

}   // namespace

// Warm shallow water, small islands, palms.
void Lagoon(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(7);
    scene.Sheet(scene.Mountains(590, random.Between(50, 120), 2), region.islands, 0.95f, 90);
    scene.Water(586, region.shallow, region.deep);
    // Sand shows through where it is shallow.
    for (float y : {650.f, 760.f, 880.f}) {
        scene.pen.Own(0.4f).Soft(Path::Ellipse({random.Between(120, 520), y}, 260, 22), 14,
                                 region.shallow, scene.mood.dark ? 0.12f : 0.45f);
    }

    // An island on each side.
    struct Island {
        float x, y, width;
        int palms;
    };
    for (Island island :
         {Island{random.Between(-30, 0), 668, 110, 2}, {random.Between(614, 640), 724, 130, 3}}) {
        Pen far = scene.pen.Far(0.35f);
        far.Own(0.7f).Fill(Path::Ellipse({island.x, island.y + 8}, island.width * 1.06f, 9),
                           0xFFFFFF, 0.4f);
        for (int i = 0; i < island.palms; ++i) {
            float x = island.x - 44 + 44 * i;
            Palm(far.At(x, island.y - 8), random.Between(96, 150),
                 random.Around(x < island.x ? -12 : 12, 8), kGreen);
        }
        if (island.x > 320 && scene.chapter % 3 == 0)
            StiltHut(far.At(island.x - 56, island.y - 18, 0.9f));
        Path mound;
        mound.Move({island.x - island.width, island.y + 8});
        mound.Curve({island.x - island.width * 0.5f, island.y - 24},
                    {island.x + island.width * 0.5f, island.y - 24},
                    {island.x + island.width, island.y + 8});
        far.Lit(mound.Close(), {region.sand.near, region.sand.close, region.sand.middle}, -2, -3);
    }
    Pen story = scene.pen.Far(0.1f);
    switch (scene.chapter % 3) {
        case 0:
            Rowboat(story.At(590, 850, 1), 0xE97B56);
            break;
        case 1:
            Sailboat(story.At(60, 800, 0.85f), 0xF9C04E);
            break;
        default:
            WhaleTail(story.At(586, 846, 0.9f));
            break;
    }

    Ridge wave = scene.Hills(960, 1050, 950, 9);
    Surf(scene, wave);
    scene.Sheet(wave, region.sand, 0.2f, 200);
    scene.Sheet(scene.Hills(1030, 1116, 1030, 6), region.sand, 0.02f, 320);

    constexpr Tones kLeaf{0x3F9A74, 0x226A5C, 0x7CC794}, kDeepLeaf{0x2A7A66, 0x184F50, 0x55A582};
    for (int side : {-1, 1}) {
        auto x = [&](float in) { return side < 0 ? in : 640 - in; };
        for (float in : {-100.f, -58.f, 2.f}) {
            BroadLeaf(scene.pen.At(x(in), 1160, 1, side * random.Between(-24, 4)),
                      random.Between(150, 210), kDeepLeaf);
        }
        BroadLeaf(scene.pen.At(x(-30), 1172, 1, -side * 14), random.Between(130, 160), kLeaf);
        BroadLeaf(scene.pen.At(x(62), 1180, 1, -side * 24), random.Between(100, 124), kLeaf);
        // A blossom between the leaves.
        Pen bright = scene.pen.Own(0.5f).At(x(108), 1108, random.Between(0.9f, 1.15f));
        constexpr Tones kBlossoms[] = {
            {0xF2788C, 0xB9446A}, {0xFFB84E, 0xD9793E}, {0xFFFFFF, 0xD6BFD9}};
        const Tones& blossom = kBlossoms[(scene.chapter + (side > 0)) % 3];
        for (int i = 0; i < 5; ++i) {
            bright.At(0, 0, 1, 72.0f * i)
                .Lit("M0 0C-14 -8 -14 -26 0 -28C14 -26 14 -8 0 0Z", blossom, -1.5f, -1.5f);
        }
        bright.Fill(Path::Circle({0, 0}, 5), 0xFFD778);
    }
    if (scene.mood.dark) scene.Fireflies(12, 860);
}

}   // namespace Painting
