#include "tools/painter/land.h"

namespace Painting {

void Road(Pen pen, Steps steps, Colour sand) {
    Path road = Path::Ribbon(steps);
    float top = steps.begin()->y, end = (steps.end() - 1)->y;
    pen.At(-1.5f, -2.5f).Fill(road, Mix(sand, 0x6A4A5A, 0.4f), 0.35f);
    pen.Fade(road, {{top, Mix(sand, 0xFFFFFF, 0.25f), 0.9f}, {end, sand, 0.95f}});
}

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
    pen.At(0, depth).Fill(deck, kWood.shade);
    pen.Lit(deck, kWood, 0, -2);
    for (auto step = steps.begin(); step + 1 != steps.end(); ++step) {
        const Path::Step &far = step[0], &near = step[1];
        int planks = std::max(2, int((near.y - far.y) / (far.width * 0.13f)));
        for (int i = 0; i < planks; ++i) {
            float part = i / float(planks), width = far.width + (near.width - far.width) * part;
            float x = far.x + (near.x - far.x) * part, y = far.y + (near.y - far.y) * part;
            pen.Line(Path().Move({x - width / 2, y}).Line({x + width / 2, y}), kWood.shade,
                     width * 0.012f + 0.6f, 0.55f);
        }
    }
}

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

void Islet(Pen pen, float width, const Tones& ground) {
    pen = pen.At(0, 0, width / 100);
    pen.Own(0.7f).Fill(Path::Ellipse({0, 4}, 53, 4.5f), 0xFFFFFF, 0.35f);
    static const Path kMound("M-50 4C-40 -6 -24 -10 -4 -11C18 -12 40 -6 50 4Z");
    pen.At(0, 7).Reflected(0.3f).Fill(kMound, ground.shade);
    pen.Lit(kMound, ground, -2, -2);
}

Ridge Headland::Top() const {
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

void Draw(Scene& scene, Pen pen, const Headland& land, const Ground& ground, float distance) {
    pen = pen.Far(distance);
    std::vector<Point> top = land.Top().Points(), shore;
    float reach = kRight + 30 - land.tip.x;
    for (float along : {0.0f, 0.15f, 0.35f, 0.6f, 0.8f, 1.0f}) {
        float bay = along > 0 && along < 1 ? scene.random.Around(0, 0.12f) : 0;
        shore.push_back({land.tip.x + along * reach, land.tip.y + (along + bay) * land.foot});
    }
    Path slope = Path::Between(top, shore);
    Colour colour = ground.At(distance);
    pen.Own(0.7f).At(-3, 5).Fill(slope, 0xFFFFFF, 0.4f);   // Where the water meets it.
    pen.SoftLine(slope, 12, 8, 0x14304A, 0.08f);
    pen.Fill(slope, Mix(colour, 0xFFF6DC, 0.45f));
    float highest = land.tip.y - land.rise;
    pen.At(-1.2f, 3).Fade(
        slope, {{highest, colour}, {land.tip.y + land.foot, Mix(colour, ground.fade, 0.4f)}});
}

void Boulder(Pen pen, float width, const Tones& stone) {
    pen.At(0, 0, width / 100)
        .Lit("M-50 4C-52 -18 -40 -34 -22 -42C-6 -50 14 -46 26 -36C42 -28 52 -12 50 4Z", stone, -5,
             -5);
}

void Mirror(Scene& scene, const Ridge& ridge, float waterline, Colour colour, float opacity) {
    std::vector<Point> shore, edge;
    for (Point point : ridge.Points()) {
        shore.push_back({point.x, waterline});
        edge.push_back({point.x, 2 * waterline - point.y});
    }
    float depth = waterline - ridge.Highest();
    scene.pen.Own().Fade(
        Path::Between(shore, edge),
        {{waterline, colour, opacity}, {waterline + depth, colour, 0.55f * opacity}});
}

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
