/*
 * Paints the scenery of a picture: sky, weather, ridges, water and what drifts or grows in front.
 * Positions are in one fixed canvas with y growing downwards, which the pen's matrix scales to the
 * picture. Ridges are made first as lists of points, then painted as sheets that reach down to the
 * lower edge, so far ones have to come before near ones. The methods share one random sequence,
 * and an added or dropped draw changes whatever comes after it. A side swap chosen once in the
 * constructor is applied both to the ridges and to the pens for what stands on them.
 */
#include "tools/painter/scene.h"

#include <algorithm>
#include <cmath>

#include "tools/painter/plants.h"

namespace Painting {

namespace {

constexpr float kSkyStops[] = {kTop, 0, 167, 319, 441, 560};

// The scale comes from the width alone, and the canvas's lower edge is pinned to the picture's. A
// picture of other proportions therefore gains or loses height at the top.
Matrix FromCanvas(const Picture& picture) {
    float scale = picture.width() / (kRight - kLeft);
    return {scale, 0, 0, scale, -kLeft * scale, picture.height() - kBottom * scale};
}

}   // namespace

// Finds the pair of points around x and follows a Catmull-Rom curve between them, so the height
// passes through the points without kinks. It needs at least two points in rising x. Left of the
// first or right of the last, t is clamped and the end point's height is returned.
float Ridge::operator()(float x) const {
    size_t i = 1;
    while (i + 1 < points_.size() && points_[i].x < x)
        ++i;
    Point from = points_[i - 1], to = points_[i];
    float t = std::clamp((x - from.x) / (to.x - from.x), 0.0f, 1.0f);
    // At either end there is no further neighbour, so the end point stands in for it.
    Point before = points_[i > 1 ? i - 2 : 0], after = points_[std::min(i + 1, points_.size() - 1)];
    float y1 = from.y + (to.y - before.y) / 6, y2 = to.y - (after.y - from.y) / 6, u = 1 - t;
    return from.y * u * u * u + 3 * y1 * u * u * t + 3 * y2 * u * t * t + to.y * t * t * t;
}

// Highest means the smallest y. It looks at the points, not at the curve between them, and gives
// kBottom if none lies above the lower edge.
float Ridge::Highest() const {
    float highest = kBottom;
    for (Point point : points_)
        highest = std::min(highest, point.y);
    return highest;
}

Colour Ground::At(float distance) const {
    if (distance < 0.25f) return Mix(close, near, distance * 4);
    if (distance < 0.6f) return Mix(near, middle, (distance - 0.25f) / 0.35f);
    return Mix(middle, far, std::min(1.0f, (distance - 0.6f) / 0.4f));
}

// The mood is kept by reference and has to outlive the scene. turned_ takes the first number of
// the sequence, which works because random is declared before it and so is ready by then.
Scene::Scene(Picture& picture, const Mood& theMood, uint64_t seed)
    : pen(picture, FromCanvas(picture), theMood.light),
      mood(theMood),
      random(seed),
      turned_(random.Chance(0.5f)) {}

void Scene::Sky() {
    // A soft curve through the six colours, so that no band shows where one begins.
    std::vector<Paint::Stop> stops;
    // Steps of an eighth are exact in a float, so the loop ends on 5 precisely and yields 41
    // stops.
    for (float at = 0; at <= 5; at += 0.125f) {
        // At 5 the segment stays the last one, with t = 1, instead of starting one that has no
        // lower colour.
        int i = std::min(4, int(at));
        auto colour = [&](int index) { return mood.sky[std::clamp(index, 0, 5)]; };
        // The stops lie at uneven heights, so the slope is measured over the real distance between
        // the neighbours. At the first and last colour it is taken from one side only.
        auto slope = [&](int index) {   // Per unit of height.
            int before = std::max(0, index - 1), after = std::min(5, index + 1);
            float height = kSkyStops[after] - kSkyStops[before];
            Colour from = colour(before), to = colour(after);
            return Colour{(to.r - from.r) / height, (to.g - from.g) / height,
                          (to.b - from.b) / height};
        };
        float t = at - i, height = kSkyStops[i + 1] - kSkyStops[i];
        // Hermite weights: they bend the blend so that it leaves one colour and enters the next
        // with the slopes found above. Both vanish at t = 0 and t = 1, where the plain colours
        // remain. Half way they are an eighth of the height, with opposite signs.
        float out = t * (1 - t) * (1 - t) * height, in = t * t * (t - 1) * height;
        Colour mixed = Mix(colour(i), colour(i + 1), t * t * (3 - 2 * t)), a = slope(i),
               b = slope(i + 1);
        stops.push_back({kSkyStops[i] + t * height,
                         {mixed.r + a.r * out + b.r * in, mixed.g + a.g * out + b.g * in,
                          mixed.b + a.b * out + b.b * in}});
    }
    Pen own = pen.Own();
    own.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop), stops);
    // Stars come before the moon so that its disc covers those behind it.
    if (mood.dark && mood.weather != Mood::Rain && mood.body != Mood::Sun) Stars(130);
    if (mood.weather == Mood::NorthernLights) NorthernLights();
    if (mood.weather == Mood::Rain) Rain();
    // With the body hidden, the two draws for its place are skipped as well, so later random
    // choices differ from those under a visible one.
    if (mood.body == Mood::Hidden) return;
    // Low, where no square hides it.
    Point at{random.Around(80, 16), random.Around(574, 4)};
    if (mood.body == Mood::Sun) {
        float strength = mood.dark ? 0.4f : 0.8f;
        // Two screened glows, a wide faint one and a tighter strong one, add up to light that
        // rises towards the disc.
        own.Glow(at, 560, mood.glow, 0.4f * strength, Blend::Screen);
        own.Glow(at, 230, mood.glow, 0.6f * strength, Blend::Screen);
        own.Fill(Path::Circle(at, 31), 0xFFFBF0, 0.97f);
    } else {
        own.Glow(at, 380, mood.glow, 0.36f);
        own.Lit(Path::Circle(at, 31), {0xFFF5D6, 0xD9CFE0, 0xFFFDF0}, -4, -3);
        // The three spots stay within 21 of the middle, well inside the disc's radius of 31.
        own.Fill(Path::Circle(at + Point{9, -9}, 5.5f), 0xE6DBD6, 0.7f);
        own.Fill(Path::Circle(at + Point{-9, 11}, 6.5f), 0xE6DBD6, 0.6f);
        own.Fill(Path::Circle(at + Point{12, 12}, 3.5f), 0xE6DBD6, 0.6f);
    }
}

