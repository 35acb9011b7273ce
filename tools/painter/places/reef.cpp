#include <cmath>

#include "tools/painter/animals.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

constexpr Ground kSeabeds[] = {
    {0x2A5A80, 0x4A86A4, 0x74B0BC, 0x8AC4C8, 0xE0F0D0},
    {0x4A4480, 0x6F6AA8, 0x98A0C8, 0xA0B8D4, 0xEAE4F0},
};

void Coral(Pen pen, float height, const Tones& tones, Random& random) {
    pen = pen.At(0, 0, height / 100);
    struct Branch {
        Point from, to;
        float width;
    };
    for (Branch branch : {Branch{{0, 0}, {2, -56}, 13},
                          {{1, -30}, {-28, -70}, 10},
                          {{1, -40}, {30, -82}, 10},
                          {{2, -54}, {-4, -100}, 9},
                          {{-18, -56}, {-42, -62}, 7},
                          {{20, -66}, {44, -64}, 7},
                          {{-22, -62}, {-24, -92}, 7}}) {
        Point bend = (branch.from + branch.to) * 0.5f + Point{random.Around(0, 5), 4};
        Path path = Path().Move(branch.from).Quad(bend, branch.to);
        pen.At(1.8f, 1.4f).Line(path, tones.shade, branch.width);
        pen.Line(path, tones.base, branch.width);
        pen.At(-branch.width * 0.2f, -1).Line(path, tones.light, branch.width * 0.3f, 0.7f);
    }
}

void Kelp(Pen pen, float height, const Tones& tones, Random& random) {
    float lean = random.Around(0, height * 0.1f);
    for (float t = 0.12f; t < 1; t += 0.11f) {
        Pen at = pen.At(lean * t + 8 * std::sin(t * 9), -height * t, 1, random.Around(0, 10));
        float side = int(t * 100) % 2 ? 1 : -1, length = 44 * (1.1f - t * 0.6f);
        Path leaf;
        leaf.Move({0, 0}).Curve({side * 16, 0}, {side * length, -length * 0.4f},
                                {side * length * 0.9f, -length});
        at.Lit(leaf.Curve({side * 10, -length * 0.6f}, {0, -length * 0.3f}, {0, 0}), tones, -1, -1);
    }
    pen.Line(Path().Move({0, 0}).Quad({8, -height * 0.5f}, {lean, -height}), tones.shade, 4);
}

}   // namespace

