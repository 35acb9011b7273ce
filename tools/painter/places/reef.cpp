/*
 * Paints an underwater picture from back to front, so each step may cover what came before. Reef
 * joins the scene and one seabed palette into a Depths, which works out its water colours once,
 * and passes it to the chosen composition. The composition lays down water and distant shapes
 * first, then the floor, the animals and the bubbles, and ends with the plants nearest the viewer.
 * Whatever stands on a ridge is painted before the floor of that ridge, which then hides its foot.
 * The helpers share the scene's random source, so an extra draw in one can alter what the later
 * ones paint.
 */
#include <cmath>
#include <tuple>

#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

constexpr Ground kSeabeds[] = {
    {0x2A5A80, 0x4A86A4, 0x74B0BC, 0x8AC4C8, 0xE0F0D0},
    {0x4A4480, 0x6F6AA8, 0x98A0C8, 0xA0B8D4, 0xEAE4F0},
};

// The shape is laid out 100 units high with its foot at the origin and y pointing up as negative,
// then scaled: a height of 150 gives a factor of 1.5. The trunk comes first, and the other
// branches start on or near earlier ones, so moving one means checking those that grow from it.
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
        // The control point is the middle of the branch, shifted sideways at random and 4 units
        // down. For the trunk from (0, 0) to (2, -56) the middle is (1, -28), so the curve is
        // pulled towards y = -24.
        Point bend = (branch.from + branch.to) * 0.5f + Point{random.Around(0, 5), 4};
        Path path = Path().Move(branch.from).Quad(bend, branch.to);
        // Three strokes make the branch look round, and their order matters: the shade peeps out
        // at the lower right, the base covers the rest of it, and a thin highlight lies on top. At
        // width 10 the highlight is 3 wide and sits 2 left and 1 up.
        pen.At(1.8f, 1.4f).Line(path, tones.shade, branch.width);
        pen.Line(path, tones.base, branch.width);
        pen.At(-branch.width * 0.2f, -1).Line(path, tones.light, branch.width * 0.3f, 0.7f);
    }
}

// Leaves are placed from the foot upwards, each with its own pen on a wavy line that drifts
// towards the lean. The stem is drawn last, so it covers the points where the leaves join.
void Kelp(Pen pen, float height, const Tones& tones, Random& random) {
    float lean = random.Around(0, height * 0.1f);
    for (float t = 0.12f; t < 1; t += 0.11f) {
        Pen at = pen.At(lean * t + 8 * std::sin(t * 9), -height * t, 1, random.Around(0, 10));
        // Leaves shrink towards the tip: near the foot, at t = 0.12, the length is about 45, and
        // at t = 0.89 it is about 25. The side comes from whether the whole hundredths of t are
        // odd or even.
        float side = int(t * 100) % 2 ? 1 : -1, length = 44 * (1.1f - t * 0.6f);
        Path leaf;
        leaf.Move({0, 0}).Curve({side * 16, 0}, {side * length, -length * 0.4f},
                                {side * length * 0.9f, -length});
        // This second curve leads back to the origin and so closes the outline that the first one
        // opened.
        at.Lit(leaf.Curve({side * 10, -length * 0.6f}, {0, -length * 0.3f}, {0, 0}), tones, -1, -1);
    }
    pen.Line(Path().Move({0, 0}).Quad({8, -height * 0.5f}, {lean, -height}), tones.shade, 4);
}

constexpr Tones kCorals[] = {{0xF08A7E, 0xB9566A, 0xFBB8A4},
                             {0xF6B85E, 0xC2804E, 0xFCDC98},
                             {0xC58AD6, 0x8A5AA8, 0xE4BCEE},
                             {0x74C8B4, 0x3E8E8C, 0xAEE8D2}};

// The water takes the hour's colours, brightest near the surface.
struct Depths {
    // Braces at the point of creation set only the scene and the seabed; the rest come from their
    // default initialisers. Those run in order of declaration, so dark and sky must stay above the
    // three colours that read them. Both references are borrowed, and a Depths must not outlive
    // what they refer to.
    Scene& scene;
    const Ground& seabed;
    const bool dark = scene.mood.dark;
    const Colour* sky = scene.mood.sky;
    // By day the fixed blues dominate, with shares rising from 0.7 at the surface to 0.75 in the
    // deep. In the dark they take only 0.4, so the sky's own colours prevail.
    Colour surface = dark ? Mix(sky[3], 0x24608C, 0.4f) : Mix(sky[3], 0xA6ECE8, 0.7f);
    Colour middle = dark ? Mix(sky[2], 0x1C4A78, 0.4f) : Mix(sky[2], 0x66CBDC, 0.72f);
    Colour deep = dark ? Mix(sky[1], 0x12305C, 0.4f) : Mix(sky[1], 0x3C9CC6, 0.75f);

