#pragma once

#include <span>

#include "engine/core/math.h"

class Canvas;

// The line through letters of the wheel, in the player's colour and the wheel's own units.
void DrawWheelLine(Canvas& canvas, std::span<const Vec2> line, float alpha);
