#include "tools/painter/scene.h"

#include <cmath>

namespace {

constexpr float kSkyStops[] = {kTop, 0, 167, 319, 441, 560};

Matrix FromCanvas(const Picture& picture) {
    float scale = picture.width() / (kRight - kLeft);
    return {scale, 0, 0, scale, -kLeft * scale, picture.height() - kBottom * scale};
}

}   // namespace

float Ridge::operator()(float x) const {
    size_t i = 1;
    while (i + 1 < points_.size() && points_[i].x < x)
        ++i;
    Point from = points_[i - 1], to = points_[i];
    float t = std::clamp((x - from.x) / (to.x - from.x), 0.0f, 1.0f);
    Point before = points_[i > 1 ? i - 2 : 0], after = points_[std::min(i + 1, points_.size() - 1)];
    float y1 = from.y + (to.y - before.y) / 6, y2 = to.y - (after.y - from.y) / 6, u = 1 - t;
    return from.y * u * u * u + 3 * y1 * u * u * t + 3 * y2 * u * t * t + to.y * t * t * t;
}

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

Scene::Scene(Picture& picture, const Mood& theMood, uint64_t seed)
    : pen(picture, FromCanvas(picture), theMood.light), mood(theMood), random(seed) {}

void Scene::Sky() {
    std::vector<Paint::Stop> stops;
    for (int i = 0; i < 6; ++i)
        stops.push_back({kSkyStops[i], mood.sky[i]});
    Pen own = pen.Own();
    own.Fade(Path::Box(kLeft, kTop, kRight - kLeft, kBottom - kTop), stops);
    if (mood.body == Mood::Hidden) return;
    Point at{random.Around(76, 14), random.Around(190, 14)};
    if (mood.body == Mood::Sun) {
        own.Glow(at, 620, mood.glow, 0.6f, Blend::Screen);
        own.Glow(at, 270, mood.glow, 0.85f, Blend::Screen);
        own.Fill(Path::Circle(at, 37), 0xFFFBF0, 0.97f);
    } else {
        own.Glow(at, 420, mood.glow, 0.55f);
        own.Lit(Path::Circle(at, 38), {0xFFF5D6, 0xD9CFE0, 0xFFFDF0}, -5, -4);
        own.Fill(Path::Circle(at + Point{11, -11}, 6.5f), 0xE6DBD6, 0.7f);
        own.Fill(Path::Circle(at + Point{-11, 13}, 8), 0xE6DBD6, 0.6f);
        own.Fill(Path::Circle(at + Point{14, 15}, 4), 0xE6DBD6, 0.6f);
    }
}

void Scene::Clouds(int count) {
    struct Place {
        float x, y;
    };
    constexpr Place kPlaces[] = {{540, 250}, {-80, 330}, {410, 108},  {520, 400}, {170, 60},
                                 {-90, 60},  {330, -90}, {-20, -180}, {520, -230}};
    Colour colour = mood.dark ? Mix(mood.sky[4], 0xFFFFFF, 0.12f) : Mix(mood.glow, 0xFFFFFF, 0.7f);
    float strength = mood.dark ? 0.42f : 0.75f;
    for (int i = 0; i < count && i < int(std::size(kPlaces)); ++i) {
        float x = kPlaces[i].x + random.Around(0, 34), y = kPlaces[i].y + random.Around(0, 26);
        float k = random.Between(1.3f, 2.1f);
        // Rounded masses on one line, light on top and gone below.
        Path cloud;
        cloud.Move({3, 0}).Arc(9.5f, {15, -13}).Arc(15, {39, -23}).Arc(19, {71, -17});
        cloud.Arc(10, {86, -11}).Arc(8.5f, {97, 0});
        Pen at = pen.Own().At(x, y, k);
        if (random.Chance(0.4f)) at = at.At(97, 0).Mirrored();
        at.Fade(cloud, {{-32, colour, strength * random.Between(0.8f, 1.1f)}, {0, colour, 0.04f}});
    }
}

void Scene::Stars(int count) {
    Pen own = pen.Own();
    for (int i = 0; i < count; ++i) {
        Point at{random.Between(kLeft, kRight), random.Between(kTop, 500)};
        float bright = random.Unit();
        own.Fill(Path::Circle(at, 0.9f + 1.7f * bright * bright), 0xFFF6DC,
                 (0.35f + 0.6f * random.Unit()) * (at.y > 300 ? (500 - at.y) / 200 : 1));
    }
}

Ridge Scene::Hills(float left, float middle, float right, float uneven) {
    std::vector<Point> points;
    float x = kLeft - 20;
    while (x < kRight + 20) {
        float t = (x - 320) / 440;   // -1 at the left edge, 1 at the right one.
        float side = t < 0 ? left : right;
        float bend = t * t * (3 - 2 * std::min(1.0f, std::abs(t)));   // Flat in the middle.
        points.push_back({x, middle + (side - middle) * bend + random.Around(0, uneven)});
        x += random.Between(90, 190);
    }
    points.push_back({kRight + 20, right + random.Around(0, uneven)});
    return points;
}