void Scene::Clouds(int count) {
    // Varies the number by -2 to +1 but keeps two: a count of 3 gives 2 to 4. The places below are
    // used in order, so a small count fills just the first ones, and there are never more clouds
    // than places.
    count = std::max(2, count + random.Below(4) - 2);
    struct Place {
        float x, y;
    };
    constexpr Place kPlaces[] = {{540, 250}, {-80, 330}, {410, 108},  {520, 400}, {170, 60},
                                 {-90, 60},  {330, -90}, {-20, -180}, {520, -230}};
    Colour colour = mood.dark ? Mix(mood.sky[4], 0xFFFFFF, 0.12f) : Mix(mood.glow, 0xFFFFFF, 0.7f);
    float strength = mood.dark ? 0.2f : 0.34f;
    for (int i = 0; i < count && i < int(std::size(kPlaces)); ++i) {
        float x = kPlaces[i].x + random.Around(0, 34), y = kPlaces[i].y + random.Around(0, 26);
        float k = random.Between(1.3f, 2.1f);
        // Rounded masses on one line, light on top and gone below.
        Path cloud;
        cloud.Move({3, 0}).Arc(9.5f, {15, -13}).Arc(15, {39, -23}).Arc(19, {71, -17});
        cloud.Arc(10, {86, -11}).Arc(8.5f, {97, 0});
        Pen at = pen.Own().At(x, y, k);
        // The outline is 97 wide, so moving by that much before mirroring keeps the cloud over the
        // same stretch.
        if (random.Chance(0.4f)) at = at.At(97, 0).Mirrored();
        at.Fade(cloud, {{-32, colour, strength * random.Between(0.8f, 1.1f)}, {0, colour, 0.04f}});
    }
}

