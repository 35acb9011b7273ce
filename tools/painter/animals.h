#pragma once

#include "tools/painter/pen.h"

namespace Painting {

// They stand on the pen's place and look to the left, 40 to 120 tall.
void Sheep(Pen pen);
void Deer(Pen pen);
void Fox(Pen pen);
void Rabbit(Pen pen);
void Cat(Pen pen, Colour coat = 0x5A4A6A);
void Giraffe(Pen pen);
void Elephant(Pen pen);
void Camel(Pen pen);
void Lion(Pen pen);
void Zebra(Pen pen);
void Cow(Pen pen);
void PolarBear(Pen pen);
void Seal(Pen pen);
void Heron(Pen pen);    // Stands in shallow water.
void Toucan(Pen pen);   // Sits.
void Owl(Pen pen);      // Sits.
void Flamingo(Pen pen, Colour feathers = 0xF19A9A);
void Swan(Pen pen);
void Penguin(Pen pen);
void Turtle(Pen pen);
void Whale(Pen pen);
void WhaleTail(Pen pen);
void Fish(Pen pen, Colour scales, Colour stripes = 0xFFF6DC);
void Jellyfish(Pen pen, Colour glow);
void Gulls(Pen pen, int count);   // Far off, in the sky.

}   // namespace Painting
