#pragma once

#include <span>

#include "tools/painter/scene.h"

// The hour and weather for a board's style and filled colour; others of the same kind follow with
// other turns.
const Mood& MoodFor(bool dark, int filledColour, int turn);

std::span<const Mood> AllMoods();
