/*
 * Paints dry grassland with one of two ground palettes. Savanna lays the sky, hands the land to
 * one of three compositions, and then adds the nearest ground and tufts of straw in front. Within
 * a composition the distances passed along mostly shrink from far to near, and animals and trees
 * go in before the ground of the ridge they stand on. Herd and Acacias fill such ridges, while
 * each layout places its own large subject by hand.
 */
#include <utility>

#include "tools/painter/animals.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

namespace Painting {

namespace {

constexpr Ground kGrounds[] = {
    {0x8A5E36, 0xC99A50, 0xE8C67C, 0xCFB9A0, 0xFFF0B8},
    {0x5E6A3A, 0x9CA050, 0xD0C878, 0xB9C2A8, 0xFBF2BA},
};

constexpr Tones kLeaves{0x7FA46A, 0x587C56, 0xB2CB8C};

// One story fills the same spot with different animals. In the pairs the second one is smaller and
// stands a little lower, which reads as a young or trailing animal beside the first.
void Herd(Scene& scene, Pen at) {
    switch (scene.Story(5)) {
        case 0:
            return Giraffe(at), Giraffe(at.At(54, 4, 0.7f));
        case 1:
            return Elephant(at), Elephant(at.At(74, 4, 0.55f));
        case 2:
            return Zebra(at), Zebra(at.At(56, 5, 0.85f));
        case 3:
            return Flamingo(at.At(-8, 0, 0.7f)), Flamingo(at.At(30, 4, 0.8f)),
                   Flamingo(at.At(70, 0, 0.7f));
        default:
            return Giraffe(at.At(10, 0, 1.1f));
    }
}

void Acacias(Scene& scene, const Ridge& ridge, float distance, int left, int right, float height) {
    scene.BothSides(ridge, distance, left, right, [&](Pen at, int) {
        Acacia(at, height * scene.random.Between(0.8f, 1.2f), kLeaves);
    });
}

// Grass and trees below a lone mountain.
void Plain(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    // The mountain is a fixed outline, not a random one: it climbs to 448 at x = 390 and falls
    // away on both sides. Smaller y is higher.
    scene.Sheet(scene.Line({{kLeft - 20, 572},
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
    Ridge ridge = scene.Hills(632, 640, 630, 5);
    Acacias(scene, ridge, 0.55f, 3, 4, 64);
    Herd(scene, scene.AtEdge(0.42f, 420, ridge).At(0, 0, 1.1f));
    scene.Sheet(ridge, ground, 0.5f, 210);

    // One old tree gives shade.
    ridge = scene.Line({{kLeft - 20, 800},
                        {40, 792},
                        {160, 806},
                        {320, 838},
                        {480, 830},
                        {620, 800},
                        {kRight + 30, 790}},
                       6);
    // Both the old tree and the resting animal use this ridge and come before its ground, so the
    // grass hides where they touch it.
    Acacia(scene.AtEdge(0.2f, 62, ridge), random.Between(290, 320), kLeaves);
    Pen resting = scene.AtEdge(0.15f, 580, ridge);
    scene.Story(2) ? Elephant(resting.At(0, 0, 1.25f)) : Zebra(resting.At(0, 0, 1.3f));
    scene.Sheet(ridge, ground, 0.3f, 260);
}

// All come to drink, below an old baobab.
void Waterhole(Scene& scene, const Ground& ground) {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(556, 574, 540, 9), ground, 0.9f, 90);
    Ridge ridge = scene.Hills(604, 612, 600, 5);
    Acacias(scene, ridge, 0.65f, 4, 3, 46);
    scene.Sheet(ridge, ground, 0.6f, 110);
    Ridge bank = scene.Hills(664, 668, 660, 4);
    Pen drinking = scene.AtEdge(0.4f, 372, bank);
    for (const auto& [x, size] : {std::pair{0.f, 0.72f}, {52.f, 0.78f}, {-64.f, 0.66f}})
        scene.Story(2) ? Elephant(drinking.At(x * 1.3f, 0, size)) : Zebra(drinking.At(x, 0, size));
    scene.Sheet(bank, ground, 0.42f, 420);

    Pen far = scene.Turned(0.25f);
    // Being static, the path is built from its text once, on the first call, and then reused. It
    // is const, so nothing from one scene can leak into the next.
    static const Path kPool(
        "M-140 742C-40 700 120 690 300 692C440 694 540 706 556 738C566 772 470 786 430 824"
        "C396 862 300 900 120 896C0 894 -90 880 -140 886Z");
    // The same shape in earth colour, 5 higher and painted first, leaves a thin muddy rim showing
    // along the pool's upper edge.
    far.At(0, -5).Fill(kPool, scene.Earth(ground.close), 0.45f);
    far.Fade(kPool, {{692, 0xDCEEE6}, {780, 0xA2D2D0}, {900, 0x5FA6B4}});
    // Glints takes plain picture coordinates here and not the turned pen, so the swap of sides is
    // done by hand: 200 mirrors to 640 - 200 = 440.
    Glints(scene, scene.Turned(0).SwapsSides() ? Point{440, 778} : Point{200, 778}, 150, 16);
    Pen birds = scene.Turned(0.1f);
    Heron(birds.At(92, 850, 0.9f));
    for (const auto& [x, y] : {std::pair{28.f, 800.f}, {58.f, 782.f}, {-10.f, 826.f}})
        Flamingo(birds.At(x, y, 0.62f));
    Baobab(scene.AtEdge(0.1f, 620, 880), random.Between(330, 360), kLeaves);
    scene.Sheet(scene.Line({{kLeft - 20, 930},
                            {60, 950},
                            {240, 960},
                            {400, 920},
                            {520, 880},
                            {620, 866},
                            {kRight + 30, 870}}),
                ground, 0.24f, 240);
}

// A lion looks over his land.
void Lookout(Scene& scene, const Ground& ground) {
    scene.Sheet(scene.Mountains(560, 110, 4), ground, 1, 120);
    Ridge ridge = scene.Hills(566, 590, 560, 8);
    Acacias(scene, ridge, 0.75f, 5, 5, 34);
    scene.Sheet(ridge, ground, 0.7f, 120);
    ridge = scene.Hills(650, 668, 640, 7);
    Herd(scene, scene.AtEdge(0.5f, 130, ridge).At(0, 0, 0.55f));
    Acacias(scene, ridge, 0.5f, 5, 2, 66);
    scene.Sheet(ridge, ground, 0.5f, 300);
    Stream(scene, scene.Turned(0.3f),
           {{250, 674, 14},
            {210, 708, 26},
            {260, 760, 46},
            {190, 830, 70},
            {40, 910, 110},
            {-200, 980, 160}},
           0xD6ECE6, 0x74B4BE, scene.Earth(ground.close));
    Acacia(scene.AtEdge(0.25f, 30, 860), 140, kLeaves);

    Pen rock = scene.Turned(0.1f);
    // The rock mixes its tones with those of the ground, so it follows the chosen palette.
    const Tones stone{Mix(ground.near, 0x9A6E6A, 0.55f), Mix(ground.close, 0x7A5A62, 0.4f),
                      Mix(ground.middle, 0xC9A08E, 0.6f)};
    static const Path kLedge(
        "M790 640C700 628 640 640 580 646C530 650 476 656 462 668C470 690 510 694 530 714"
        "C552 760 540 820 566 870C580 930 560 990 520 1150H790Z");
    // The soft shadow must come before the ledge, which covers all but its outer rim. The cracks
    // and the lion then go on top.
    rock.SoftLine(kLedge, 14, 9, 0x14304A, 0.16f);
    rock.Lit(kLedge, stone, -4, 5);
    rock.Line(
        "M560 716C620 706 680 724 770 712M578 800C640 790 700 808 770 796M586 900"
        "C650 892 700 912 770 900",
        stone.shade, 4, 0.35f);
    // The lion stands at y = 652, close to the top edge of the ledge at that x. Changing the
    // outline means moving him too.
    Lion(rock.At(556, 652, 1.3f));
    Bush(rock.At(600, 880), 80, kLeaves);
}

// Straw with ripe heads, close by.
void Straw(Scene& scene) {
    Random& random = scene.random;
    constexpr Tones kStraw{0xE2B860, 0xA97C40, 0xF8DE98};
    for (int side : {-1, 1}) {
        for (int i = 0; i < 46; ++i) {
            float in = random.Between(-110, 130),
                  height = random.Between(120, 220) - std::max(0.0f, in) * 1.1f;
            Pen at = scene.pen.At(side < 0 ? in : 640 - in, 1152);
            // The lean centres on 12 for the left side and -12 for the right, so both tufts tend
            // towards the middle.
            float lean = random.Around(-side * 12, 36);
            // The base tone is listed twice, so it fills two of the four places to pick from.
            Blade(at, height, lean, 8,
                  random.Pick(std::array{kStraw.base, kStraw.shade, kStraw.light, kStraw.base}));
            if (i % 4 == 0) {
                for (int seed = 0; seed < 5; ++seed) {
                    // Seeds run from the tip downwards, on alternate sides. The sideways share
                    // falls faster than the height, to follow the bend of the blade: with lean 20
                    // and height 200 the first sits at (20, -200) and the last at (12.8, -164).
                    at.At(lean * (1 - seed * 0.09f), -height * (1 - seed * 0.045f), 1, lean * 0.6f)
                        .Fill(Path::Ellipse({seed % 2 ? 3.f : -3.f, 0}, 3, 5.4f), kStraw.light);
                }
            }
        }
    }
}

}   // namespace

// Dry grass, flat trees, large animals.
void Savanna(Scene& scene, int variant) {
    const Ground& ground = kGrounds[variant % std::size(kGrounds)];
    scene.Sky();
    scene.Clouds(5);
    constexpr void (*kCompositions[])(Scene&, const Ground&) = {Plain, Waterhole, Lookout};
    scene.Composition(kCompositions)(scene, ground);
    scene.Sheet(scene.Hills(1010, 1100, 1010, 8), ground, 0, 180);
    // The straw comes after the nearest ground, so no later Sheet can cover it.
    Straw(scene);
    if (scene.mood.dark) scene.Fireflies(10, 800);
}

}   // namespace Painting
