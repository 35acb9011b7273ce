/*
 * Draws trees, bushes and flowers from a point on the ground upwards, so heights are negative y.
 * Many of the trees first scale the pen until their height is 100 units, then paint wood and after
 * it the crown, which hides the ends of the branches. Smaller plants work in the caller's units or
 * scale by a width or radius. Pens come by value, so moving one here leaves the caller's where it
 * was. Chance enters only through the Random handed to Bamboo and Reeds; the other plants look the
 * same for the same arguments.
 */
#include "tools/painter/plants.h"

#include <cmath>
#include <initializer_list>

namespace Painting {

namespace {

// Tree trunks mix these with the shade of their leaves, so that the wood suits whatever foliage
// the caller chose.
constexpr Colour kWood = 0x4A2E2A;
constexpr Colour kDarkWood = 0x3A2A2A;

// Close by, a crown shows some of its leaves: places in a box of 100 above the ground.
void CloseLeaves(Pen pen, float height, const Tones& leaves, std::initializer_list<Point> places) {
    if (height < 150) return;
    int i = 0;
    for (Point place : places) {
        // Every third place gets a dark leaf, counted from 1: of seven places the third and sixth
        // are dark and five are light.
        bool lit = ++i % 3;
        Pen at = pen.At(place.x, place.y, 1, lit ? -24 : 18);
        at.Fill("M-5 0C-3 -4 3 -4 5 0C3 2.4 -3 2.4 -5 0Z", lit ? leaves.light : leaves.shade,
                lit ? 0.55f : 0.3f);
        // A second, fainter leaf beside the first, in the same turned pen, makes a pair of them.
        at.Fill("M3 4C5 1 9 1 11 4C9 6 5 6 3 4Z", lit ? leaves.light : leaves.shade,
                lit ? 0.4f : 0.25f);
    }
}

}   // namespace

void RoundTree(Pen pen, float height, const Tones& leaves) {
    // Static, so the outline is built on the first call and shared by later ones; size and colour
    // come from the pen and the tones.
    static const Path kCrown(
        "M-29.5 -42C-40 -72 -23 -100 1.5 -100C26 -99 39 -70 30 -43C25 -20 9 -20 0 -24"
        "C-12 -18 -26 -22 -29.5 -42Z");
    // Below takes the height in the caller's units, so it comes before the scaling. From here on
    // 100 units are the whole tree.
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Line("M0 -45V0", Mix(leaves.shade, kWood, 0.6f), 6);
    pen.Lit(kCrown, leaves, -4.5f, -5);
    CloseLeaves(pen, height, leaves,
                {{-12, -84}, {8, -76}, {-20, -62}, {-2, -58}, {16, -54}, {-14, -40}, {6, -36}});
}

void TallTree(Pen pen, float height, const Tones& leaves) {
    static const Path kCrown("M0 -100C18.6 -72 21.6 -10 0 -8C-21.6 -10 -18.6 -72 0 -100Z");
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Line("M0 -14V0", Mix(leaves.shade, kDarkWood, 0.5f), 4.5f);
    pen.Lit(kCrown, leaves, -3.5f, -3);
}

// A pine's three skirts: top, bottom and half their width.
struct Skirt {
    // top and bottom are heights above the ground, given as positive numbers; SkirtPath turns them
    // into negative y.
    float top, bottom, width;
};
// Lowest first, so that a higher skirt lies over the tip of the one below. They have to overlap
// for that: the lowest ends at 42, and the next begins at 36.
constexpr Skirt kSkirts[] = {{42, 10, 36}, {70, 36, 28}, {100, 62, 20}};

// Runs from the tip down the right side, back along the hem and up the left. The hem's control
// point is 7 lower than its corners, so it sags by 3.5 in the middle.
static Path SkirtPath(const Skirt& s) {
    Path path;
    path.Move({0, -s.top}).Quad({s.width * 0.3f, -s.bottom - 12}, {s.width, -s.bottom});
    path.Quad({0, -s.bottom + 7}, {-s.width, -s.bottom});
    return path.Quad({-s.width * 0.3f, -s.bottom - 12}, {0, -s.top});
}

void Pine(Pen pen, float height, const Tones& needles) {
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Line("M0 -20V0", Mix(needles.shade, kDarkWood, 0.5f), 6);
    for (const Skirt& skirt : kSkirts)
        pen.Lit(SkirtPath(skirt), needles, -3, -3);
}

void SnowPine(Pen pen, float height, const Tones& needles) {
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Line("M0 -20V0", 0x5A5060, 6);
    for (const Skirt& skirt : kSkirts) {
        pen.Lit(SkirtPath(skirt), needles, -3, -2);
        // The snow starts 1 unit above the tip so that no green shows over it, and reaches half
        // the skirt's width at about half its height. For the lowest skirt that is 18 to each
        // side, near y = -26.
        float w = skirt.width, middle = -(skirt.top + skirt.bottom) / 2, top = -skirt.top - 1;
        Path snow;
        snow.Move({0, top}).Quad({w * 0.24f, middle - 2}, {w * 0.5f, middle + 3.5f});
        snow.Quad({w * 0.26f, middle + 0.5f}, {w * 0.08f, middle + 6});
        snow.Quad({-w * 0.22f, middle + 2}, {-w * 0.5f, middle + 4.5f});
        snow.Quad({-w * 0.22f, middle - 2}, {0, top});
        // Drawn within the loop, so the next skirt covers the top of this snow as it covers the
        // skirt itself.
        pen.Fill(snow, 0xFFFFFF, 0.94f);
    }
}

// lean is used after the scaling, so it counts in hundredths of the height: 10 on a palm of 200
// moves the crown by 20.
void Palm(Pen pen, float height, float lean, const Tones& leaves) {
    // Small palms get fewer and coarser fringes, as fine ones would run together.
    const int fringes = height < 200 ? 4 : 9;
    pen = pen.Below(height).At(0, 0, height / 100);
    Path trunk;
    trunk.Move({-4, 0}).Curve({-3, -40}, {lean * 0.4f - 3, -70}, {lean - 2, -92});
    trunk.Line({lean + 2, -92}).Curve({lean * 0.5f + 3, -66}, {4, -40}, {5, 0});
    pen.Lit(trunk, {0xB58A62, 0x7E5A48, 0xD9B58A}, -2, 0);
    struct Frond {
        float degrees, length;
    };
    // Degrees count from upright, so fronds beyond 90 hang below the crown. Later ones lie on top
    // of earlier ones.
    for (Frond frond : {Frond{-100, 40},
                        {100, 42},
                        {-62, 46},
                        {64, 47},
                        {-24, 42},
                        {30, 40},
                        {-128, 30},
                        {126, 32}}) {
        // side mirrors the curve, so that fronds droop outwards on both halves of the crown.
        float side = frond.degrees < 0 ? -1 : 1, n = frond.length;
        Pen at = pen.At(lean, -92, 1, frond.degrees);
        Path leaf;   // Hangs over towards its end, its lower edge in fringes.
        leaf.Move({0, 2}).Curve({-side * 5, -n * 0.4f}, {side * 1, -n * 0.8f}, {side * 13, -n});
        // Goes back from the tip to the root, with an outer and an inner point for each fringe.
        // With 4 fringes t is 0.8, 0.6, 0.4 and 0.2; the first tooth stands out at 0.7 of the
        // length and drops in again at 0.68.
        for (int i = fringes; i > 0; --i) {
            float t = i / (fringes + 1.0f), half = 0.5f / (fringes + 1);
            leaf.Line({side * (13 * t * t + 7), -n * (t - half)});
            leaf.Line({side * (13 * t * t + 2.5f), -n * (t - half * 1.2f)});
        }
        at.Lit(leaf.Close(), leaves, -1.4f, -1.4f);
    }
    // These two come last to cover the spot where the fronds meet.
    pen.Lit(Path::Circle({lean - 3, -88}, 4), Tones(0xA8744C, 0x7A4E34), -1, -1);
    pen.Lit(Path::Circle({lean + 4, -87}, 4), Tones(0xA8744C, 0x7A4E34), -1, -1);
}

// The crown is wider than the tree is high, about 140 units to 100, so it needs more room at the
// sides than height suggests.
void Acacia(Pen pen, float height, const Tones& leaves) {
    pen = pen.Below(height).At(0, 0, height / 100);
    Colour bark = Mix(leaves.shade, kWood, 0.7f);
    pen.Line("M0 0C-2 -24 -4 -34 2 -48C6 -58 18 -64 26 -72", bark, 4.4f);
    pen.Line("M-1 -34C-8 -50 -22 -58 -32 -66", bark, 3.2f);
    pen.Line("M1 -46C0 -58 -2 -66 -4 -78", bark, 2.8f);
    pen.Lit("M-66 -62C-66 -74 -46 -80 -34 -78C-26 -86 -8 -84 -4 -76C-2 -66 -18 -62 -34 -62Z",
            leaves, -2, -4);
    pen.Lit(
        "M-30 -78C-30 -92 -10 -98 6 -97C24 -100 44 -94 52 -86C68 -86 78 -76 76 -70"
        "C60 -66 30 -70 10 -70C-8 -70 -28 -70 -30 -78Z",
        leaves, -2, -4);
}

void CloudTree(Pen pen, float height, const Tones& leaves) {
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Line("M0 0C4 -20 -6 -30 -2 -46C0 -56 10 -58 16 -68", 0x6E4A50, 6);
    pen.Line("M-2 -38C-10 -48 -20 -48 -26 -60", 0x6E4A50, 4);
    struct Puff {
        Point at;
        float radius;
    };
    // The low puff in the middle comes last and closes the gap between the others, where the
    // branches would show.
    for (Puff puff : {Puff{{-30, -62}, 19},
                      {{32, -64}, 18},
                      {{-12, -78}, 23},
                      {{16, -82}, 22},
                      {{2, -62}, 18}}) {
        pen.Lit(Path::Ellipse(puff.at, puff.radius * 1.15f, puff.radius * 0.86f), leaves, -2.5f,
                -3.5f);
    }
    // The places count in a box moved up by 26 and shrunk to 0.9: -68 lands at about -87, inside
    // the upper puffs.
    CloseLeaves(pen.At(0, -26, 0.9f), height, leaves,
                {{-34, -44}, {-12, -64}, {14, -68}, {34, -44}, {2, -44}, {-20, -50}, {22, -54}});
}

void AppleTree(Pen pen, float height, Colour fruit, const Tones& leaves) {
    // RoundTree scales for itself and so needs the caller's pen. Scaling before this call would
    // shrink or enlarge the tree twice; the same scaling below then fits the fruit to its crown.
    RoundTree(pen, height, leaves);
    pen = pen.Below(height).At(0, 0, height / 100);
    for (Point at :
         {Point{-18, -76}, {4, -86}, {18, -66}, {-8, -58}, {-22, -48}, {10, -42}, {24, -50}})
        pen.Lit(Path::Circle(at, 3.6f), {fruit, Mix(fruit, 0x5A2A4A, 0.35f)}, -0.8f, -1);
}

void Baobab(Pen pen, float height, const Tones& leaves) {
    pen = pen.Below(height).At(0, 0, height / 100);
    constexpr Tones kBark{0xB08A78, 0x7A5A66, 0xD6B49C};
    // The branches go first, so that the trunk covers their roots.
    pen.Line(
        "M-8 -56C-16 -66 -26 -70 -36 -76M8 -56C14 -68 26 -72 38 -78M0 -58C-2 -70 -6 -78 -8 -88"
        "M4 -58C8 -70 12 -78 14 -90",
        kBark.base, 4.6f);
    pen.Lit(
        "M-20 2C-12 -14 -16 -42 -12 -62C-4 -66 6 -66 13 -62C17 -42 13 -14 22 2C12 -1 -10 -1 -20 2Z",
        kBark, -3, 0);
    struct Leaves {
        float x, y, width;
    };
    for (const auto& [x, y, width] :
         {Leaves{-36, -78, 20}, {38, -80, 20}, {-12, -88, 21}, {16, -91, 20}, {2, -78, 14}})
        pen.Lit(Path::Ellipse({x, y}, width, width * 0.48f), leaves, -1.5f, -2.5f);
}

void Birch(Pen pen, float height, const Tones& leaves) {
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Lit("M-2.6 0C-1.6 -40 -1.4 -60 -0.8 -84H0.8C1.6 -60 2 -40 2.8 0Z", {0xF3EEE2, 0xB9B4BC},
            -0.8f, 0);
    // The marks shorten as the trunk narrows: at -8 one runs from -1.6 to 0.6, at -41 only to
    // about -0.2. Above that the crown covers the bark.
    for (float y : {-8, -17, -24, -33, -41}) {
        pen.Line(Path().Move({-1.6f, y}).Line({y / 40 + 0.8f, y + 0.4f}), 0x4E4A58, 0.9f, 0.8f);
    }
    pen.Lit(
        "M0 -100C12 -96 15 -82 13 -74C21 -66 20 -50 12 -44C8 -36 -7 -34 -12 -42"
        "C-21 -47 -20 -62 -14 -70C-17 -82 -10 -97 0 -100Z",
        leaves, -2.6f, -3);
    CloseLeaves(pen.At(0, -30, 0.62f), height, leaves,
                {{-4, -98}, {2, -80}, {-16, -66}, {4, -58}, {14, -42}, {-18, -36}, {-2, -26}});
}

// Takes real units, without scaling. The curves bend at 160 and 500 whatever the height, so the
// flare at the foot keeps its shape; a height under 500 would make the sides rise past the top and
// turn back.
void Trunk(Pen pen, float w, float height, float lean, const Tones& bark) {
    Path path;
    path.Move({-w * 0.9f, 0});
    path.Curve({-w * 0.45f, -160}, {-w * 0.5f, -500}, {-w * 0.42f + lean, -height});
    path.Line({w * 0.42f + lean, -height});
    path.Curve({w * 0.5f, -500}, {w * 0.45f, -160}, {w * 0.9f, 0});
    pen.Lit(path, bark, -w * 0.16f, 0);
}

// Sized by width alone, the height following in proportion. The foot dips below the pen's ground,
// so the bush sits in the grass and not on it.
void Bush(Pen pen, float width, const Tones& leaves) {
    static const Path kShape(
        "M-50 6C-62 -27.5 -38 -46.8 -20 -36.3C-12 -63.3 18 -60.5 20 -34.1C42 -44 60 -19.3 50 6"
        "C20 12 -20 12 -50 6Z");
    pen.At(0, 0, width / 100).Lit(kShape, leaves, -3.5f, -4.5f);
}

void Cactus(Pen pen, float height, const Tones& skin) {
    static const Path kShape(
        "M-13 0V-104C-13 -124 13 -124 13 -104V0ZM-13 -38H-30C-40 -38 -46 -44 -46 -54V-76"
        "C-46 -88 -28 -88 -28 -76V-58C-28 -56 -27 -55 -25 -55H-13ZM13 -28H28C38 -28 44 -34 44 -44"
        "V-92C44 -104 26 -104 26 -92V-48C26 -46 25 -45 23 -45H13Z");
    // Divided by 120, not 100, because the rounded top of the shape reaches about 119.
    pen = pen.Below(height).At(0, 0, height / 120);
    pen.Lit(kShape, skin, -4, -2);
    pen.Line("M-4 -100V-8M5 -100V-8M-37 -74V-56M35 -90V-46", skin.shade, 1.8f, 0.45f);
    // A height of 0 gives a flower without a stem, sitting right on the top.
    Daisy(pen.At(1, -117), 9, 0, 0, {0xF79AA6}, skin.shade);
}

void Agave(Pen pen, float size, const Tones& leaves) {
    // From the outermost pair to the upright leaf, so the middle ones lie in front. Leaves shorten
    // as they lean: at 78 degrees one has 0.74 of the full size.
    for (float degrees : {-78, 78, -58, 58, -36, 36, -14, 14, 0}) {
        float n = size * (1 - std::abs(degrees) / 300);
        Path leaf;
        leaf.Move({-n * 0.12f, 0}).Curve({-n * 0.2f, -n * 0.5f}, {-n * 0.06f, -n * 0.8f}, {0, -n});
        leaf.Curve({n * 0.06f, -n * 0.8f}, {n * 0.2f, -n * 0.5f}, {n * 0.12f, 0});
        pen.At(0, 0, 1, degrees).Lit(leaf, leaves, -2.4f, -1);
    }
}

// The stem isn't scaled: it is 10 wide at the foot and 6 at the tip however tall it grows. lean is
// therefore in the caller's units as well.
void Bamboo(Pen pen, float height, float lean, Random& random) {
    constexpr Tones kStem{0x7FB074, 0x4F8060, 0xB4D494};
    Path stem;
    stem.Move({-5, 0}).Quad({-5, -height * 0.5f}, {lean - 3, -height}).Line({lean + 3, -height});
    pen.Lit(stem.Quad({5, -height * 0.5f}, {5, 0}), kStem, -2, 0);
    // lean * t * t is exactly the middle of the stem at that height, because its sides are curves
    // with their control points halfway up. Change those curves and the joints drift off it.
    for (float t = 0.12f; t < 1; t += 0.15f) {
        Pen joint = pen.At(lean * t * t, -height * t);
        joint.Line("M-4.5 0H4.5", kStem.shade, 1.8f);
        // The joints at 0.12 and 0.27 stay bare; leaves begin with the one at 0.42.
        if (t < 0.35f) continue;
        for (int i = 0; i < 4; ++i) {
            // The leaf below is drawn 50 long, so length / 50 gives it its drawn length. Turns
            // alternate between the two sides.
            float length = random.Between(30, 52),
                  turn = (i % 2 ? 1 : -1) * random.Between(50, 125);
            joint.At(0, 0, length / 50, turn)
                .Lit("M0 0C-6 -14 -5 -36 0 -50C6 -36 6 -14 0 0Z", {0x5F9E6A, 0x3A7456, 0x92C486},
                     -1, -1);
        }
    }
}

void BroadLeaf(Pen pen, float size, const Tones& tones) {
    pen = pen.At(0, 0, size / 100);
    pen.Lit(
        "M0 0C-30 -10 -52 -34 -50 -62L-34 -54L-46 -78L-26 -68L-32 -94L-12 -80L0 -108L12 -80L32 -94"
        "L26 -68L46 -78L34 -54L50 -62C52 -34 30 -10 0 0Z",
        tones, -3, -3);
    pen.Line(
        "M0 0V-92M0 -24L-34 -46M0 -24L34 -46M0 -46L-30 -70M0 -46L30 -70M0 -66L-18 -84M0 -66L18 -84",
        tones.shade, 1.8f, 0.7f);
}

// Stands astride the pen's point, half of w to each side, and narrows to a tip that is lean to the
// side.
void Blade(Pen pen, float h, float lean, float w, Colour colour) {
    Path leaf;
    leaf.Move({-w / 2, 0}).Curve({-w / 2, -h * 0.5f}, {lean * 0.4f, -h * 0.85f}, {lean, -h});
    leaf.Curve({lean * 0.55f, -h * 0.7f}, {w / 2, -h * 0.4f}, {w / 2, 0});
    pen.Fill(leaf, colour);
}

void Sprig(Pen pen, float h, float degrees, const Tones& leaves, int pairs, float breadth) {
    pen = pen.At(0, 0, 1, degrees);
    pen.Line(Path().Move({0, 0}).Quad({h * 0.06f, -h * 0.5f}, {0, -h}), leaves.shade, h * 0.022f);
    for (int i = 0; i < pairs; ++i) {
        // Pairs climb from 0.22 and stop short of 0.92, which leaves room for the tip: 5 pairs sit
        // at 0.22, 0.36, 0.5, 0.64 and 0.78. With no pairs the loop never divides, and stem and
        // tip remain.
        float t = 0.22f + 0.7f * i / pairs;
        float w = h * 0.3f * (1 - t * 0.55f) * breadth;
        for (float side : {-1, 1}) {
            float m = w * side;
            Path leaf;
            leaf.Move({0, 0}).Curve({m * 0.2f, -w * 0.5f}, {m * 0.7f, -w * 0.62f}, {m, -w * 0.42f});
            leaf.Curve({m * 0.78f, 0}, {m * 0.3f, w * 0.12f}, {0, 0});
            // The stem bows by 0.03 of h at its middle, and this shift keeps the leaves attached
            // to it.
            pen.At(h * 0.03f * (1 - std::abs(t - 0.5f)), -h * t)
                .Lit(leaf, leaves, -w * 0.03f, -w * 0.06f);
        }
    }
    static const Path kTip("M0 3C6 0 5 -10 0 -16C-5 -10 -6 0 0 3Z");
    // The tip adds about 0.21 of h above its root at 0.97, so a sprig ends near 1.18 of the h
    // asked for.
    pen.At(0, -h * 0.97f, h * 0.013f).Lit(kTip, leaves, -0.6f, -0.6f);
}

void Reeds(Pen pen, float height, int count, Random& random, const Tones& stems) {
    Colour greens[] = {stems.base, stems.shade, stems.light};
    for (int i = 0; i < count; ++i) {
        float x = random.Around(0, height * 0.45f);
        float h = height * random.Between(0.6f, 1), lean = random.Around(0, height * 0.11f);
        Pen root = pen.At(x, 0);
        Blade(root, h, lean, 8, random.Pick(greens));
        // The first reed and each third one after it go on to carry a brown head, so even a single
        // reed has one.
        if (i % 3) continue;
        root.Line(Path().Move({0, 0}).Quad({0, -h * 0.6f}, {lean * 0.5f, -h * 1.02f}), stems.shade,
                  3);
        // Covers 0.88 to 1.08 of the height and so hides the stem's end at 1.02. Both use half the
        // blade's lean and stand straighter than it.
        root.Lit(Path::Box(lean * 0.5f - 5, -h * 1.08f, 10, h * 0.2f, 5),
                 {0xA8744C, 0x7A4E34, 0xCFA078}, -1.5f, -1);
    }
}

void WaterLily(Pen pen, float width, const Colour* flower) {
    pen = pen.At(0, 0, width / 100);
    // A leaf with a notch at the upper right.
    pen.Lit(
        "M48 -8C52 2 40 19 0 19C-30 19 -50 11 -50 0C-50 -11 -30 -19 0 -19C14 -19 24 -17 30 -15.5"
        "L4 -1Z",
        {0x6DB58A, 0x3C8570, 0xA5DBA6}, -1, -1.5f);
    // The flower is optional: null leaves just the leaf.
    if (!flower) return;
    struct Petal {
        float degrees, length;
    };
    for (Petal petal : {Petal{-70, 26}, {70, 26}, {-38, 32}, {38, 32}, {0, 35}}) {
        Path leaf;
        leaf.Move({0, 2}).Curve({-10, -8}, {-8, -24}, {0, -petal.length});
        leaf.Curve({8, -24}, {10, -8}, {0, 2});
        // Set left of the middle, away from the notch. The upright petal is last in the list and
        // lies in front.
        pen.At(-10, -2, 1, petal.degrees)
            .Lit(leaf, {*flower, Mix(*flower, 0x8A4A8A, 0.3f)}, -1, -1);
    }
}

// Has a fixed size, 56 units high; the caller scales the pen.
void Mushroom(Pen pen, const Tones& cap) {
    pen.Lit("M-8 0C-6 -12 -7 -20 -6 -30H6C7 -20 6 -12 8 0Z", {0xFFF0D8, 0xD3B596}, -2, 0);
    pen.Lit("M-26 -24C-26 -48 -12 -56 0 -56C12 -56 26 -48 26 -24C14 -20 -14 -20 -26 -24Z", cap, -3,
            -4);
    pen.Fill(Path::Circle({-9, -40}, 4.4f), 0xFFF0D8);
    pen.Fill(Path::Circle({7, -45}, 3.2f), 0xFFF0D8);
    pen.Fill(Path::Circle({13, -32}, 3.6f), 0xFFF0D8);
}

void Daisy(Pen pen, float radius, float height, float lean, const Petals& colours, Colour stem) {
    // Without a height the flower lies at the pen's point and stem goes unused.
    if (height > 0) {
        pen.Line(Path().Move({0, 0}).Quad({lean * 0.9f, -height * 0.5f}, {lean, -height}), stem,
                 std::max(2.4f, radius * 0.16f));
    }
    // Petals reach 6.2 + 4.2 = 10.4 from the centre, so dividing by 10 makes radius about their
    // true reach.
    pen = pen.At(lean, -height, radius / 10);
    Path petals;
    for (int i = 0; i < 9; ++i) {
        static const Path kPetal = Path::Ellipse({0, -6.2f}, 2.5f, 4.2f);
        // Nine turns of 40 degrees close the circle. The outlines are gathered in one path, each
        // begun with its own Move, so that one fill paints the shadow and another the flower.
        auto turned = kPetal.Flatten(Matrix::Place({0, 0}, 1, 1, 40.0f * i))[0];
        petals.Move(turned[0]);
        for (size_t corner = 1; corner < turned.size(); ++corner)
            petals.Line(turned[corner]);
    }
    // The same petals in a darker tone, a little lower and to the right, must go under the real
    // ones to look like a shadow.
    pen.At(0.7f, 1.2f).Fill(petals, Mix(colours.petals, 0x5B4A7A, 0.28f));
    pen.Fill(petals, colours.petals);
    pen.Lit(Path::Circle({0, 0}, 3), {colours.eye, Mix(colours.eye, 0xA5521A, 0.45f)}, -0.5f,
            -0.7f);
}

void Bellflower(Pen pen, float h, const Tones& petals, Colour stem) {
    static const Path kBell(
        "M0 0C9 0 12 8 13 16C14 21 17 24 19 27C13 29 9 26 6 27C3 30 -3 30 -6 27C-9 26 -13 29 -19 27"
        "C-17 24 -14 21 -13 16C-12 8 -9 0 0 0Z");
    // Only the height follows h; the sideways reach of 68 is fixed. The stem is highest at x = 24
    // and hangs over from there.
    Point arch[] = {{0, 0},   {-3, -h * 0.5f},  {4, -h * 0.82f},
                    {24, -h}, {50, -h * 0.97f}, {68, -h * 0.8f}};
    pen.Line(Path::Smooth(arch), stem, 3.6f);
    struct Bell {
        float x, y, scale;
    };
    // These points lie on or beside the arch, so they must change with it. Bells get smaller
    // towards its hanging end.
    for (Bell bell :
         {Bell{69, -h * 0.79f, 0.62f}, {47, -h * 0.97f, 0.74f}, {20, -h * 0.97f, 0.8f}}) {
        Pen at = pen.At(bell.x, bell.y);
        at.Line("M0 0Q4 4 3 10", stem, 2.8f);
        // Starts 1 unit above the end of the little stalk, so no gap shows.
        at.At(3, 9, bell.scale, -4).Lit(kBell, petals, -2, -2.5f);
    }
    Path leaf;
    leaf.Move({-1, 0}).Curve({-22, -h * 0.2f}, {-30, -h * 0.45f}, {-26, -h * 0.62f});
    leaf.Curve({-10, -h * 0.5f}, {0, -h * 0.25f}, {-1, 0});
    pen.Lit(leaf, {stem, Mix(stem, 0x102030, 0.25f)}, -2, -1);
}

void Tulip(Pen pen, float height, float lean, const Tones& petals, Colour stem) {
    pen.Line(Path().Move({0, 0}).Quad({lean * 0.2f, -height * 0.6f}, {lean, -height}), stem, 3.4f);
    Path leaf;
    leaf.Move({0, 0}).Curve({-4, -height * 0.3f}, {-20, -height * 0.4f}, {-22, -height * 0.66f});
    leaf.Curve({-6, -height * 0.5f}, {4, -height * 0.25f}, {0, 0});
    pen.Lit(leaf, {Mix(stem, 0xFFFFFF, 0.12f), stem}, -2, -1);
    // The head tilts with the stem, by 0.4 degrees for each unit of lean: a lean of 10 turns it by
    // 4.
    Pen head = pen.At(lean, -height, 1, lean * 0.4f);
    head.Lit(
        "M-15 -34C-8 -30 -4 -26 0 -22C4 -26 8 -30 15 -34C18 -14 14 4 0 5C-14 4 -18 -14 -15 -34Z",
        petals, -2.5f, -2);
    // The middle petal is painted over the others with the light tone as its base, which sets it
    // off from them.
    head.Lit("M0 -38C9 -26 10 -6 0 5C-10 -6 -9 -26 0 -38Z", {petals.light, petals.base}, -2, -1);
}

void Lavender(Pen pen, float height, float lean, const Tones& petals, Colour stem) {
    pen.Line(Path().Move({0, 0}).Quad({0, -height * 0.6f}, {lean, -height}), stem, 2.4f);
    for (int i = 0; i < 6; ++i) {
        // Goes down from the tip to 0.625 of the height while the blossoms grow from 3.4 to 6.9,
        // so the spike is slender at the top. The squared t keeps them close to the bent stem.
        float t = 1 - i * 0.075f, size = 3.4f + i * 0.7f;
        Pen at = pen.At(lean * t * t, -height * t);
        at.Lit(Path::Ellipse({-size * 0.7f, 0}, size * 0.8f, size * 0.95f), petals, -0.8f, -1);
        at.Lit(Path::Ellipse({size * 0.7f, 1}, size * 0.8f, size * 0.95f), petals, -0.8f, -1);
    }
}

void Poppy(Pen pen, float radius, float height, float lean, const Tones& petals, Colour stem) {
    pen.Line(Path().Move({0, 0}).Quad({lean * 0.1f, -height * 0.6f}, {lean, -height}), stem, 2.8f);
    // Open towards the viewer: four broad petals round a dark heart.
    Pen head = pen.At(lean, -height, radius / 20, lean * 0.6f);
    // Two opposite petals first, then the crossing pair over them; the heart comes afterwards to
    // cover where the four meet.
    for (float turn : {0.0f, 180.0f, 90.0f, 270.0f}) {
        head.At(0, 0, 1, turn)
            .Lit(
                "M0 3C-16 0 -20 -14 -13 -19C-8 -23 -4 -20 0 -21C4 -20 8 -23 13 -19C20 -14 16 0 0 "
                "3Z",
                petals, -1.6f, -1.8f);
    }
    head.Fill(Path::Circle({0, 0}, 6), 0x3B3348);
    head.Fill(Path::Circle({-1.2f, -1.4f}, 2.4f), Mix(petals.light, 0xFFE9A8, 0.7f));
}

}   // namespace Painting
