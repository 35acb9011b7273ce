/*
 * Paints a wood in one of four compositions and one of three palettes. `Forest` binds the scene
 * and a palette together in a `Woods`, lets the scene choose a composition and scatters fireflies
 * over the result. Each composition works from the back to the front, because later paint covers
 * earlier paint: air or sky first, then trunks, ground and animals, and at the end the leaves and
 * ferns that all four share. Random values come from the scene's own generator, so adding,
 * removing or moving a draw changes what later draws receive.
 */
#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/land.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

// One palette. The trunks darken from `far` over `near` to `close`, which is what sets the layers
// apart in depth, so a new palette should keep that order.
struct Region {
    Colour deep, middle, light;   // The air between the trees, from the top to the clearing.
    Tones far, near, close;       // Trunks.
    Tones leaves, leavesClose;
    Ground ground;
    Tones fern, cap;
};

// `Forest` takes the table's length from std::size, so a further entry needs no other change.
// Designated initialisers must follow the order of the fields.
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
    // Steps of 58 to 84 from -150 up to 800 give 12 to 17 points, so `edge` is not empty when
    // back() is called below.
    std::vector<Point> edge;
    for (float x = -150; x < 800; x += scene.random.Between(58, 84)) {
        // A parabola around the centre x = 320: there t is 0 and the edge lies at `middle`, while
        // at x = -120 or 760 t is 1 and it lies at `side`.
        float t = std::abs(x - 320) / 440;
        edge.push_back({x, middle + (side - middle) * t * t + scene.random.Around(0, 9)});
    }
    // The outline runs along the top to the right, down to the last point and back leftwards in
    // arcs. The first point has the same x as the start, -150, so the closing side is vertical.
    Path path;
    path.Move({-150, kTop - 20}).Line({edge.back().x, kTop - 20}).Line(edge.back());
    // The test comes before the decrement, so the body runs from size - 2 down to 0 and the
    // unsigned index never wraps inside it. A gap of 70 gives 39.2, a little more than half the
    // gap, hence nearly half circles.
    for (size_t i = edge.size() - 1; i-- > 0;)
        path.Arc((edge[i + 1].x - edge[i].x) * 0.56f, edge[i]);
    // The dark soft line goes first: the leaves then cover its inner part and leave a shadow along
    // the outside.
    scene.pen.SoftLine(path, 16, 9, 0x0A2028, 0.25f);
    scene.pen.Lit(path, leaves, -5, -8);
}

// By day the morning mist pales trunks and leaves.
struct Woods {
    // `Forest` fills in these two references; `pen` and `pale` are then worked out from `scene`,
    // so `scene` has to stay declared before them. The scene must outlive this object.
    Scene& scene;
    const Region& region;
    Pen pen = scene.pen.Own(scene.mood.dark ? 0.12f : 0);   // Leaves stay green.
    // The base amount of mist. Callers multiply it by a factor for their layer, so at night each
    // product is 0 and the tones stay as they are in the palette.
    float pale = scene.mood.dark ? 0 : 0.5f;

    // Moves all three tones by the same part towards a whitened `light`, which lowers contrast as
    // well as darkening less. By day a near trunk in `Clearing` gets 0.5 * 1.3 = 0.65, a close one
    // 0.5 * 1.1 = 0.55.
    Tones Misty(const Tones& tones, float part) const {
        Colour mist = Mix(region.light, 0xFFFFFF, 0.2f);
        return {Mix(tones.base, mist, part), Mix(tones.shade, mist, part),
                Mix(tones.light, mist, part)};
    }
    // These methods are const although they paint and use up random values: the constness stops at
    // the reference to the scene.
    void Air() const;
    void FarTrunks(std::initializer_list<Path::Step> places) const;
    void Shafts() const;
    void Canopies() const;
    void Ferns() const;
};

// Fills the whole board and would hide anything painted before it, so it comes first. By day the
// upper stops are mixed with `light` by 0.5 and 0.6; at night they keep the pure palette colours
// and the clearing is dimmed a little instead.
void Woods::Air() const {
    bool dark = scene.mood.dark;
    pen.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop),
             {{-60, Mix(region.deep, region.light, pale)},
              {260, Mix(region.middle, region.light, pale * 1.2f)},
              {620, Mix(region.light, region.middle, dark ? 0.2f : 0)},
              {900, region.middle}});
    scene.pen.Own().Glow({290, 500}, 460, Mix(scene.mood.glow, region.light, 0.5f),
                         dark ? 0.12f : 0.7f);
}