void Scene::Stars(int count) {
    Pen own = pen.Own();
    for (int i = 0; i < count; ++i) {
        Point at{random.Between(kLeft, kRight), random.Between(kTop, 500)};
        float bright = random.Unit();
        // Squaring keeps most stars small: a brightness of 0.5 adds 0.225 to the radius, not 0.45.
        // Below 300 they fade with height, to half at 400 and to nothing at 500.
        own.Fill(Path::Circle(at, 0.9f + 0.9f * bright * bright), 0xFFF6DC,
                 (0.2f + 0.4f * random.Unit()) * (at.y > 300 ? (500 - at.y) / 200 : 1));
    }
}

// Curtains of light: brightest along their bending foot, fading upwards.
void Scene::NorthernLights() {
    struct Curtain {
        float y, height, strength;
        Colour colour;
    };
    constexpr Curtain kCurtains[] = {
        {-60, 330, 0.32f, 0x8FA8FA}, {120, 300, 0.5f, 0x6FF2B8}, {290, 210, 0.3f, 0x7FE8E0}};
    constexpr int kFolds = 7;
    for (const Curtain& curtain : kCurtains) {
        // One phase for the whole curtain, so that its folds share the same foot.
        float phase = random.Between(0, 6);
        // The folds overlap from the foot upwards, the first a seventh of the height and the last
        // all of it. Seven faint layers lie over the foot and just one at the top, which makes the
        // fade.
        for (int fold = 0; fold < kFolds; ++fold) {
            std::vector<Point> upper, lower;
            for (float x = kLeft - 20; x <= kRight + 40; x += 42) {
                float foot =
                    curtain.y + std::sin(x / 150 + phase) * 44 + std::sin(x / 61 + phase * 2) * 13;
                lower.push_back({x, foot});
                // Higher folds also shift sideways, by up to 30, so the curtain leans.
                upper.push_back({x + 5 * fold, foot - curtain.height * (fold + 1) / kFolds});
            }
            pen.Own().Soft(Path::Between(upper, lower), 7 + 2 * fold, curtain.colour,
                           curtain.strength / kFolds, Blend::Screen);
        }
    }
}

// Far veils, and a few fine lines in front of them.
void Scene::Rain() {
    Pen own = pen.Own();
    Colour veil = mood.dark ? mood.sky[0] : mood.sky[1];
    for (float x : {-120.f, 90.f, 330.f, 560.f}) {
        float width = random.Between(70, 150), shift = x + random.Around(0, 40);
        Path path;
        // The veil's top lies 130 to the right of its foot over 610 of height, close to the slant
        // of 0.22 that the drops get below.
        path.Move({shift + 130, 30}).Line({shift + 130 + width, 30});
        own.Soft(path.Line({shift + width, 640}).Line({shift, 640}).Close(), 26, veil, 0.2f);
    }
    // Comes between veils and drops, so that the drops fall in front of it.
    if (!mood.dark) Rainbow();
    for (int i = 0; i < 130; ++i) {
        Point at{random.Between(kLeft, kRight), random.Between(kTop, 600)};
        float length = random.Between(16, 34);
        own.Line(Path().Move(at).Line({at.x - length * 0.22f, at.y + length}), 0xFFFFFF, 1.4f,
                 random.Between(0.08f, 0.26f));
    }
}

