/*
 * Draws roads, water, slopes and rocks from a few sizes each, as layers of filled shapes and
 * lines, so the order of calls within a function decides what covers what. The functions keep no
 * changing state of their own: they work on the pen they are given or on the scene's. Those that
 * take a scene may also read its mood and draw from its random numbers, so adding or moving such a
 * draw can change what comes later in the picture. Heights grow downwards: a smaller y is farther
 * up.
 */
#include "tools/painter/land.h"

namespace Painting {

// Needs at least one step, since the first and the last set the two ends of the fade. The darker
// ribbon goes down first, slightly up and to the left, so that only a thin edge of it shows beside
// the road.
void Road(Pen pen, Steps steps, Colour sand) {
    Path road = Path::Ribbon(steps);
    float top = steps.begin()->y, end = (steps.end() - 1)->y;
    pen.At(-1.5f, -2.5f).Fill(road, Mix(sand, 0x6A4A5A, 0.4f), 0.35f);
    pen.Fade(road, {{top, Mix(sand, 0xFFFFFF, 0.25f), 0.9f}, {end, Mix(0xFFFFFF, sand, 1.2f)}});
}

// The deck has to follow the posts to cover what lies under it. At a step 100 wide a post is 7
// wide and 49 tall, starts 11.2 above the step and is centred 46 to either side of its middle.
void Jetty(Pen pen, Steps steps) {
    constexpr Tones kWood{0xC99A72, 0x8A5E4E, 0xEBC49A};
    for (const Path::Step& step : steps) {   // Posts, thicker and deeper towards the viewer.
        float post = step.width * 0.07f;
        for (float side : {-0.46f, 0.46f}) {
            pen.Lit(Path::Box(step.x + side * step.width - post / 2, step.y - post * 1.6f, post,
                              post * 7, post * 0.3f),
                    {0x9A6A50, 0x6E4A44, 0xC99A72}, -1, 0);
        }
    }
    float depth = (steps.end() - 1)->width * 0.05f;
    Path deck = Path::Ribbon(steps);
    // The same ribbon in shade, lower by 5% of the last step's width, is left as the deck's front
    // edge once the lit deck covers the rest.
    pen.At(0, depth).Fill(deck, kWood.shade);
    pen.Lit(deck, kWood, 0, -2);
    for (auto step = steps.begin(); step + 1 != steps.end(); ++step) {
        const Path::Step &far = step[0], &near = step[1];
        // Planks are sized by the far step's width, so they look shorter in the distance. A
        // stretch 70 high from a step 100 wide gets int(70 / 13) = 5 planks, a very short one
        // still 2. The far width is a divisor and must not be 0.
        int planks = std::max(2, int((near.y - far.y) / (far.width * 0.13f)));
        for (int i = 0; i < planks; ++i) {
            // With 5 planks `part` is 0, 0.2, 0.4, 0.6 and 0.8. The line at the near step is left
            // to the next stretch, which begins there, so no joint is drawn twice.
            float part = i / float(planks), width = far.width + (near.width - far.width) * part;
            float x = far.x + (near.x - far.x) * part, y = far.y + (near.y - far.y) * part;
            pen.Line(Path().Move({x - width / 2, y}).Line({x + width / 2, y}), kWood.shade,
                     width * 0.012f + 0.6f, 0.55f);
        }
    }
}

// The bank is the water's own ribbon moved 5 up, so the water must come after it to leave just a
// strip. With a top of 400 and an end of 600, the shallow colour is reached at 460.
void Stream(Scene& scene, Pen pen, Steps steps, Colour shallow, Colour deep, Colour bank) {
    Path water = Path::Ribbon(steps);
    float top = steps.begin()->y, end = (steps.end() - 1)->y;
    pen.At(0, -5).Fill(water, bank, 0.5f);
    pen.Fade(
        water,
        {{top, Mix(shallow, 0xFFFFFF, 0.4f)}, {top + (end - top) * 0.3f, shallow}, {end, deep}});
    for (const Path::Step& step : steps) {
        for (int i = 0; i < 4; ++i) {
            float width = step.width * scene.random.Between(0.1f, 0.3f);
            float x = step.x + scene.random.Around(0, step.width * 0.3f) - width / 2;
            pen.Own(0.6f).Fill(Path::Box(x, step.y + scene.random.Around(8, 8), width, 3, 1.5f),
                               0xFFFFFF, scene.random.Between(0.15f, 0.4f));
        }
    }
}

// The curtain is 1.4 times as wide at its foot as at its lip. `vanishing` thins it from the middle
// down: 0.5 leaves an opacity of 0.75 halfway and 0.45 at the foot.
void Falls(Scene& scene, Pen pen, float width, float height, float vanishing) {
    const Colour water = Mix(scene.mood.light.On(0xEAF8F8, 0.3f), scene.mood.mist, 0.25f);
    const float half = width / 2, foot = half * 1.4f;
    Path curtain;
    curtain.Move({-half, 0}).Quad({0, half * 0.2f}, {half, 0});
    curtain.Curve({foot * 0.95f, height * 0.3f}, {foot * 0.9f, height * 0.7f}, {foot, height});
    curtain.Line({-foot, height});
    curtain.Curve({-foot * 0.9f, height * 0.7f}, {-foot * 0.95f, height * 0.3f}, {-half, 0});
    Pen own = pen.Own();
    own.Fade(curtain, {{0, water, 0.95f},
                       {height * 0.5f, water, 0.9f - 0.3f * vanishing},
                       {height, Mix(water, 0xFFFFFF, 0.3f), 0.95f - vanishing}});
    const Colour streak = scene.mood.light.On(0x6FB0CC, 0.2f);
    for (int i = 0; i < 7; ++i) {
        // `across` takes seven even places from -1 to 1. It is scaled by `half` above and by
        // `foot` below, so the streaks fan out with the curtain.
        float across = i / 3.0f - 1, from = height * scene.random.Between(0.03f, 0.4f);
        own.Line(
            Path()
                .Move({half * 0.85f * across, from})
                .Line({foot * 0.85f * across, from + height * scene.random.Between(0.15f, 0.35f)}),
            streak, width * 0.035f, 0.35f);
    }
}

// The outline spans -50 to 50, hence the division by 100. The reflection is drawn before the
// mound, which covers its upper part.
void Islet(Pen pen, float width, const Tones& ground) {
    pen = pen.At(0, 0, width / 100);
    pen.Own(0.7f).Fill(Path::Ellipse({0, 4}, 53, 4.5f), 0xFFFFFF, 0.35f);
    static const Path kMound("M-50 4C-40 -6 -24 -10 -4 -11C18 -12 40 -6 50 4Z");
    pen.At(0, 7).Reflected(0.3f).Fill(kMound, ground.shade);
    pen.Lit(kMound, ground, -2, -2);
}

// The outline ends 30 past the right edge, where its end can't be seen. `along` is a share of that
// way and `up` a share of `rise`: with a rise of 200, the point at 0.42 lies 100 above the tip.
Ridge Descent::Top() const {
    float reach = kRight + 30 - tip.x;
    auto at = [&](float along, float up) {
        return Point{tip.x + along * reach, tip.y - up * rise};
    };
    return std::vector<Point>{tip,
                              at(0.08f, 0.12f),
                              at(0.25f, 0.34f),
                              at(0.42f, 0.5f),
                              at(0.6f, 0.8f),
                              at(0.8f, 0.92f),
                              at(1, 1)};
}

void Headland(Scene& scene, Pen pen, const Descent& slope, const Ground& ground, float distance) {
    pen = pen.Far(distance);
    std::vector<Point> top = slope.Top().Points(), shore;
    float reach = kRight + 30 - slope.tip.x;
    for (float along : {0.0f, 0.15f, 0.35f, 0.6f, 0.8f, 1.0f}) {
        // Bays move only the inner points, so the shore still starts at the tip and ends exactly
        // `foot` below it. With a foot of 0 the shore is level, whatever the bays are.
        float bay = along > 0 && along < 1 ? scene.random.Around(0, 0.12f) : 0;
        shore.push_back({slope.tip.x + along * reach, slope.tip.y + (along + bay) * slope.foot});
    }
    Path cape = Path::Between(top, shore);
    const Colour colour = scene.Earth(ground.At(distance));
    pen.Own(0.7f).At(-3, 5).Fill(cape, 0xFFFFFF, 0.4f);   // Where the water meets it.
    pen.SoftLine(cape, 12, 8, 0x14304A, 0.08f);
    // The coloured cape goes over this pale one, 3 lower, and so leaves a light rim along the
    // crest.
    pen.Fill(cape, Mix(colour, 0xFFF6DC, 0.45f));
    float highest = slope.tip.y - slope.rise;
    pen.At(-1.2f, 3).Fade(
        cape, {{highest, colour}, {slope.tip.y + slope.foot, Mix(colour, ground.fade, 0.4f)}});
}

// Doesn't read `foot`, as the hill has no shore. The tip must lie more than 300 to the right of
// kLeft, or the points added below would not run from left to right.
void Hillside(Scene& scene, Pen pen, const Descent& slope, const Ground& ground, float distance) {
    const Point tip = slope.tip;
    std::vector<Point> edge = slope.Top().Points();
    // It runs out below the wheel: an edge that fell there would be seen as a cut.
    edge.insert(edge.begin(), {{kLeft - 30, tip.y + 296},
                               {tip.x - 330, tip.y + 262},
                               {tip.x - 170, tip.y + 190},
                               {tip.x - 56, tip.y + 80}});
    Path hill = Path::Smooth(edge);
    hill.Line({kRight + 30, kBottom + 12}).Line({kLeft - 30, kBottom + 12}).Close();
    const Colour near = scene.Earth(ground.At(distance));
    pen.SoftLine(hill, 12, 8, 0x14304A, 0.08f);
    pen.Fill(hill, Mix(near, 0xFFF6DC, 0.45f));
    pen.At(0, 3).Fade(hill,
                      {{tip.y - slope.rise, near}, {tip.y + 200, Mix(near, ground.fade, 0.3f)}});
}

void Boulder(Pen pen, float width, const Tones& stone) {
    pen = pen.At(0, 0, width / 100);
    pen.Lit("M-50 4C-52 -14 -46 -28 -32 -36L-10 -47C2 -50 14 -46 22 -38L40 -24C49 -16 52 -6 50 4Z",
            stone, -3, -4);
    pen.Fill(
        "M-10 -47C2 -50 14 -46 22 -38L40 -24C49 -16 52 -6 50 4H16C20 -12 10 -20 2 -26"
        "C-4 -32 -4 -40 -10 -47Z",
        stone.shade, 0.35f);
}

// The second outline, the opening, runs the opposite way round to the first, which keeps it a hole
// under either usual fill rule. The arch is about 200 units wide and 150 high, hence 0.75 of the
// width for `Below`.
void RockArch(Pen pen, float width, const Tones& stone) {
    pen = pen.Below(0.75f * width).At(0, 0, width / 200);
    pen.Lit(
        "M-100 4C-108 -34 -92 -62 -94 -92C-92 -128 -70 -146 -38 -146C-8 -142 22 -158 54 -150"
        "C84 -144 96 -120 92 -88C90 -56 108 -30 106 4ZM44 4C38 -26 50 -60 26 -84"
        "C6 -104 -26 -96 -36 -70C-46 -44 -38 -22 -44 4Z",
        stone, -4, -4);
    pen.Line(
        "M-90 -104C-60 -112 -50 -102 -26 -110M30 -112C50 -104 70 -114 88 -106M-92 -62"
        "C-80 -58 -66 -66 -50 -60M54 -66C66 -60 80 -68 90 -62M-98 -26C-84 -20 -66 -28 -48 -22"
        "M52 -28C70 -22 84 -30 98 -24",
        stone.shade, 3, 0.4f);
}

void RockNeedle(Pen pen, float height, const Tones& stone) {
    pen = pen.Below(height).At(0, 0, height / 100);
    pen.Lit(
        "M-30 4C-30 -20 -20 -34 -20 -56C-18 -80 -10 -98 2 -100C14 -96 12 -72 18 -52"
        "C22 -32 32 -18 32 4Z",
        stone, -3, -3);
    pen.Line(
        "M-18 -62C-8 -58 0 -66 12 -62M-22 -38C-8 -34 4 -42 20 -36M-27 -14C-10 -10 6 -18 27 -12",
        stone.shade, 2, 0.4f);
}

// The thick line lies nearest the wave and the thin, paler one farther up, like foam running ahead
// of it.
void Surf(Scene& scene, const Ridge& wave) {
    Path foam = Path::Smooth(wave.Points());
    Pen own = scene.pen.Own(0.6f);
    own.At(0, -13).Line(foam, 0xFFFFFF, 7, 0.5f);
    own.At(0, -3).Line(foam, 0xFFFFFF, 12, 0.85f);
}

// Each point is turned over at the waterline: with one at 500, a crest at 460 appears at 540. The
// fade starts at nothing there and is strongest at the depth of the highest crest.
void Mirror(Scene& scene, const Ridge& ridge, float waterline, Colour colour, float opacity) {
    std::vector<Point> shore, edge;
    for (Point point : ridge.Points()) {
        shore.push_back({point.x, waterline});
        edge.push_back({point.x, 2 * waterline - point.y});
    }
    float depth = waterline - ridge.Highest();
    scene.pen.Own().Fade(Path::Between(shore, edge),
                         {{waterline, colour, 0}, {waterline + depth, colour, opacity}});
}

// Glints spread a quarter as far up and down as sideways, which makes the water look flat. For a
// reach of 100 they are 15 to 50 wide.
void Glints(Scene& scene, Point middle, float reach, int count) {
    const Mood& mood = scene.mood;
    Colour glint = mood.dark ? Mix(mood.glow, mood.mist, 0.4f) : Colour(0xFFFFFF);
    for (int i = 0; i < count; ++i) {
        float width = reach * scene.random.Between(0.15f, 0.5f);
        float x = middle.x + scene.random.Around(0, reach) - width / 2;
        scene.pen.Own().Fill(
            Path::Box(x, middle.y + scene.random.Around(0, reach * 0.25f), width, 2.6f, 1.3f),
            glint, scene.random.Between(0.12f, 0.35f));
    }
}

}   // namespace Painting
