#pragma once

#include <functional>

#include "engine/core/math.h"

// The phone's on-screen keyboard. On a desktop there is none, and typing works all the same.
class Keyboard {
public:
    // Typing begins, for a field that covers this area of the canvas. The phone pushes the picture
    // up so far that its keyboard leaves the field free.
    static void Open(const Rect& field);
    static void Follow(const Rect& field);   // It has moved: that may be enough.
    static void Close();
    static const Rect& Field() { return field_; }

    static bool Visible();
    static float Height();   // Pixels of the screen; 0 where the system doesn't tell.

    // For systems that tell more than the window's library does, and for tests.
    static inline std::function<bool()> askVisible;
    static inline std::function<float()> askHeight;

private:
    static bool Place(const Rect& field);   // False without a window.

    static inline Rect field_;
};
