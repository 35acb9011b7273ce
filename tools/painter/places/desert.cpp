#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

constexpr Ground kGrounds[] = {
    {0x9C5440, 0xDB8F57, 0xEFB87E, 0xE0AC90, 0xFBE2AE},   // Ochre.
    {0x7A3E4A, 0xC06A5A, 0xE39A7A, 0xCFA0A8, 0xFAD6B4},   // Red rock.
    {0xA88488, 0xD9BAAE, 0xF0DAC8, 0xDCC8CC, 0xFFF2E2},   // White dunes.
};

// A table mountain, stepped at both ends.
void Mesa(Scene& scene, const Ground& ground, float left, float right, float top) {
    Random& random = scene.random;
    float step = random.Between(20, 44), low = random.Between(34, 60);
    Path rock;
    rock.Move({left, 630}).Line({left + 14, top + low}).Line({left + 14 + step, top + low - 5});
    rock.Line({left + 24 + step, top + 4})
        .Line({(left + right) / 2, top - 4})
        .Line({right - 34, top + 2});
    rock.Line({right - 22, top + low * 0.8f}).Line({right - 14, top + low}).Line({right, 630});
    Pen far = scene.pen.Far(0.75f);
    far.Fill(rock, Mix(ground.far, 0xFFFFFF, 0.12f));
    far.At(9, 6).Fill(rock, ground.far);
}

}   // namespace

// Dunes between table mountains.
void Desert(Scene& scene, int variant) {
    const Ground& ground = kGrounds[variant % std::size(kGrounds)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(4);
    Mesa(scene, ground, -170, random.Between(130, 190), random.Between(470, 500));
    Mesa(scene, ground, random.Between(420, 460), 800, random.Between(440, 480));
    scene.Sheet(scene.Hills(588, 592, 588, 9), ground, 0.72f, 90);

    Ridge ridge = scene.Hills(632, 716, 630, 8);
    constexpr Tones kPaleCactus{0x8DB193, 0x6A9384, 0xB5CFA8};
    Cactus(scene.AtEdge(0.55f, random.Between(24, 60), 642), random.Between(70, 96), kPaleCactus);
    Pen story = scene.AtEdge(0.55f, 584, 634);
    switch (scene.chapter % 5) {
        case 0:
            Cactus(story, 100, kPaleCactus);
            break;
        case 1:
            Camel(story), Camel(story.At(62, 6, 0.9f));
            break;
        case 2:
            Pyramid(story.At(10, 4, 0.9f)), Pyramid(story.At(76, 6, 0.6f));
            break;
        case 3:
            Tent(story, 0xD9604E);
            break;
        default:
            Palm(story, 100, -8), Palm(story.At(24, 4), 78, 12);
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
    scene.Sheet(scene.Hills(1020, 1098, 1024, 8), ground, 0, 140);

    constexpr Tones kPale{0x87BF9C, 0x4F8E76, 0xBDE3BE};
    for (float x : {-80.f, 86.f, 560.f, 716.f})
        Agave(scene.pen.At(x, 1134), random.Between(100, 135));
    for (float x : {14.f, 630.f})
        Agave(scene.pen.At(x, 1140), random.Between(80, 100), kPale);
    for (Point stone : {Point{176, 1108}, {208, 1116}, {470, 1112}, {498, 1120}}) {
        float radius = random.Between(12, 22);
        scene.pen.Lit(Path::Ellipse(stone, radius, radius * 0.62f),
                      {Mix(ground.near, 0xFFFFFF, 0.15f), ground.close}, -2, -3);
    }
}

}   // namespace Painting
