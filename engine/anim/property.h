#pragma once

#include <array>

#include "engine/anim/tween.h"

// What tweens and animators change, as up to four numbers.
using Values = std::array<float, 4>;

Values ReadProperty(const Component& target, Tweened kind);
void WriteProperty(Component& target, Tweened kind, const Values& values);
Values Blend(const Values& from, const Values& to, float share);   // At 1 exactly `to`.