Ridge Scene::Mountains(float foot, float height, int peaks) {
    std::vector<Point> points{{kLeft - 20, foot - height * random.Between(0.1f, 0.4f)}};
    float width = (kRight - kLeft + 40) / peaks;
    int highest = random.Below(peaks);
    for (int i = 0; i < peaks; ++i) {
        float middle = kLeft - 20 + width * (i + random.Between(0.35f, 0.65f));
        float top = height * (i == highest ? 1 : random.Between(0.35f, 0.75f));
        points.push_back({middle - width * 0.28f, foot - top * random.Between(0.45f, 0.6f)});
        points.push_back({middle, foot - top});
        points.push_back({middle + width * 0.14f, foot - top * random.Between(0.74f, 0.82f)});
        points.push_back({middle + width * random.Between(0.4f, 0.5f),
                          foot - height * random.Between(0.02f, 0.2f)});
    }
    points.push_back({kRight + 30, foot - height * random.Between(0.1f, 0.4f)});
    return points;
}

void Scene::Sheet(const Ridge& ridge, const Ground& ground, float distance, float depth) {
    Colour colour = ground.At(distance);
    // Close ground darkens towards the lower edge, all other fades into light.
    Colour mist = distance < 0.12f  ? Mix(colour, 0x102A38, 0.4f)
                  : distance < 0.3f ? Mix(colour, ground.close, 0.25f)
                                    : Mix(colour, ground.fade, 0.55f);
    Light light = mood.light;
    Colour lit = light.On(colour, distance);
    Colour low = light.On(mist, distance);
    if (distance >= 0.3f) low = Mix(low, mood.mist, 0.25f + 0.35f * distance);
    Colour rim = Mix(lit, mood.dark ? Mix(mood.glow, 0xFFFFFF, 0.2f) : Colour(0xFFF6DC),
                     mood.dark ? 0.28f : 0.45f);
    Sheet(ridge, lit, low, rim, distance, depth);
}

void Scene::Sheet(const Ridge& ridge, Colour colour, Colour mist, Colour rim, float distance,
                  float depth) {
    Path top = Path::Smooth(ridge.Points());
    Path sheet = top;
    sheet.Line({kRight + 30, kBottom + 10}).Line({kLeft - 30, kBottom + 10}).Close();
    Pen own = pen.Own();
    float halo = 0.16f - 0.11f * std::min(1.0f, distance * 1.1f);
    own.SoftLine(top, 16, 9, mood.dark ? 0x0A1230 : 0x14304A, mood.dark ? halo * 1.3f : halo);
    own.Fill(sheet, rim);
    float y = ridge.Highest();
    own.At(1.2f, 3).Fade(
        sheet, {{y, colour}, {y + depth * 0.35f, Mix(colour, mist, 0.35f)}, {y + depth, mist}});
}

float Scene::Beside(bool right, float width) {
    float free = 100 - width * 0.3f;
    return right ? random.Between(640 - free, 730) : random.Between(-90, free);
}

void Scene::Fireflies(int count, float top) {
    Pen own = pen.Own();
    for (int i = 0; i < count; ++i) {
        float inward = std::pow(random.Unit(), 1.6f) * 170;
        Point at{i % 2 ? inward : 640 - inward, random.Between(top, 1110)};
        own.Glow(at, 22, 0xFFE58A, 0.6f);
        own.Fill(Path::Circle(at, 2.6f), 0xFFF6C4);
    }
}

void Scene::Grass(float height, int count, const Tones& greens) {
    Colour colours[] = {greens.base, greens.shade, greens.light,
                        Mix(greens.base, greens.shade, 0.5f)};
    for (int i = 0; i < count; ++i) {
        float x = kLeft + (kRight - kLeft) * (i + random.Unit()) / count;
        float edge = std::pow(std::min(1.0f, std::abs(x - 320) / 320), 1.3f);
        float h = height * random.Between(0.55f, 1) * std::max(0.12f, edge);
        Path leaf;
        float lean = random.Around(0, h * 0.35f), w = 5 + h * 0.06f;
        leaf.Move({-w / 2, 0}).Curve({-w / 2, -h * 0.5f}, {lean * 0.4f, -h * 0.85f}, {lean, -h});
        leaf.Curve({lean * 0.55f, -h * 0.7f}, {w / 2, -h * 0.4f}, {w / 2, 0});
        pen.At(x, kBottom + random.Between(2, 12)).Fill(leaf, random.Pick(colours));
    }
}
