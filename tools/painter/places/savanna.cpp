#include "tools/painter/animals.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

constexpr Ground kGrounds[] = {
    {0x8A5E36, 0xC99A50, 0xE8C67C, 0xCFB9A0, 0xFFF0B8},
    {0x5E6A3A, 0x9CA050, 0xD0C878, 0xB9C2A8, 0xFBF2BA},
};

}   // namespace

// Dry grass, flat trees, large animals.
void Savanna(Scene& scene, int variant) {
    const Ground& ground = kGrounds[variant % std::size(kGrounds)];
    Random& random = scene.random;
    constexpr Tones kLeaves{0x7FA46A, 0x587C56, 0xB2CB8C};
    scene.Sky();
    scene.Clouds(5);
    // One wide mountain with snow, far away.
    scene.Sheet(Ridge({{kLeft - 20, 572},
                       {40, 560},
                       {200, 520},
                       {320, 462},
                       {390, 448},
                       {450, 456},
                       {560, 510},
                       {680, 556},
                       {kRight + 30, 566}}),
                ground, 1, 130);
    scene.Sheet(scene.Hills(590, 598, 588, 5), ground, 0.75f, 90);

    Ridge ridge = scene.Hills(632, 648, 630, 5);
    scene.BothSides(ridge, 0.55f, 2, 2,
                    [&](Pen at, int) { Acacia(at, random.Between(52, 76), kLeaves); });
    scene.Sheet(ridge, ground, 0.5f, 150);

    ridge = scene.Hills(724, 752, 718, 7);
    Pen story = scene.AtEdge(0.3f, 582, ridge);
    switch (scene.chapter % 4) {
        case 0:
            Giraffe(story), Giraffe(story.At(54, 4, 0.7f));
            break;
        case 1:
            Elephant(story), Elephant(story.At(74, 4, 0.55f));
            break;
        case 2:
            Flamingo(story.At(-8, 0, 0.7f)), Flamingo(story.At(30, 4, 0.8f)),
                Flamingo(story.At(70, 0, 0.7f));
            break;
        default:
            Giraffe(story.At(10, 0, 1.1f));
            break;
    }
    Acacia(scene.AtEdge(0.3f, random.Between(4, 30), ridge), random.Between(130, 160), kLeaves);
    scene.Sheet(ridge, ground, 0.38f, 210);
    ridge = scene.Hills(890, 880, 866, 8);
    Acacia(scene.AtEdge(0.15f, random.Between(690, 730), ridge), random.Between(110, 130), kLeaves);
    scene.Sheet(ridge, ground, 0.28f, 230);
    scene.Sheet(scene.Hills(1010, 1100, 1010, 8), ground, 0, 180);

    constexpr Tones kStraw{0xE2B860, 0xA97C40, 0xF8DE98};
    for (int side : {-1, 1}) {
        for (int i = 0; i < 46; ++i) {
            float in = random.Between(-110, 130),
                  height = random.Between(120, 220) - std::max(0.0f, in) * 1.1f;
            Pen at = scene.pen.At(side < 0 ? in : 640 - in, 1152);
            float lean = random.Around(-side * 12, 36);
            Blade(at, height, lean, 8,
                  random.Pick(std::array{kStraw.base, kStraw.shade, kStraw.light, kStraw.base}));
            if (i % 4 == 0) {
                for (int seed = 0; seed < 5; ++seed) {
                    at.At(lean * (1 - seed * 0.09f), -height * (1 - seed * 0.045f), 1, lean * 0.6f)
                        .Fill(Path::Ellipse({seed % 2 ? 3.f : -3.f, 0}, 3, 5.4f), kStraw.light);
                }
            }
        }
    }
    if (scene.mood.dark) scene.Fireflies(10, 800);
}

}   // namespace Painting
