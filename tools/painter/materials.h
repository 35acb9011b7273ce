#pragma once

#include "tools/painter/pen.h"

namespace Painting {

// What buildings and things are made of.
inline constexpr Tones kWood{0xB07A4E, 0x815130, 0xD5A77C};
inline constexpr Tones kCream{0xFFF1DC, 0xCDB3AE, 0xFFFBF0};
inline constexpr Tones kStone{0xB9BCC6, 0x8489A0, 0xD8DAE0};

constexpr Tones Painted(Colour paint) {
    return {paint, Mix(paint, 0x4A2A5A, 0.4f)};
}

inline constexpr Colour kWindowLight = 0xFFCF63;

// A window with its glow, which shines in every light.
inline void Window(Pen pen, float x, float y, float width, float height, float corner = 2) {
    Pen own = pen.Own(0.85f);
    own.Glow({x + width / 2, y + height / 2}, width * 1.6f + 6, 0xFFD06A, 0.45f);
    own.Fill(Path::Box(x, y, width, height, corner), kWindowLight);
}

}   // namespace Painting
