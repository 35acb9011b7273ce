#pragma once

#include <functional>

#include "engine/core/math.h"

// The phone's on-screen keyboard. On a desktop there is none, and typing works all the same.
class Keyboard {
public:
    // Typing begins, for a field that covers this area of the canvas; the keyboard leaves it free.
    static void Open(const Rect& field);
    static void Close();

    static bool Visible();
    static float Height();   // Pixels of the screen; 0 where the system doesn't tell.

    // For systems that tell more than the window's library does, and for tests.
    static inline std::function<bool()> askVisible;
    static inline std::function<float()> askHeight;
};
