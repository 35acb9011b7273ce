#include "tools/painter/animals.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

struct Region {
    Colour deep, middle, light;   // The air between the trees, from the top to the clearing.
    Tones far, near, close;       // Trunks.
    Tones leaves, leavesClose;
    Ground ground;
    Tones fern, cap;
};

constexpr Region kRegions[] = {
    {.deep = 0x1F5A56,
     .middle = 0x3F8A76,
     .light = 0xA5D6A0,
     .far = {0x3E8276, 0x2F6C66, 0x5FA08C},
     .near = {0x2A6162, 0x1D4B52, 0x417C76},
     .close = {0x1D4A50, 0x133740, 0x326460},
     .leaves = {0x2C6A62, 0x1C4E50, 0x4A8C78},
     .leavesClose = {0x1B4A4C, 0x10343C, 0x2F6A64},
     .ground = {0x12383E, 0x225752, 0x37776A, 0x5A9C7C, 0xA4D09A},
     .fern = {0x3A7F6C, 0x1F5450, 0x68AC86},
     .cap = {0xE8795A, 0xB34A40, 0xF7AA8C}},
    {.deep = 0x6A3E4E,
     .middle = 0xB4684E,
     .light = 0xF4C27C,
     .far = {0xA86A5A, 0x86504E, 0xC98E72},
     .near = {0x7E4A4A, 0x5E343E, 0xA06A5C},
     .close = {0x5A3440, 0x3E2432, 0x7C4C4E},
     .leaves = {0xB5563C, 0x823A38, 0xDE8650},
     .leavesClose = {0x7E3A38, 0x562832, 0xA8543E},
     .ground = {0x4A2A34, 0x7E4A40, 0xB5744A, 0xDE9E5E, 0xF6D08A},
     .fern = {0xB5683E, 0x74403A, 0xE09A58},
     .cap = {0xF3E2C4, 0xB39A8C, 0xFFFFFF}},
    {.deep = 0x3A2E6E,
     .middle = 0x7A66B4,
     .light = 0xDDC8F2,
     .far = {0x7A6AB0, 0x5C5094, 0x9C8CCB},
     .near = {0x584A90, 0x40366F, 0x786AB0},
     .close = {0x40346E, 0x2A2350, 0x5E5090},
     .leaves = {0x5A4A9A, 0x3F3474, 0x8070BC},
     .leavesClose = {0x3C3070, 0x282050, 0x584A8E},
     .ground = {0x241E48, 0x3E346E, 0x5E5096, 0x8C7CBE, 0xD4C4EE},
     .fern = {0x5C6CB0, 0x3C4684, 0x8C9CD8},
     .cap = {0x74D0D8, 0x3F8FA6, 0xB0F0EC}},
};

// Leaves hanging in from above: a chain of rounded masses, deep at the sides.
void Canopy(Scene& scene, float middle, float side, const Tones& leaves) {
    std::vector<Point> edge;
    for (float x = -150; x < 800; x += scene.random.Between(58, 84)) {
        float t = std::abs(x - 320) / 440;
        edge.push_back({x, middle + (side - middle) * t * t + scene.random.Around(0, 9)});
    }
    Path path;
    path.Move({-150, kTop - 20}).Line({edge.back().x, kTop - 20}).Line(edge.back());
    for (size_t i = edge.size() - 1; i-- > 0;)
        path.Arc((edge[i + 1].x - edge[i].x) * 0.56f, edge[i]);
    scene.pen.SoftLine(path, 16, 9, 0x0A2028, 0.25f);
    scene.pen.Lit(path, leaves, -5, -8);
}

}   // namespace

// Tall trunks round a clearing, light falling in.
void Forest(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    const Mood& mood = scene.mood;
    Pen own = scene.pen.Own(), pen = scene.pen.Own(mood.dark ? 0.12f : 0);   // Leaves stay green.
    // By day the morning mist pales trunks and leaves, and the canopy opens above the board.
    float pale = mood.dark ? 0 : 0.5f, open = mood.dark ? 0 : 110;
    auto misty = [&](const Tones& tones, float part) {
        Colour mist = Mix(region.light, 0xFFFFFF, 0.2f);
        return Tones{Mix(tones.base, mist, part), Mix(tones.shade, mist, part),
                     Mix(tones.light, mist, part)};
    };
    pen.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop),
             {{-60, Mix(region.deep, region.light, pale)},
              {260, Mix(region.middle, region.light, pale * 1.2f)},
              {620, Mix(region.light, region.middle, mood.dark ? 0.2f : 0)},
              {900, region.middle}});
    own.Glow({290, 500}, 460, Mix(mood.glow, region.light, 0.5f), mood.dark ? 0.12f : 0.7f);

    for (int i = 0; i < 7; ++i) {
        float x = i < 3   ? random.Between(100, 215)
                  : i < 6 ? random.Between(420, 540)
                          : random.Between(250, 390);
        Trunk(
            pen.Far(0.5f).At(x, 760), random.Between(12, 20), 1150, random.Around(0, 10),
            {Mix(region.far.base, region.light, 0.35f), Mix(region.far.shade, region.light, 0.3f)});
    }
    scene.Sheet(scene.Hills(686, 716, 684, 8), region.ground, 0.5f, 160);
    for (Point trunk : {Point{58, 40}, {590, 44}, {152, 24}}) {
        Trunk(pen.Far(0.2f).At(trunk.x + random.Around(0, 10), 900), trunk.y, 1290,
              random.Around(0, 12), misty(region.near, pale * 1.3f));
    }
    scene.Sheet(scene.Hills(814, 880, 812, 8), region.ground, 0.35f, 220);
    // Light between the trees.
    for (Point shaft : {Point{-60, 90}, {90, 60}, {230, 32}}) {
        Path light;
        light.Move({shaft.x, -280}).Line({shaft.x + shaft.y, -280});
        light.Line({shaft.x + 390, 1000}).Line({shaft.x + 190, 1000});
        own.Soft(light, 18, 0xFFF8D0, mood.dark ? 0.4f : 0.65f, Blend::SoftLight);
    }
    Pen story = scene.AtEdge(0, random.Between(540, 566), 992);
    if (scene.chapter % 4 == 1) Fox(story.At(0, 0, 1.1f));
    if (scene.chapter % 4 == 3) Deer(story.At(0, 0, 1.1f));
    for (Point trunk : {Point{-94, 60}, {738, 64}, {-8, 86}, {652, 92}}) {
        Trunk(pen.At(trunk.x, 1100), trunk.y, 1490, trunk.x < 320 ? 14 : -14,
              misty(region.close, pale * 1.1f));
    }
    Canopy(scene, 44 - open, 214 - open, misty(region.leaves, pale));
    Canopy(scene, -14 - open, 140 - open, misty(region.leavesClose, pale * 0.6f));

    scene.Sheet(scene.Hills(984, 1082, 980, 7), region.ground, 0.1f, 160);
    Pen bright = pen.Own(0.4f);
    Mushroom(bright.At(random.Between(122, 138), 1070, 1.05f), region.cap);
    Mushroom(bright.At(random.Between(160, 176), 1084, 0.72f), region.cap);
    Mushroom(bright.At(random.Between(500, 516), 1074, 0.85f), region.cap);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        for (float in : {-92.f, -50.f, 26.f, 20.f, 84.f}) {
            Sprig(pen.At(edge - side * in, 1170), random.Between(140, 220) - std::max(0.0f, in),
                  random.Around(side * -2, 18), region.fern, 7, 0.82f);
        }
    }
    scene.Fireflies(mood.dark ? 22 : 10);
}

}   // namespace Painting