void Scene::Rainbow() {
    constexpr Colour kBands[] = {0xF08A8A, 0xF6BE7E, 0xF6EA96, 0x9CDCA4, 0x8CBCF0, 0xB49CE6};
    constexpr float kBand = 15;
    float radius = 470;
    const Point middle{random.Between(380, 480), 700};
    for (Colour band : kBands) {
        std::vector<Point> arc;
        // A little less than the upper half of a circle, since a negative sine points up here. The
        // centre lies at 700, so the outermost band peaks at 230.
        for (float angle = 3.2f; angle < 6.3f; angle += 0.1f)
            arc.push_back(middle + Point{std::cos(angle), std::sin(angle)} * radius);
        pen.Own().SoftLine(Path::Smooth(arc), kBand, 4, band, 0.22f);
        // Moving in by one band's width lays the next colour directly against this one.
        radius -= kBand;
    }
}

Ridge Scene::Hills(float left, float middle, float right, float uneven) {
    // Swapping the heights before the points are made keeps them in rising x, so nothing has to be
    // reversed as in Line.
    if (turned_) std::swap(left, right);
    std::vector<Point> points;
    float x = kLeft - 20;
    while (x < kRight + 20) {
        float t = (x - 320) / 440;   // -1 at the left edge, 1 at the right one.
        float side = t < 0 ? left : right;
        // Eases from 0 in the middle to 1 at the edge. With left at 500 and middle at 600, x = 100
        // gives t = -0.5 and bend 0.5, so a height of 550 before the unevenness.
        float bend = t * t * (3 - 2 * std::min(1.0f, std::abs(t)));   // Flat in the middle.
        points.push_back({x, middle + (side - middle) * bend + random.Around(0, uneven)});
        x += random.Between(90, 190);
    }
    // The random steps end anywhere, so a fixed last point carries the line past the right edge.
    points.push_back({kRight + 20, right + random.Around(0, uneven)});
    return points;
}

Ridge Scene::Mountains(float foot, float height, int count) {
    float width = (kRight - kLeft + 40) / count;
    std::vector<Point> peaks;
    // One peak takes the full height and the others 0.35 to 0.75 of it, so the range has a clear
    // summit. The count must be at least 1.
    int highest = random.Below(count);
    for (int i = 0; i < count; ++i) {
        float top = height * (i == highest ? 1 : random.Between(0.35f, 0.75f));
        // Staying within the middle part of its own column keeps a peak at least 0.7 of a column
        // from the next.
        peaks.push_back({kLeft - 20 + width * (i + random.Between(0.35f, 0.65f)), foot - top});
    }
    // Each side falls steeply at first, then runs out into the valley.
    std::vector<Point> points{{kLeft - 20, foot - height * random.Between(0.1f, 0.4f)}};
    for (int i = 0; i < count; ++i) {
        Point peak = peaks[i];
        // The last point so far is the valley before this peak, so the left slope starts where the
        // previous right slope ended.
        float top = foot - peak.y, left = peak.x - points.back().x;
        points.push_back({peak.x - left * 0.45f, foot - top * random.Between(0.5f, 0.6f)});
        points.push_back(peak);
        float right = i + 1 < count ? (peaks[i + 1].x - peak.x) * 0.5f : kRight + 30 - peak.x;
        points.push_back({peak.x + right * 0.45f, foot - top * random.Between(0.5f, 0.62f)});
        float rest = i + 1 < count ? random.Between(0.02f, 0.2f) : random.Between(0.1f, 0.3f);
        // The cap keeps the valley from rising above this peak's right shoulder. In a range 300
        // high, a peak of 105 with a rest of 0.2 would get a valley at 60, and is held to 52.5.
        points.push_back({peak.x + right, foot - std::min(top * 0.5f, height * rest)});
    }
    return points;
}

Ridge Scene::Line(std::vector<Point> points, float uneven) {
    for (Point& point : points) {
        if (turned_) point.x = 640 - point.x;
        point.y += random.Around(0, uneven);
    }
    // Mirroring turns the order round, and the lookup in Ridge needs x to rise.
    if (turned_) std::ranges::reverse(points);
    return points;
}