    void Rays(float top) const;
    void Floor(const Ridge& edge, float distance, float depth) const;   // Sinks into the water.
    void Fishes(float top) const;
    void Bubbles(float top) const;
    void Guest(Pen at) const;
    void Garden() const;   // What grows close by.
    void Corals(const Ridge& ridge, int left, int right) const;
};

// In each Point, x is the left end of the ray at the top and y is its width there, not a height.
// Every ray slants 330 to the right and widens 2.4 times: {60, 40} spans 60 to 100 at the top and
// 390 to 486 at y = 1060.
void Depths::Rays(float top) const {
    Pen own = scene.pen.Own();
    for (Point ray : {Point{-60, 60}, {60, 40}, {170, 70}, {320, 36}, {430, 56}}) {
        Path light;
        light.Move({ray.x, top})
            .Line({ray.x + ray.y, top})
            .Line({ray.x + 330 + ray.y * 2.4f, 1060})
            .Line({ray.x + 330, 1060});
        own.Soft(light, 16, 0xFFFFFF, dark ? 0.1f : 0.26f, Blend::SoftLight);
        own.Soft(light, 16, scene.mood.glow, dark ? 0.05f : 0.1f, Blend::Screen);
    }
}

// The distance counts twice: it picks the ground tone and also sets how much water colour is mixed
// in. At 0 the lit ground stays as it is, while at 0.45 nearly half of it is water.
void Depths::Floor(const Ridge& edge, float distance, float depth) const {
    Colour colour = Mix(scene.mood.light.On(seabed.At(distance), 0), middle, distance);
    scene.Sheet(edge, colour, Mix(colour, deep, 0.5f), Mix(colour, 0xFFFFFF, dark ? 0.12f : 0.4f),
                distance, depth);
}

// Call this before Floor on the same ridge, or the feet of the corals stay visible. Adding the
// chapter to the index starts the cycle of four palettes at a different place from one chapter to
// the next.
void Depths::Corals(const Ridge& ridge, int left, int right) const {
    scene.BothSides(ridge, 0.45f, left, right, [&](Pen at, int i) {
        Coral(at, scene.random.Between(50, 96), kCorals[(i + scene.chapter) % 4], scene.random);
    });
}

// They keep to the edges.
void Depths::Fishes(float top) const {
    Random& random = scene.random;
    constexpr Colour kFish[] = {0xF0913E, 0xF6C24E, 0xE9788C, 0x6A9CE0};
    for (int i = 0; i < 7; ++i) {
        // Odd fish go to the left and even ones to the right, leaving the middle from 70 to 570
        // free for the main subject.
        float x = i % 2 ? random.Between(-80, 70) : random.Between(570, 720);
        Pen at = scene.pen.Own(0.5f).At(x, random.Between(top, 880), random.Between(0.55f, 1));
        // Dividing by 3 gives fish 0 to 2 one colour, 3 to 5 the next and fish 6 a third. Fish 0,
        // 3 and 6 face the other way.
        Fish(i % 3 ? at : at.Mirrored(), kFish[(i / 3 + scene.chapter) % 4]);
    }
}

void Depths::Bubbles(float top) const {
    Random& random = scene.random;
    Pen own = scene.pen.Own();
    for (int i = 0; i < 26; ++i) {
        float in = random.Between(-90, 100);
        // One inset serves both sides, as the picture is 640 wide: 100 stays 100 on the left and
        // becomes 540 on the right. Negative insets lie beyond the edge.
        Point at{i % 2 ? in : 640 - in, random.Between(top, 1000)};
        own.Fill(Path::Circle(at, random.Between(2, 7)), 0xFFFFFF, 0.22f);
        own.Fill(Path::Circle(at - Point{1, 1}, 1.3f), 0xFFFFFF, 0.7f);
    }
}

