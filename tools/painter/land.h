#pragma once

#include <initializer_list>

#include "tools/painter/scene.h"

namespace Painting {

// Pieces of land and water that many places are made of.

// Ways and brooks, from their far end to the near one.
using Steps = std::initializer_list<Path::Step>;
void Road(Pen pen, Steps steps, Colour sand = 0xF3DFB4);
void Jetty(Pen pen, Steps steps);   // Planks on posts.
void Stream(Scene& scene, Pen pen, Steps steps, Colour shallow, Colour deep, Colour bank);

// A slope that falls from the right edge to its tip.
struct Descent {
    Point tip;
    float rise;       // Of the slope at the edge, above the tip.
    float foot = 0;   // Of a shore there, below it.

    Ridge Top() const;
};
void Headland(Scene& scene, Pen pen, const Descent& slope, const Ground& ground, float distance);
void Hillside(Scene& scene, Pen pen, const Descent& slope, const Ground& ground, float distance);

// Rocks, `width` across or `height` tall.
void Boulder(Pen pen, float width, const Tones& stone);
void RockArch(Pen pen, float width, const Tones& stone);
void RockNeedle(Pen pen, float height, const Tones& stone);

// A low island, `width` across; what stands on it is drawn first, a little above the pen's place.
void Islet(Pen pen, float width, const Tones& ground);
// Water that falls from the pen's place; `vanishing` is how much of it is gone at its foot.
void Falls(Scene& scene, Pen pen, float width, float height, float vanishing = 0);
void Surf(Scene& scene, const Ridge& wave);   // The beach's sheet follows.

// What still water shows of the land behind it, and glints of light on it.
void Mirror(Scene& scene, const Ridge& ridge, float waterline, Colour colour, float opacity);
void Glints(Scene& scene, Point middle, float reach, int count);

}   // namespace Painting
