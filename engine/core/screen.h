#pragma once

#include "engine/core/math.h"

// The canvas: 640 x 1136 units on a 9:16 screen. Wider screens keep the height, taller ones the
// width.
class Screen {
public:
    static constexpr Vec2 kReference{640, 1136};

    static Vec2 Size() { return size_; }   // In canvas units.
    static Vec2 Pixels() { return pixels_; }
    static float Scale() { return scale_; }   // Pixels per canvas unit.
    static float Dpi() { return dpi_; }       // Dots per inch; 0 when unknown.

    // From a point of the picture (from the top left) to one of the canvas (from its middle), and
    // back.
    static Vec2 FromPixels(Vec2 pixel);
    static Vec2 ToPixels(Vec2 world);

    // What of its edges a phone keeps for itself: a notch, the bar that one swipes. In canvas
    // units.
    static const Sides& Insets() { return insets_; }
    static Vec2 Free();   // The size of what it leaves.

    static void Set(Vec2 pixels, float dpi = 0, const Sides& insets = {});   // In pixels.

private:
    static inline Vec2 size_ = kReference;
    static inline Vec2 pixels_{720, 1278};
    static inline float scale_ = 1.125f;
    static inline float dpi_ = 0;
    static inline Sides insets_;
};