// The calls yield nothing, so a return can carry one, or two joined by a comma, and leave the
// switch without a break.
void Depths::Guest(Pen at) const {
    switch (scene.Story(3)) {
        case 0:
            return Turtle(at.At(0, 0, 1.2f));
        case 1:
            return Jellyfish(at.At(0, -40, 1.1f), 0xF4B0D8),
                   Jellyfish(at.At(44, 24, 0.7f), 0xB8C4FA);
        default:
            return Jellyfish(at, 0xA8ECE0);
    }
}

void Depths::Garden() const {
    Random& random = scene.random;
    Floor(scene.Hills(900, 1000, 900, 12), 0.26f, 200);
    Ridge ridge = scene.Hills(1020, 1110, 1020, 8);
    constexpr Tones kKelp{0x3F9A84, 0x226A6C, 0x7CCBA4};
    // Plants go in before the nearest floor is laid over their feet. An index that leaves 2 when
    // divided by 5 gets a coral, the others kelp.
    scene.BothSides(ridge, 0.1f, 5, 5, [&](Pen at, int i) {
        i % 5 == 2
            ? Coral(at, random.Between(120, 160), kCorals[(i + scene.chapter + 1) % 4], random)
            : Kelp(at, random.Between(180, 330), kKelp, random);
    });
    Floor(ridge, 0, 120);
    Pen bright = scene.pen.Own(0.5f);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        // For the left side, -1, subtracting side times the offset moves inwards from 0, and for
        // the right side it moves inwards from 640. The second coral goes 20 outwards instead.
        // Adding 2 or 3 keeps the palette index from going negative: in chapter 0 the left side
        // gets 1 and 2, the right side 3 and 0.
        Coral(bright.At(edge - side * random.Between(86, 110), 1150), random.Between(90, 110),
              kCorals[(scene.chapter + side + 2) % 4], random);
        Coral(bright.At(edge + side * 20, 1150), random.Between(120, 150),
              kCorals[(scene.chapter + side + 3) % 4], random);
    }
}

void Below(const Depths& sea) {   // Nothing but water, up to the surface.
    Scene& scene = sea.scene;
    Pen own = scene.pen.Own();
    own.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop),
             {{kTop, sea.surface}, {60, sea.surface}, {620, sea.middle}, {1000, sea.deep}});
    own.Glow({120, -60}, 620, scene.mood.glow, sea.dark ? 0.3f : 0.8f, Blend::Screen);
    sea.Rays(kTop);
}

// Coral and fish along the edges.
void Slope(const Depths& sea) {
    Scene& scene = sea.scene;
    Below(sea);
    Colour far = Mix(sea.seabed.far, sea.middle, 0.5f);
    scene.Sheet(scene.Hills(600, 700, 620, 18), scene.mood.light.On(far, 0),
                Mix(sea.middle, far, 0.3f), Mix(far, 0xFFFFFF, sea.dark ? 0.05f : 0.3f), 0.8f, 200);
    // The whale comes after the far hill and before the next ridge, so that ridge can pass in
    // front of it.
    Whale(scene.AtEdge(0.75f, scene.random.Between(400, 460), 572).At(0, 0, 1.2f));
    Ridge ridge = scene.Hills(720, 812, 730, 12);
    sea.Corals(ridge, 4, 4);
    sea.Floor(ridge, 0.45f, 240);
    sea.Fishes(600);
    sea.Guest(scene.AtEdge(0.1f, 594, 640).Own(0.5f));
    sea.Bubbles(100);
    sea.Garden();
}

