#pragma once

#include "tools/painter/pen.h"
#include "tools/painter/random.h"

inline constexpr Colour kWindowLight = 0xFFCF63;

// Everything stands on the pen's place.
void Cottage(Pen pen, Colour wall = 0xFFF1DC, Colour roof = 0xD97B5B);
void House(Pen pen);   // The home of the game: warm windows, a door, a chimney.
void Lantern(Pen pen);
void Sailboat(Pen pen, Colour sail = 0xF0917A);

// Town houses side by side between two places on one line.
struct Street {
    Colour wall, roof, window;
    float scale = 1;
    float lit = 0.5f;   // Part of the windows with light.
};
void HouseRow(Pen pen, float left, float right, float y, const Street& street, Random& random);
