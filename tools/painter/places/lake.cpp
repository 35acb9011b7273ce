#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Colour shallow, deep;   // Water.
    Tones trees, reeds;
    bool pines;
};

constexpr Region kRegions[] = {
    {.ground = {0x2C6B66, 0x4F9A86, 0x74AD9C, 0x7CA9C2, 0xE6F0D8},
     .shallow = 0xA8DCD8,
     .deep = 0x3C8FA8,
     .trees = kPaleGreen,
     .reeds = {0x3F7F76, 0x2F6B66, 0x5FA08C},
     .pines = true},
    {.ground = {0x5A4A44, 0x9A7A50, 0xC9A468, 0xA4A0B4, 0xF6E2B0},
     .shallow = 0xB4D2D8,
     .deep = 0x4A7A9C,
     .trees = {0xE09A54, 0xB0663E, 0xF5C07E},
     .reeds = {0x9A8A4A, 0x6E6440, 0xC4B46A},
     .pines = false},
    {.ground = {0x4A4A7C, 0x7D80B0, 0xAAB0CE, 0x9FAACF, 0xF2E4EC},
     .shallow = 0xD2D4F0,
     .deep = 0x6478BC,
     .trees = {0xF0A8C0, 0xC07898, 0xFACBD8},
     .reeds = {0x6E7AA8, 0x4E5888, 0x9AA6CC},
     .pines = false},
};

}   // namespace

// Mountains over still water, with reeds and lilies close by.
void Lake(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(590, random.Between(130, 170), 2), region.ground, 1, 170);
    scene.Sheet(scene.Mountains(596, random.Between(90, 180), 3), region.ground, 0.85f, 170);
    Ridge shore = scene.Hills(562, 592, 566, 6);
    scene.Sheet(shore, region.ground, 0.6f, 70);
    scene.BothSides(Ridge({{kLeft, 602}, {320, 602}, {kRight, 602}}), 0.55f, 6, 6,
                    [&](Pen at, int i) {
                        float height = random.Between(50, 88);
                        region.pines ? Pine(at, height, region.trees)
                        : i % 3      ? RoundTree(at, height * 0.8f, region.trees)
                                     : TallTree(at, height, region.trees);
                    });
    scene.Water(606, region.shallow, region.deep);

    Pen story = scene.AtEdge(0.2f, random.Between(560, 590), random.Between(690, 720));
    switch (scene.chapter % 4) {
        case 0:
            Sailboat(story, 0xF0917A);
            break;
        case 1:
            Rowboat(story);
            break;
        case 2:
            Swan(story), Swan(story.At(54, 26, 0.8f));
            break;
        default:
            StiltHut(story.At(10, -20));
            break;
    }

    scene.Sheet(scene.Hills(1012, 1118, 1014, 6), region.ground, 0.1f, 130);
    constexpr Colour kFlowers[] = {0xFBC7D0, 0xFFFFFF, 0xF9E2A0, 0xD9C4F6};
    Pen bright = scene.pen.Own(0.4f);
    const Colour& flower = kFlowers[scene.chapter % 4];
    WaterLily(bright.At(random.Between(150, 180), 1042), 92, &flower);
    WaterLily(bright.At(random.Between(240, 280), 1080), 70);
    WaterLily(bright.At(random.Between(440, 470), 1062), 84, &kFlowers[(scene.chapter + 1) % 4]);
    WaterLily(bright.At(92, 1004), 60);
    struct Clump {
        float x, height;
        int count;
    };
    for (Clump clump : {Clump{-80, 200, 12},
                        {18, 230, 16},
                        {100, 110, 8},
                        {548, 120, 8},
                        {624, 250, 17},
                        {716, 190, 12}}) {
        Reeds(scene.pen.At(clump.x, 1164), clump.height * random.Between(0.85f, 1.1f), clump.count,
              random, region.reeds);
    }
    if (scene.mood.dark) scene.Fireflies(12, 860);
}

}   // namespace Painting
