#pragma once

#include "engine/core/math.h"

// What many things have in common. Layouts call them by these names in lower case: `color: ink`.
namespace Colors {

inline constexpr Color Ink = Color::Hex(0x3B3A4A);     // Texts on paper.
inline constexpr Color Soft = Color::Hex(0x7A6C5C);    // Second to them.
inline constexpr Color Slate = Color::Hex(0x5D6E86);   // Signs on paper.
inline constexpr Color Green = Color::Hex(0x2E8156);   // What goes on, and what is done.
inline constexpr Color Own = Color::Hex(0x2B5492);     // The player among others.
inline constexpr Color Sand = Color::Hex(0xC9AE80);    // What only leads on.
inline constexpr Color Rule = Color::Hex(0xEFE3CB);    // Lines between rows.
inline constexpr Color Night = Color::Hex(0x1B2440);   // Shadows, and the veil behind dialogs.
inline constexpr Color Glow = Color::Hex(0xFFD27A);    // Round what waits for a touch.
inline constexpr Color Rays = Color::Hex(0xFFE08A);    // Behind what has been won.
inline constexpr Color White = Color::Hex(0xFFFFFF);

}   // namespace Colors