// Each stands somewhere between x and x + width, its foot at y.
void Woods::FarTrunks(std::initializer_list<Path::Step> places) const {
    // A `Path::Step` serves here as a range: {100, 760, 50} puts a trunk between x = 100 and 150
    // with its foot at y = 760.
    Random& random = scene.random;
    for (const Path::Step& place : places) {
        // The length is the foot plus 390, so a trunk reaches up to y = -390 wherever it stands.
        // The other trunks keep the same sum, such as 900 and 1290 or 1100 and 1490, and so end
        // behind the canopies, whose edges lie lower.
        Trunk(
            pen.Far(0.5f)
                .Faint(scene.mood.dark ? 0.42f : 0.6f)
                .At(place.x + place.width * random.Unit(), place.y),
            random.Between(12, 20), place.y + 390, random.Around(0, 10),
            {Mix(region.far.base, region.light, 0.35f), Mix(region.far.shade, region.light, 0.3f)});
    }
}

void Woods::Shafts() const {
    // Each `Point` holds the left end of the upper edge and its width, not a position. {-60, 90}
    // starts between -60 and 30 and lands between 130 and 330: the light slants to the right and
    // widens to 200.
    for (Point shaft : {Point{-60, 90}, {90, 60}, {230, 32}}) {
        Path light;
        light.Move({shaft.x, -280}).Line({shaft.x + shaft.y, -280});
        light.Line({shaft.x + 390, 1000}).Line({shaft.x + 190, 1000});
        scene.pen.Own().Soft(light, 18, 0xFFF8D0, scene.mood.dark ? 0.4f : 0.65f, Blend::SoftLight);
    }
}

// They end above the board: only tall screens see much of them.
void Woods::Canopies() const {
    // The side value is the larger one, and y grows downwards, so the leaves hang lower at the
    // sides. The closer layer goes second, with less mist, 0.3 by day against 0.5.
    Canopy(scene, -290, -200, Misty(region.leaves, pale));
    Canopy(scene, -330, -250, Misty(region.leavesClose, pale * 0.6f));
}

// The nearest layer. Its ground hides the feet of the close trunks, so it has to follow them, and
// the ferns come last to overlap the mushrooms.
void Woods::Ferns() const {
    Random& random = scene.random;
    scene.Sheet(scene.Hills(984, 1082, 980, 7), region.ground, 0.1f, 160);
    Pen bright = pen.Own(0.4f);
    Mushroom(bright.At(random.Between(122, 138), 1070, 1.05f), region.cap);
    Mushroom(bright.At(random.Between(160, 176), 1084, 0.72f), region.cap);
    Mushroom(bright.At(random.Between(500, 516), 1074, 0.85f), region.cap);
    for (int side : {-1, 1}) {
        // `in` counts inwards from either edge: 84 gives x = 84 on the left and 556 on the right,
        // while negative values lie outside 0 to 640.
        float edge = side < 0 ? 0 : 640;
        for (float in : {-92.f, -50.f, 26.f, 20.f, 84.f}) {
            // Ferns further in are shorter, which keeps the middle open: at 84 the height is 56 to
            // 136 instead of 140 to 220. The max leaves the outer ones at full height.
            Sprig(pen.At(edge - side * in, 1170), random.Between(140, 220) - std::max(0.0f, in),
                  random.Around(side * -2, 18), region.fern, 7, 0.82f);
        }
    }
}

// Picks the animal by the scene's story and enlarges it by a tenth. Each case returns, so none
// falls through.
void Neighbour(Scene& scene, Pen at) {
    switch (scene.Story(3)) {
        case 0:
            return Fox(at.At(0, 0, 1.1f));
        case 1:
            return Deer(at.At(0, 0, 1.1f));
        default:
            return Rabbit(at.At(0, 0, 1.1f));
    }
}

// Tall trunks round a clearing, light falling in.
void Clearing(const Woods& woods) {
    Scene& scene = woods.scene;
    Random& random = scene.random;
    const Region& region = woods.region;
    woods.Air();
    // The feet at 760 lie below the ridge of the next sheet, about 700, which therefore covers
    // them. The nearer trunks at 900 and 1100 depend on the following sheets in the same way.
    woods.FarTrunks(
        {{100, 760, 50}, {150, 760, 60}, {420, 760, 50}, {480, 760, 60}, {250, 760, 140}});
    scene.Sheet(scene.Hills(686, 716, 684, 8), region.ground, 0.5f, 160);
    for (Point trunk : {Point{-12, 40}, {656, 44}}) {
        Trunk(woods.pen.Far(0.2f).At(trunk.x + random.Around(0, 10), 900), trunk.y, 1290,
              random.Around(0, 12), woods.Misty(region.near, woods.pale * 1.3f));
    }
    scene.Sheet(scene.Hills(814, 880, 812, 8), region.ground, 0.35f, 220);
    woods.Shafts();
    // After the shafts, so the light does not wash over the animal.
    Neighbour(scene, scene.AtEdge(0, random.Between(556, 572), 884));
    // x and thickness; the lean changes its sign at the centre so that both sides mirror each
    // other.
    for (Point trunk : {Point{-104, 60}, {748, 64}, {-24, 76}, {668, 80}}) {
        Trunk(woods.pen.At(trunk.x, 1100), trunk.y, 1490, trunk.x < 320 ? 4 : -4,
              woods.Misty(region.close, woods.pale * 1.1f));
    }
    woods.Canopies();
    woods.Ferns();
}

