#pragma once

#include <span>

#include "game/ui/themes.h"
#include "tools/painter/scene.h"

namespace Painting {

std::span<const Mood> AllMoods();

// The hour and weather for a picture of a world whose first picture is `first`: one that fits the
// theme, and that the pictures before it haven't worn out.
const Mood& MoodFor(int first, int number, Theme theme, Theme (*themeOf)(int));

}   // namespace Painting