// Under the sea: light from above, coral and fish along the edges.
void Reef(Scene& scene, int variant) {
    const Ground& seabed = kSeabeds[variant % std::size(kSeabeds)];
    Random& random = scene.random;
    const Mood& mood = scene.mood;
    Pen own = scene.pen.Own();
    // The water takes the hour's colours, brightest near the surface.
    Colour surface =
        mood.dark ? Mix(mood.sky[3], 0x24608C, 0.4f) : Mix(mood.sky[3], 0xA6ECE8, 0.7f);
    Colour middle =
        mood.dark ? Mix(mood.sky[2], 0x1C4A78, 0.4f) : Mix(mood.sky[2], 0x66CBDC, 0.72f);
    Colour deep = mood.dark ? Mix(mood.sky[1], 0x12305C, 0.4f) : Mix(mood.sky[1], 0x3C9CC6, 0.75f);
    own.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop),
             {{kTop, surface}, {60, surface}, {620, middle}, {1000, deep}});
    own.Glow({120, -60}, 620, mood.glow, mood.dark ? 0.3f : 0.8f, Blend::Screen);
    for (Point ray : {Point{-60, 60}, {60, 40}, {170, 70}, {320, 36}, {430, 56}}) {
        Path light;
        light.Move({ray.x, kTop})
            .Line({ray.x + ray.y, kTop})
            .Line({ray.x + 330 + ray.y * 2.4f, 1060})
            .Line({ray.x + 330, 1060});
        own.Soft(light, 16, 0xFFFFFF, mood.dark ? 0.1f : 0.26f, Blend::SoftLight);
        own.Soft(light, 16, mood.glow, mood.dark ? 0.05f : 0.1f, Blend::Screen);
    }

    Colour far = Mix(seabed.far, middle, 0.5f);
    scene.Sheet(scene.Hills(600, 700, 620, 18), mood.light.On(far, 0), Mix(middle, far, 0.3f),
                Mix(far, 0xFFFFFF, mood.dark ? 0.05f : 0.3f), 0.8f, 200);
    Ridge ridge = scene.Hills(720, 812, 730, 12);
    constexpr Tones kCorals[] = {{0xF08A7E, 0xB9566A, 0xFBB8A4},
                                 {0xF6B85E, 0xC2804E, 0xFCDC98},
                                 {0xC58AD6, 0x8A5AA8, 0xE4BCEE},
                                 {0x74C8B4, 0x3E8E8C, 0xAEE8D2}};
    scene.BothSides(ridge, 0.45f, 4, 4, [&](Pen at, int i) {
        Coral(at, random.Between(50, 96), kCorals[(i + scene.chapter) % 4], random);
    });
    auto seafloor = [&](const Ridge& edge, float distance,
                        float depth) {   // Sinks into the water's own colour.
        Colour colour = Mix(mood.light.On(seabed.At(distance), 0), middle, distance);
        scene.Sheet(edge, colour, Mix(colour, deep, 0.5f),
                    Mix(colour, 0xFFFFFF, mood.dark ? 0.12f : 0.4f), distance, depth);
    };
    seafloor(ridge, 0.45f, 240);

    // Fish keep to the edges; one large one passes.
    constexpr Colour kFish[] = {0xF0913E, 0xF6C24E, 0xE9788C, 0x6A9CE0};
    Pen bright = scene.pen.Own(0.5f);
    for (int i = 0; i < 7; ++i) {
        float x = i % 2 ? random.Between(-80, 70) : random.Between(570, 720);
        Pen at = bright.At(x, random.Between(250, 880), random.Between(0.55f, 1));
        Fish(i % 3 ? at : at.Mirrored(), kFish[(i / 3 + scene.chapter) % 4]);
    }
    switch (scene.chapter % 3) {
        case 0:
            Turtle(bright.At(600, 640, 1.2f));
            break;
        case 1:
            Jellyfish(bright.At(594, 560, 1.1f), 0xF4B0D8),
                Jellyfish(bright.At(40, 480, 0.8f), 0xB8C4FA);
            break;
        default:
            Jellyfish(bright.At(48, 600, 1.1f), 0xA8ECE0);
            break;
    }
    for (int i = 0; i < 26; ++i) {
        float in = random.Between(-90, 100);
        Point at{i % 2 ? in : 640 - in, random.Between(100, 1000)};
        own.Fill(Path::Circle(at, random.Between(2, 7)), 0xFFFFFF, 0.22f);
        own.Fill(Path::Circle(at - Point{1, 1}, 1.3f), 0xFFFFFF, 0.7f);
    }

    seafloor(scene.Hills(900, 1000, 900, 12), 0.26f, 200);
    ridge = scene.Hills(1020, 1110, 1020, 8);
    constexpr Tones kKelp{0x3F9A84, 0x226A6C, 0x7CCBA4};
    scene.BothSides(ridge, 0.1f, 5, 5, [&](Pen at, int i) {
        i % 5 == 2
            ? Coral(at, random.Between(120, 160), kCorals[(i + scene.chapter + 1) % 4], random)
            : Kelp(at, random.Between(180, 330), kKelp, random);
    });
    seafloor(ridge, 0, 120);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        Coral(bright.At(edge - side * random.Between(86, 110), 1150), random.Between(90, 110),
              kCorals[(scene.chapter + side + 2) % 4], random);
        Coral(bright.At(edge + side * 20, 1150), random.Between(120, 150),
              kCorals[(scene.chapter + side + 3) % 4], random);
    }
}

}   // namespace Painting
