#pragma once

#include "tools/painter/pen.h"
#include "tools/painter/random.h"

namespace Painting {

inline constexpr Colour kWindowLight = 0xFFCF63;

// Everything stands on the pen's place. Houses and the like are 50 to 130 tall.
void Cottage(Pen pen, Colour wall = 0xFFF1DC, Colour roof = 0xD97B5B);
void Lantern(Pen pen);
void Windmill(Pen pen, Colour roof = 0xD97B5B, float turned = 20);
void Barn(Pen pen, Colour wall = 0xC9604E);
void Chapel(Pen pen, Colour roof = 0x6C7FA8);
void Castle(Pen pen, Colour roof = 0x5E74B0);
void Lighthouse(Pen pen, Colour stripe = 0xD9604E, bool lit = false);
void TeaHouse(Pen pen, int floors, Colour roof = 0x4E7C86);
void StoneLantern(Pen pen);
void StiltHut(Pen pen, Colour roof = 0xD9B070);
void Igloo(Pen pen);
void Tent(Pen pen, Colour cloth = 0xF0A04E);
void Pyramid(Pen pen, Colour stone = 0xE8B880);
void ArchedBridge(Pen pen, float width, Colour rail = 0xD9604E);

// Things to use.
void Sailboat(Pen pen, Colour sail = 0xF0917A);
void Rowboat(Pen pen, Colour hull = 0x4F8FA8);
void Balloon(Pen pen, Colour stripes, Colour cloth = 0xFFF1DC);
void Parasol(Pen pen, Colour stripes = 0xE97B56);
void HayBale(Pen pen);
void Beehive(Pen pen, Colour paint = 0xFFC23D);
void Bench(Pen pen);
void Fence(Pen pen, float width, Colour paint = 0xFFF1DC);
void Campfire(Pen pen);
void Snowman(Pen pen);

// Town houses side by side between two places on one line.
struct Street {
    Colour wall, roof, window;
    float scale = 1;
    float lit = 0.5f;   // Part of the windows with light.
};
void HouseRow(Pen pen, float left, float right, float y, const Street& street, Random& random);

}   // namespace Painting