Colour Scene::Earth(Colour own) const {
    float light = Brightness(own);
    // At dark hours the colour goes half way to a grey of its own brightness, losing strength but
    // hardly any lightness.
    return mood.dark ? Mix(own, {light, light, light}, 0.5f) : own;
}

void Scene::Sheet(const Ridge& ridge, const Ground& ground, float distance, float depth) {
    Colour own = Earth(ground.At(distance));
    Colour colour = mood.light.On(own, distance);
    // Close ground darkens towards the lower edge, all other fades into light.
    Colour mist = mood.light.On(Mix(own, ground.fade, 0.5f), distance);
    mist = Mix(mist, mood.mist, mood.dark ? 0.6f * distance : 0.2f + 0.4f * distance);
    // The later rules replace the earlier ones: from 0.3 on the mist made above stands, below that
    // the ground sinks towards its close colour, and below 0.12 it darkens.
    if (distance < 0.3f) mist = mood.light.On(Mix(own, ground.close, 0.4f), distance);
    if (distance < 0.12f)
        mist = mood.dark ? Mix(colour, 0x000000, 0.25f) : Mix(colour, 0x0C2430, 0.4f);
    Colour rim = mood.dark ? Mix(colour, mood.glow, 0.22f) : Mix(colour, 0xFFF6DC, 0.45f);
    // Mountains reach up behind the board: they are hardly more than a shade of the sky.
    const float melted = std::clamp(distance - 0.65f, 0.0f, 0.35f) * 1.7f;
    colour = Mix(colour, mood.sky[4], melted), rim = Mix(rim, mood.sky[4], melted);
    Sheet(ridge, colour, mist, rim, distance, depth);
}

void Scene::Sheet(const Ridge& ridge, Colour colour, Colour mist, Colour rim, float distance,
                  float depth) {
    Path top = Path::Smooth(ridge.Points());
    Path sheet = top;
    // Runs beyond the sides and the lower edge, so that the shifted copy below leaves no gap
    // there.
    sheet.Line({kRight + 30, kBottom + 10}).Line({kLeft - 30, kBottom + 10}).Close();
    Pen own = pen.Own();
    float halo = 0.16f - 0.11f * std::min(1.0f, distance * 1.1f);
    // Painted before the sheet, which covers the lower half of this line and leaves the shadow
    // just above the ridge.
    own.SoftLine(top, 16, 9, mood.dark ? 0x0A1230 : 0x14304A, mood.dark ? halo * 1.3f : halo);
    // The whole shape gets the rim colour first. The same shape, moved 3 down and 1.2 to the
    // right, then covers all but a thin lit edge along the top.
    own.Fill(sheet, rim);
    float y = ridge.Highest();
    own.At(1.2f, 3).Fade(
        sheet, {{y, colour}, {y + depth * 0.35f, Mix(colour, mist, 0.35f)}, {y + depth, mist}});
}