// Half above the water, half below it.
void Surface(const Depths& sea) {
    Scene& scene = sea.scene;
    Random& random = scene.random;
    const Mood& mood = scene.mood;
    constexpr float kHorizon = 520;
    scene.Sky();
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(524, random.Between(50, 90), 3), sea.seabed, 1, 70);
    Pen own = scene.pen.Own();
    own.Fade(Path::Box(kLeft, kHorizon, kRight - kLeft, 120),
             {{kHorizon, Mix(sea.surface, mood.mist, 0.6f)}, {620, sea.middle}});
    for (float x : {40.f, 260.f, 480.f, 680.f})
        Glints(scene, {x, 566}, 120, 6);

    // The waves' edge against the glass, an island above it and its foot below.
    std::vector<Point> waves;
    float phase = random.Between(0, 6);
    // The two sines move the line at most 13 units from 604. It runs past both edges of the
    // picture, which keeps its ends out of view.
    for (float x = kLeft - 20; x < kRight + 40; x += 24)
        waves.push_back({x, 604 + 9 * std::sin(x / 70 + phase) + 4 * std::sin(x / 27)});
    Path water = Path::Smooth(waves);
    // The copy is taken before the outline is led round the bottom, so the white foam lines later
    // follow only the waves.
    Path edge = water;
    water.Line({kRight + 40, kBottom + 10}).Line({kLeft - 30, kBottom + 10}).Close();
    Pen island = scene.AtEdge(0.25f, random.Between(520, 550), 596);
    constexpr Tones kSand{0xF0CD98, 0xC99A72, 0xFBE6C0};
    for (const auto& [x, height, lean] :
         {std::tuple{-38.f, 120.f, -14.f}, {6.f, 160.f, 10.f}, {44.f, 104.f, 16.f}})
        Palm(island.At(x, -16), height, lean, kGreen);
    if (scene.Story(2)) StiltHut(island.At(-92, -6, 0.8f));
    island.Lit("M-130 20C-90 -14 -40 -26 0 -26C50 -26 96 -10 130 20Z", kSand, -2, -3);
    Sailboat(scene.AtEdge(0.3f, random.Between(70, 110), 590), 0xF0917A);

    // The near water goes over the island and the boat, hiding whatever reaches below the waves.
    // That is why it must follow them.
    own.Fade(water,
             {{590, Mix(sea.middle, sea.surface, 0.4f)}, {760, sea.middle}, {1040, sea.deep}});
    own.Line(edge, 0xFFFFFF, 7, sea.dark ? 0.25f : 0.6f);
    own.At(0, 8).Line(edge, 0xFFFFFF, 3, sea.dark ? 0.12f : 0.35f);
    sea.Rays(612);
    // The sunken part of the island is painted after the water, already half water in colour, and
    // fades from 0.9 to nothing as it goes down.
    Colour foot = Mix(mood.light.On(kSand.shade, 0), sea.middle, 0.5f);
    island.Own().Fade(
        "M-128 28C-150 90 -190 130 -230 190H300V100C200 90 150 60 128 28C50 34 -50 34 -128 28Z",
        {{20, foot, 0.9f}, {190, sea.middle, 0}});
    Ridge ridge = scene.Hills(830, 900, 800, 12);
    sea.Corals(ridge, 4, 4);
    sea.Floor(ridge, 0.4f, 200);
    sea.Fishes(690);
    sea.Guest(scene.AtEdge(0.1f, 60, 730).Own(0.5f));
    sea.Bubbles(660);
    sea.Garden();
}

// What the sea took long ago.
void Sunken(const Depths& sea) {
    Scene& scene = sea.scene;
    const Ground& bed = sea.seabed;
    Below(sea);
    // Mixing water into the stone makes the far ruins look distant. The nearer stone below takes a
    // smaller share in its shade.
    const Tones pale{Mix(bed.far, sea.middle, 0.35f), Mix(bed.middle, sea.middle, 0.5f),
                     Mix(bed.far, sea.surface, 0.5f)};
    Pen far = scene.Turned(0.7f);
    Ruin(far.At(300, 668, 0.8f), pale);
    RockArch(far.At(120, 680).Below(180), 240, pale);
    sea.Floor(scene.Hills(650, 690, 640, 14), 0.75f, 160);
    const Tones stone{Mix(0xE6D9C8, sea.middle, 0.3f), Mix(0x8A88A8, sea.middle, 0.35f),
                      Mix(0xFFF6E6, sea.surface, 0.3f)};
    Ridge ridge = scene.Hills(770, 830, 800, 10);
    Ruin(scene.AtEdge(0.2f, 600, ridge).Own(0.35f).At(0, 0, 1.7f), stone);
    Chest(scene.AtEdge(0.1f, 90, ridge).Own(0.4f).At(0, 4, 1.1f));
    sea.Corals(ridge, 3, 2);
    sea.Floor(ridge, 0.45f, 240);
    sea.Fishes(600);
    sea.Guest(scene.AtEdge(0.1f, 50, 600).Own(0.5f));
    sea.Bubbles(100);
    sea.Garden();
}

}   // namespace

// Under the sea.
void Reef(Scene& scene, int variant) {
    // The remainder wraps the variant round the palettes: with two of them, variant 2 uses the
    // first again.
    const Depths sea{scene, kSeabeds[variant % std::size(kSeabeds)]};
    constexpr void (*kCompositions[])(const Depths&) = {Slope, Surface, Sunken};
    scene.Composition(kCompositions)(sea);
}

}   // namespace Painting
