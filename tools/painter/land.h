#pragma once

#include <initializer_list>

#include "tools/painter/scene.h"

namespace Painting {

// Pieces of land and water that many places are made of. Steps go from far to near.

using Steps = std::initializer_list<Path::Step>;

void Road(Pen pen, Steps steps, Colour sand = 0xF3DFB4);
void Jetty(Pen pen, Steps steps);   // Planks on posts.
void Stream(Scene& scene, Pen pen, Steps steps, Colour shallow, Colour deep, Colour bank);

// Water that falls from the pen's place, and spreads a little on its way.
void Falls(Scene& scene, Pen pen, float width, float height, float vanishing = 0);
// A low island on the water, `width` across; what stands on it is drawn first, at about -8.
void Islet(Pen pen, float width, const Tones& ground);
// A slope that runs out into the water from the right edge.
struct Headland {
    Point tip;
    float rise;   // Of the upper line at the edge, above the tip.
    float foot;   // Of the shore there, below it.

    Ridge Top() const;
};
void Draw(Scene& scene, Pen pen, const Headland& land, const Ground& ground, float distance);
// The same without a shore: it goes on down to the viewer.
void Hillside(Scene& scene, Pen pen, const Headland& slope, const Ground& ground, float distance);

void Boulder(Pen pen, float width, const Tones& stone);
void RockArch(Pen pen, float width, const Tones& stone);
void RockNeedle(Pen pen, float height, const Tones& stone);
// Foam where water meets a beach, which is drawn next.
void Surf(Scene& scene, const Ridge& wave);

// What still water shows of the land behind it.
void Mirror(Scene& scene, const Ridge& ridge, float waterline, Colour colour, float opacity);
// Glints on the water round a place.
void Glints(Scene& scene, Point middle, float reach, int count);

}   // namespace Painting
