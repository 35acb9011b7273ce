#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "tools/painter/pen.h"
#include "tools/painter/random.h"

namespace Painting {

// An hour and its weather.
struct Mood {
    std::string_view name;
    bool dark;       // White letters read well on it, else dark ones.
    Colour sky[6];   // At kSkyStops.
    Colour glow;     // Round the sun or the moon.
    enum { Sun, Moon, Hidden } body;
    Colour air;    // What distance fades into.
    Colour mist;   // What slopes sink into.
    Light light;
    std::string_view fills;   // Numbers of the filled colours that stand out against it.
    enum { Clear, Rain, NorthernLights } weather = Clear;
};

// A line of hills from the left edge to the right one.
class Ridge {
public:
    Ridge(std::vector<Point> points) : points_(std::move(points)) {}

    float operator()(float x) const;   // Its height there.
    float Highest() const;
    const std::vector<Point>& Points() const { return points_; }

private:
    std::vector<Point> points_;
};

// The colours of a place's ground, near to far.
struct Ground {
    Colour close, near, middle, far;
    Colour fade;   // Slopes lighten towards it.

    Colour At(float distance) const;
};

class Scene {
public:
    Scene(Picture& picture, const Mood& mood, uint64_t seed);

    Pen pen;
    const Mood& mood;
    Random random;
    int chapter = 0;   // Within its world.

    void Sky();
    void Clouds(int count);

    // An uneven line through three heights, one at each edge and one in the middle. Every other
    // picture trades its sides, with what stands there.
    Ridge Hills(float left, float middle, float right, float uneven);
    Ridge Mountains(float foot, float height, int count);
    Ridge Line(std::vector<Point> points, float uneven = 0);   // Also trades its sides.

    // Ground as this hour shows it: brown under a blue sky would be grey.
    Colour Earth(Colour own) const;

    // A sheet of paper below a ridge: a soft shadow behind its edge, a lit rim, and a colour that
    // sinks into mist over `depth`.
    void Sheet(const Ridge& ridge, const Ground& ground, float distance, float depth = 190);
    void Sheet(const Ridge& ridge, Colour colour, Colour mist, Colour rim, float distance,
               float depth);

    // Calm water from `top` down, lighter at the horizon; glints of light grow towards the viewer.
    void Water(float top, Colour shallow, Colour deep);

    // Things along both edges, clear of the letters: `draw(Pen at, int index)` for each, standing
    // a little behind the ridge, which is drawn after them.
    template <typename Draw>
    void BothSides(const Ridge& ridge, float distance, int left, int right, Draw draw) {
        if (turned_) std::swap(left, right);
        for (int i = 0; i < left + right; ++i) {
            bool toTheRight = i >= left;
            float place = toTheRight ? (i - left + random.Between(0.2f, 0.8f)) / right
                                     : (i + random.Between(0.2f, 0.8f)) / left;
            float x = toTheRight ? 560 + 180 * place : -100 + 176 * place;
            draw(pen.Far(distance).At(x, ridge(x) + 7), i);
        }
    }

    // The whole picture, or its mirror image when it trades its sides.
    Pen Turned(float distance) const;
    Pen Opposite(float distance) const { return Turned(distance).At(640, 0).Mirrored(); }
    // A place near the right edge, turned likewise.
    Pen AtEdge(float distance, float x, float y) const;
    Pen AtEdge(float distance, float x, const Ridge& ridge) const;

    void Fireflies(int count, float top = 560);
    void Falling(int count, Colour colour, float size);   // Snow, petals, leaves.
    void Grass(float height, int count, const Tones& greens);

    // Neighbours in a world show another of its compositions. Those that share one have other
    // stories in it.
    template <typename List>
    const auto& Composition(const List& list) {
        compositions_ = int(std::size(list));
        return list[chapter % compositions_];
    }
    int Story(int count) const { return chapter / compositions_ % count; }

private:
    void Stars(int count);
    void NorthernLights();
    void Rain();
    void Rainbow();

    bool turned_;
    int compositions_ = 1;
};

}   // namespace Painting
