#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

constexpr Ground kIce{0x86AEDC, 0xAFCBEA, 0xCFE0F2, 0xB4C8E4, 0xFFFFFF};

// A block of ice, cut in plain faces, with its reflection.
void Iceberg(Pen pen, float width, Random& random) {
    pen = pen.At(0, 0, width / 100);
    float peak = random.Between(58, 84), shift = random.Around(0, 12);
    Path body, face, low;
    body.Move({-50, 0})
        .Line({-38, -26})
        .Line({-22, -32})
        .Line({-8 + shift, -peak})
        .Line({12 + shift, -peak + 14})
        .Line({26, -36})
        .Line({42, -24})
        .Line({52, 0})
        .Close();
    face.Move({-50, 0})
        .Line({-38, -26})
        .Line({-22, -32})
        .Line({-8 + shift, -peak})
        .Line({2, -40})
        .Line({-6, -14})
        .Line({4, 0})
        .Close();
    low.Move({-46, 3}).Line({48, 3}).Line({26, 16}).Line({4, 24}).Line({-24, 14}).Close();
    pen.Fill(low, 0xFFFFFF, 0.22f);
    pen.Fill(body, 0xA8C6E8);
    pen.Fill(face, 0xEDF5FD);
    pen.Fill(Path().Move({-8 + shift, -peak}).Line({12 + shift, -peak + 14}).Line({2, -40}).Close(),
             0xC9DDF2);
}

}   // namespace

// Ice floes on a cold sea, the northern lights when it is dark.
void Arctic(Scene& scene, int) {
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(scene.mood.dark ? 2 : 5);
    scene.Sheet(scene.Mountains(588, random.Between(110, 160), 4), kIce, 0.95f, 150);
    scene.Water(590, 0xBFE0EC, 0x3F7FB0);
    Iceberg(scene.pen.Far(0.5f).At(random.Between(-10, 40), 640), random.Between(110, 150), random);
    Iceberg(scene.pen.Far(0.4f).At(random.Between(600, 640), 690), random.Between(130, 170),
            random);
    for (int i = 0; i < 9; ++i) {
        float in = random.Between(-90, 90), y = random.Between(700, 930),
              width = (y - 560) * random.Between(0.14f, 0.26f);
        Path floe = Path::Ellipse({i % 2 ? in : 640 - in, y}, width, width * 0.2f);
        scene.pen.Far(0.2f).At(0, 5).Fill(floe, 0x8AB2DA);
        scene.pen.Far(0.2f).Fill(floe, 0xF4F9FE);
    }
    Pen story = scene.pen.Far(0.15f);
    switch (scene.chapter % 3) {
        case 0:
            WhaleTail(story.At(586, 850, 1.1f));
            break;
        case 1:
            Rowboat(story.At(592, 830), 0xD9604E);
            break;
        default:
            WhaleTail(story.At(46, 820, 0.9f));
            break;
    }
    Ridge shore = scene.Hills(930, 1060, 940, 8);
    Pen near = scene.pen.Own(0.3f);
    if (scene.chapter % 2) {
        Igloo(near.At(604, shore(604) + 12, 1.3f));
        Penguin(near.At(44, shore(44) + 10)), Penguin(near.At(84, shore(84) + 12, 0.75f));
    } else {
        for (float x : {10.f, 52.f, 92.f})
            Penguin(near.At(x, shore(x) + 10, random.Between(0.85f, 1.15f)));
        Penguin(near.At(610, shore(610) + 10, 1.1f).Mirrored());
    }
    scene.Sheet(shore, kIce, 0.25f, 260);
    scene.Sheet(scene.Hills(1030, 1110, 1026, 7), kIce, 0.05f, 330);
    for (float x : {-80.f, 30.f, 150.f, 512.f, 622.f, 730.f}) {
        Path drift = Path::Ellipse({x, 1168}, random.Between(70, 110), random.Between(46, 70));
        scene.pen.Lit(drift, {0xEEF5FD, 0xA2BFE2, 0xFFFFFF}, -4, -4);
    }
    if (scene.chapter % 3 == 0) scene.Falling(80, 0xFFFFFF, 1);
}

}   // namespace Painting
