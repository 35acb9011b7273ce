#pragma once

#include "engine/core/math.h"

struct LayoutValue;

// A place in a larger box. Layouts write it as in `at`: topLeft, top, middle ...
enum class Place { Middle, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight };

Vec2 FractionOf(Place place);   // 0 0 is the lower left corner.
bool ReadValue(const LayoutValue& value, Place& out);
