#pragma once

namespace Painting {

// Paints every picture small and measures, all over the board and the wheel, how well empty
// squares, filled ones and letters stand out. Prints what doesn't hold, and the weakest of each;
// returns how many pictures fail.
int CheckContrast();

}   // namespace Painting
