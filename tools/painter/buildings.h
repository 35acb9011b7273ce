#pragma once

#include "tools/painter/pen.h"
#include "tools/painter/random.h"

namespace Painting {

// Everything stands on the pen's place. Houses and the like are 50 to 130 tall.
void Cottage(Pen pen, Colour wall = 0xFFF1DC, Colour roof = 0xD97B5B);
void Windmill(Pen pen, Colour roof = 0xD97B5B, float turned = 20);
void Barn(Pen pen, Colour wall = 0xC9604E);
void Chapel(Pen pen, Colour roof = 0x6C7FA8);
void Castle(Pen pen, Colour roof = 0x5E74B0);
void Lighthouse(Pen pen, Colour stripe = 0xD9604E, bool lit = false);
void TeaHouse(Pen pen, int floors, Colour roof = 0x4E7C86);
void StiltHut(Pen pen, Colour roof = 0xD9B070);
void Igloo(Pen pen);
void Tent(Pen pen, Colour cloth = 0xF0A04E);
void Pyramid(Pen pen, Colour stone = 0xE8B880);
void ArchedBridge(Pen pen, float width, Colour rail = 0xD9604E);
// Of stone, in the middle of its pen's place: the road lies `height` above it, a little higher in
// the middle.
void StoneBridge(Pen pen, float width, float height, int arches,
                 const Tones& stone = {0xD6C3B4, 0x9A879A, 0xEFE0CE});
void Watermill(Pen pen, Colour roof = 0x9A6A5A);
void BeachHut(Pen pen, Colour stripes);
void ClockTower(Pen pen, Colour roof = 0x5E86A8);
void Palace(Pen pen, Colour dome = 0x5E9AA8);
void Gate(Pen pen, Colour paint = 0xD9604E);       // Two posts and two beams over a way.
void TreeHouse(Pen pen, Colour roof = 0xC9704E);   // Its place is the middle of its platform.
void Ruin(Pen pen, const Tones& stone = {0xE6D9C8, 0xA898A8, 0xF8EFE0});

// A gable towards the street, its left corner on the pen's place. `lit` is the part of its windows
// with light.
void TownHouse(Pen pen, float width, float height, Colour wall, Colour roof, float lit,
               Random& random);

// Town houses side by side between two places on one line.
struct Street {
    Colour wall, roof, window;
    float scale = 1;
    float lit = 0.5f;   // Part of the windows with light.
};
void HouseRow(Pen pen, float left, float right, float y, const Street& street, Random& random);

}   // namespace Painting