void Scene::Water(float top, Colour shallow, Colour deep) {
    Pen own = pen.Own();
    Colour horizon = Mix(mood.light.On(shallow, 0.5f), mood.mist, 0.45f);
    Colour middle = mood.light.On(Mix(shallow, deep, 0.45f), 0.3f), near = mood.light.On(deep, 0);
    own.Fade(Path::Box(kLeft, top, kRight - kLeft, kBottom - top),
             {{top, horizon}, {top + 120, middle}, {kBottom, near}});
    Colour glint = mood.dark ? Mix(mood.glow, mood.mist, 0.4f) : Colour(0xFFFFFF);
    for (int i = 0; i < 46; ++i) {
        // The power of 1.5 crowds the glints near the horizon and spreads them out towards the
        // viewer.
        float part = i / 46.0f, y = top + 12 + part * std::sqrt(part) * 440;
        // This near is a size factor, about 0.03 at the horizon and 1.2 at the last glint. It
        // hides the colour of the same name above.
        float near = (y - top) / 360, width = random.Between(20, 80) * (0.5f + near);
        float x = random.Between(kLeft, kRight) - width / 2;
        own.Fill(Path::Box(x, y, width, 2.4f + near * 2.8f, 3), glint,
                 random.Between(0.1f, 0.32f) * (mood.dark ? 0.7f : 1));
    }
    if (mood.body == Mood::Hidden) return;
    // The light's own road over the water, at the left edge.
    for (int i = 0; i < 26; ++i) {
        float part = i / 26.0f, y = top + 4 + part * 260;
        float width = random.Between(14, 46) * (0.7f + part);
        // Centred on 76, beneath where Sky puts the sun or moon. The spread widens from 12 towards
        // 42 while the light fades out.
        own.Fill(Path::Box(76 + random.Around(0, 12 + 30 * part) - width / 2, y, width,
                           2.2f + 2 * part, 2),
                 Mix(mood.glow, 0xFFFFFF, 0.5f), 0.55f * (1 - part));
    }
}

Pen Scene::Turned(float distance) const {
    Pen far = pen.Far(distance);
    // Maps x to 640 - x, the same mirror that Line uses for its points, so things and ridges stay
    // together.
    return turned_ ? far.At(640, 0).Mirrored() : far;
}

Pen Scene::AtEdge(float distance, float x, float y) const {
    return Turned(distance).At(x, y);
}

Pen Scene::AtEdge(float distance, float x, const Ridge& ridge) const {
    // The ridge has already traded its sides but x has not, so the height is looked up at the
    // mirrored place while the pen gets x as it is. The 6 sinks the foot a little below the edge.
    return AtEdge(distance, x, ridge(turned_ ? 640 - x : x) + 6);
}

void Scene::Fireflies(int count, float top) {
    if (mood.weather == Mood::Rain) return;
    Pen own = pen.Own();
    for (int i = 0; i < count; ++i) {
        // The power draws them towards the edges: a draw of 0.5 lands 56 inward, not 85. Odd ones
        // go left and even ones right.
        float inward = std::pow(random.Unit(), 1.6f) * 170;
        Point at{i % 2 ? inward : 640 - inward, random.Between(top, 1110)};
        own.Glow(at, 22, 0xFFE58A, 0.6f);
        own.Fill(Path::Circle(at, 2.6f), 0xFFF6C4);
    }
}

void Scene::Falling(int count, Colour colour, float size) {
    Pen own = pen.Own();
    for (int i = 0; i < count; ++i) {
        Point at{random.Between(kLeft, kRight), random.Between(kTop, 1100)};
        own.At(at.x, at.y, size * random.Between(0.5f, 1.2f), random.Between(0, 180))
            .Fill(Path::Ellipse({0, 0}, 3.4f, size > 1.2f ? 2.1f : 3.4f), colour,
                  random.Between(0.35f, 0.85f));
    }
}

void Scene::Grass(float height, int count, const Tones& greens) {
    Colour colours[] = {greens.base, greens.shade, greens.light,
                        Mix(greens.base, greens.shade, 0.5f)};
    for (int i = 0; i < count; ++i) {
        // One blade in each of count equal slots, at a random place within it, so there are no
        // bare patches.
        float x = kLeft + (kRight - kLeft) * (i + random.Unit()) / count;
        // Short in the middle and full at 320 from it: at x = 160 a blade gets 0.41 of its height.
        // The floor of 0.12 keeps some grass in between.
        float edge = std::pow(std::min(1.0f, std::abs(x - 320) / 320), 1.3f);
        float h = height * random.Between(0.55f, 1) * std::max(0.12f, edge);
        // Rooted below the lower edge, so that the blades' feet are out of sight.
        Blade(pen.At(x, kBottom + random.Between(2, 12)), h, random.Around(0, h * 0.35f),
              5 + h * 0.06f, random.Pick(colours));
    }
}

}   // namespace Painting