// A brook falls from step to step.
void Cascade(const Woods& woods) {
    Scene& scene = woods.scene;
    Random& random = scene.random;
    const Region& region = woods.region;
    woods.Air();
    woods.FarTrunks(
        {{60, 690, 60}, {170, 690, 40}, {400, 690, 60}, {500, 690, 80}, {590, 690, 60}});
    const Colour water = Mix(region.light, 0xDFF6F6, 0.55f);
    Pen far = scene.Turned(0.2f);
    struct Step {
        float y, x, width;
    };
    // Each sheet of ground is one step; its pool lies on top, and the fall before it.
    constexpr Step kSteps[] = {{640, 548, 38}, {722, 560, 52}, {820, 572, 70}, {930, 572, 90}};
    // The steps run from far to near, and the distance falls with them: 0.55, 0.44, 0.33, 0.22. A
    // fifth step would get 0.11.
    float distance = 0.55f;
    for (const Step& step : kSteps) {
        // The edge dips by 8 where the water goes over, and its ends lie beyond the board so that
        // they stay out of sight.
        Ridge edge = scene.Line({{kLeft - 20, step.y - 20},
                                 {60, step.y - 12},
                                 {step.x - step.width, step.y - 4},
                                 {step.x, step.y + 4},
                                 {step.x + step.width, step.y - 4},
                                 {kRight + 30, step.y - 26}},
                                5);
        scene.Sheet(edge, region.ground, distance, 150);
        // A width of 38 falls 45, one of 90 falls 71. The pool must end above the next step, whose
        // ground is painted over it: the first reaches down to about 698, and the second edge is
        // near 722.
        float half = step.width / 2, fall = step.width * 0.5f + 26;
        Path curtain;
        curtain.Move({step.x - half, step.y + 2})
            .Quad({step.x, step.y + 10}, {step.x + half, step.y + 2});
        curtain.Curve({step.x + half + 5, step.y + fall * 0.4f},
                      {step.x + half + 3, step.y + fall * 0.7f},
                      {step.x + half + 7, step.y + fall});
        curtain.Line({step.x - half - 7, step.y + fall})
            .Curve({step.x - half - 3, step.y + fall * 0.7f},
                   {step.x - half - 5, step.y + fall * 0.4f}, {step.x - half, step.y + 2});
        far.Fade(curtain, {{step.y, water}, {step.y + fall, Mix(water, 0xFFFFFF, 0.5f)}});
        // Six streaks spread over five sixths of the half width to either side. They start at most
        // 0.4 of the fall down and are at most 0.6 long, so they end no lower than the foot.
        for (int i = 0; i < 6; ++i) {
            float x = step.x + half * (i - 2.5f) / 3,
                  from = step.y + random.Between(4, fall * 0.4f);
            far.Line(Path().Move({x, from}).Line({x, from + fall * random.Between(0.3f, 0.6f)}),
                     region.middle, 2, 0.3f);
        }
        // The pool below.
        far.Fill(Path::Ellipse({step.x, step.y + fall + 4}, half * 1.7f, half * 0.28f + 4), water,
                 0.9f);
        far.Own().Fill(Path::Ellipse({step.x, step.y + fall}, half * 1.1f, half * 0.12f + 2),
                       0xFFFFFF, scene.mood.dark ? 0.25f : 0.7f);
        const Tones moss{Mix(region.near.base, region.fern.base, 0.5f), region.near.shade,
                         region.fern.light};
        // The boulders come after the pool, to cover its two ends.
        Boulder(far.At(step.x - half * 1.6f - 10, step.y + fall + 6), step.width * 0.6f, moss);
        Boulder(far.At(step.x + half * 1.7f + 8, step.y + fall + 2), step.width * 0.5f, moss);
        distance -= 0.11f;
    }
    woods.Shafts();
    Neighbour(scene, scene.AtEdge(0, random.Between(84, 100), 810));
    for (Point trunk : {Point{-90, 70}, {-10, 50}, {720, 84}, {646, 40}}) {
        Trunk(woods.pen.At(trunk.x, 1060), trunk.y, 1450, trunk.x < 320 ? 4 : -4,
              woods.Misty(region.close, woods.pale * 1.1f));
    }
    woods.Canopies();
    woods.Ferns();
}

