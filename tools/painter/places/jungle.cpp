#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Tones far, near, close;   // Leaves.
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
    pen = pen.At(0, 0, length / 100);
    pen.Lit(
        "M0 0C-4 -10 -24 -26 -24 -52C-24 -78 -10 -94 0 -102C10 -94 25 -78 24 -52C23 -26 5 -10 0 0Z",
        tones, -2.5f, -2.5f);
    pen.Line(
        "M0 0V-96M0 -30L-18 -44M0 -30L18 -44M0 -48L-20 -64M0 -48L20 -64M0 -66L-15 -80M0 -66L15 -80",
        tones.shade, 1.5f, 0.55f);
}

}   // namespace

// Big leaves frame a warm valley with a fall and an old temple.
void Jungle(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(580, random.Between(120, 180), 3), region.ground, 0.95f, 170);
    for (int layer = 0; layer < 3; ++layer) {
        float y = 606 + layer * 96, distance = 0.7f - layer * 0.18f;
        Ridge ridge = scene.Hills(y - 30, y + 20 + layer * 16, y - 36, 8);
        scene.BothSides(ridge, distance, 5 + layer, 5 + layer, [&](Pen at, int i) {
            float height = random.Between(60, 96) * (1 + layer * 0.35f);
            const Tones& leaves = layer ? region.near : region.far;
            i % 3 == 1 ? Palm(at, height * 1.2f, random.Around(0, 14), leaves)
                       : RoundTree(at, height, leaves);
        });
        if (layer == 1) {
            Pen story = scene.AtEdge(distance, 566, ridge);
            switch (scene.chapter % 3) {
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

    // Vines hang in from above, most of them only on tall screens; big leaves stand below.
    for (int side : {-1, 1}) {
        auto x = [&](float in) { return side < 0 ? in : 640 - in; };
        for (Point end : {Point{4, 60}, {-66, 190}, {70, -60}}) {
            float reach = end.y + random.Around(0, 30) - kTop;
            Pen vine = scene.pen.At(x(end.x), kTop);
            vine.Line(
                Path().Move({0, 0}).Curve({18, reach * 0.3f}, {-18, reach * 0.7f}, {0, reach}),
                region.close.shade, 4);
            for (float y = 30; y <= reach; y += 34) {
                float across = int(y / 34) % 2 ? 1 : -1;
                if (y + 34 > reach) across = 0.1f;   // The last leaf hangs straight.
                Oar(vine.At(0, y, 1, 180 - across * random.Between(44, 66)), random.Between(56, 76),
                    random.Chance(0.5f) ? region.close : region.near);
            }
        }
        for (int i = 0; i < 4; ++i) {
            float in = -90 + i * 52.0f;
            Oar(scene.pen.At(x(in), 1180, 1, side * random.Between(-20, 26)),
                random.Between(210, 270) - i * 36, region.close);
        }
        for (int i = 0; i < 3; ++i) {
            Oar(scene.pen.At(x(-70 + i * 60.0f), 1190, 1, side * random.Between(-34, 10)),
                random.Between(130, 180) - i * 14, region.near);
        }
        Pen bright = scene.pen.Own(0.5f).At(x(random.Between(96, 112)), 1130, 1.2f, side * -10);
        for (float turn : {-70.f, 70.f, -38.f, 38.f, 0.f})
            bright.At(0, 0, 1, turn)
                .Lit("M0 0C-9 -10 -7 -30 0 -38C7 -30 9 -10 0 0Z", region.bloom, -1.4f, -1.4f);
    }
    if (scene.mood.dark) scene.Fireflies(18);
}

}   // namespace Painting
