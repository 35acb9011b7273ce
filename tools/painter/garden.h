#pragma once

#include <string>

#include "tools/painter/picture.h"

namespace Painting {

inline constexpr int kGardens = 7, kGardenLevels = 5;

// The butterflies' gardens as they look at their habitat's levels. A level adds to the one before
// it and moves nothing, so that one picture can fade into the next.
Picture PaintGarden(int number, int level, int width);

// As JPEG files: what lies behind a cocoon, out of focus, and a garden's card in the profile.
std::string BehindCocoon(int number);
std::string Card(int number, bool closed);

}   // namespace Painting