// An old tree carries a house.
void HighHouse(const Woods& woods) {
    Scene& scene = woods.scene;
    const Region& region = woods.region;
    woods.Air();
    woods.FarTrunks(
        {{40, 740, 50}, {120, 740, 60}, {220, 740, 60}, {330, 740, 70}, {430, 740, 40}});
    scene.Sheet(scene.Hills(700, 724, 690, 8), region.ground, 0.5f, 180);
    woods.Shafts();

    // The house, the owl and the lanterns share this pen with the old tree, so they keep their
    // places relative to it.
    Pen old = scene.Turned(0.05f);
    const Tones bark = woods.Misty(region.near, woods.pale * 0.9f);
    Trunk(old.At(682, 1010), 118, 1400, 14, bark);
    TreeHouse(old.Own(scene.mood.dark ? 0.3f : 0).At(584, 640, 1.25f));
    Owl(old.Own(0.3f).At(598, 581, 0.55f));
    LanternString(old, {524, 632}, {30, 560}, 46);
    Trunk(scene.Opposite(0.1f).At(660, 990), 66, 1380, 4, bark);
    // One ridge serves both the animal and the ground, so the feet match the edge that is painted
    // over them.
    Ridge ridge = scene.Hills(940, 1030, 940, 8);
    Neighbour(scene, scene.AtEdge(0, 96, ridge));
    scene.Sheet(ridge, region.ground, 0.25f, 220);
    woods.Canopies();
    woods.Ferns();
}

// Where the wood ends, a way leads out into the open.
void Edge(const Woods& woods) {
    Scene& scene = woods.scene;
    Random& random = scene.random;
    const Region& region = woods.region;
    // The palette has no ground for open land, so one is mixed from the trunk and air colours,
    // growing lighter towards the far end.
    const Ground open{region.near.base, Mix(region.near.base, region.middle, 0.5f), region.middle,
                      region.light, Mix(region.light, 0xFFFFFF, 0.4f)};
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(580, random.Between(110, 160), 3), open, 1, 150);
    Ridge ridge = scene.Hills(566, 606, 590, 9);
    Cottage(scene.AtEdge(0.6f, random.Between(430, 470), ridge).At(0, 0, 0.9f));
    scene.Sheet(ridge, open, 0.65f, 130);
    // `ridge` is reused once the first hill is painted. The trees go in before their own sheet,
    // which covers their feet.
    ridge = scene.Hills(676, 700, 660, 8);
    scene.BothSides(ridge, 0.4f, 4, 4, [&](Pen at, int) {
        RoundTree(at, random.Between(80, 130), woods.Misty(region.leaves, woods.pale));
    });
    scene.Sheet(ridge, open, 0.45f, 320);
    // The way widens from 18 to 240 as it comes nearer; its lower end disappears under the ground
    // that `Ferns` paints.
    Road(scene.Turned(0.2f),
         {{410, 700, 18},
          {440, 740, 34},
          {400, 800, 60},
          {320, 880, 96},
          {290, 980, 150},
          {330, 1150, 240}},
         Mix(region.light, 0xFFFFFF, 0.3f));
    Neighbour(scene, scene.AtEdge(0, random.Between(536, 560), 880));
    for (Point trunk : {Point{-96, 70}, {-14, 56}, {656, 60}, {740, 84}}) {
        Trunk(woods.pen.At(trunk.x, 1100), trunk.y, 1490, trunk.x < 320 ? 6 : -6,
              woods.Misty(region.close, woods.pale * 0.7f));
    }
    woods.Canopies();
    woods.Ferns();
}

}   // namespace

// The remainder keeps the index inside the table: variant 4 gives 4 % 3 = 1, the second palette.
// The composition does not depend on it, since the scene chooses that separately.
void Forest(Scene& scene, int variant) {
    const Woods woods{scene, kRegions[variant % std::size(kRegions)]};
    constexpr void (*kCompositions[])(const Woods&) = {Clearing, Edge, HighHouse, Cascade};
    scene.Composition(kCompositions)(woods);
    scene.Fireflies(scene.mood.dark ? 22 : 10);
}

}   // namespace Painting
