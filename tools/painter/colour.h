#pragma once

#include <algorithm>

namespace Painting {

// A colour as it stands in a picture file: red, green and blue from 0 to 1, written 0xRRGGBB.
struct Colour {
    float r = 0, g = 0, b = 0;

    constexpr Colour() = default;
    constexpr Colour(int hex)
        : r((hex >> 16) / 255.0f), g((hex >> 8 & 255) / 255.0f), b((hex & 255) / 255.0f) {}
    constexpr Colour(float red, float green, float blue) : r(red), g(green), b(blue) {}
};

constexpr Colour Mix(Colour from, Colour to, float part) {
    return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part,
            from.b + (to.b - from.b) * part};
}

constexpr float Brightness(Colour c) {
    return 0.3f * c.r + 0.59f * c.g + 0.11f * c.b;
}

// How a thing of one colour is drawn: its body, its shaded edge at the lower right, and the light
// at its upper left.
struct Tones {
    Colour base, shade, light;

    constexpr Tones(Colour body, Colour shaded, Colour lit)
        : base(body), shade(shaded), light(lit) {}
    constexpr Tones(Colour body, Colour shaded)
        : Tones(body, shaded, Mix(body, Colour(0xFFFFFF), 0.22f)) {}
    constexpr Tones(Colour body) : Tones(body, Mix(body, Colour(0x3A2F5A), 0.32f)) {}
};

}   // namespace Painting
