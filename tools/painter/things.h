#pragma once

#include "tools/painter/pen.h"

namespace Painting {

// What people made and left standing or floating there, 30 to 110 tall, on the pen's place.
void Lantern(Pen pen);
void Sailboat(Pen pen, Colour sail = 0xF0917A);
void StoneLantern(Pen pen);
void Rowboat(Pen pen, Colour hull = 0x4F8FA8);
void Balloon(Pen pen, Colour stripes, Colour cloth = 0xFFF1DC);
void Parasol(Pen pen, Colour stripes = 0xE97B56);
void HayBale(Pen pen);
void Beehive(Pen pen, Colour paint = 0xFFC23D);
void Bench(Pen pen);
void Fence(Pen pen, float width, Colour paint = 0xFFF1DC);
void Balustrade(Pen pen, float width);   // From the pen's place to the right.
void Campfire(Pen pen);
void Snowman(Pen pen);
void Train(Pen pen, int wagons, Colour paint = 0xD9604E);   // On its way to the left.
void Steamer(Pen pen, Colour hull = 0x4A6A9C);
void Fountain(Pen pen);
void Swing(Pen pen, float ropes);   // Hangs down to the pen's place.
void Picnic(Pen pen);
void Gondola(Pen pen, Colour paint = 0xD9604E);   // Hangs from the pen's place.
void Signpost(Pen pen);
void Chest(Pen pen);
void Hammock(Pen pen, float width, Colour cloth = 0xF0917A);   // Between two trunks.
void RopeBridge(Pen pen, Point from, Point to, float sag);
void Bunting(Pen pen, Point from, Point to, float sag);   // Little flags on a line.
void LanternString(Pen pen, Point from, Point to, float sag);

}   // namespace Painting
