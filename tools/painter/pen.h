#pragma once

#include "tools/painter/picture.h"

namespace Painting {

// The part of the world that a picture shows, in canvas units: (0, 0) is the upper left corner of
// a 9:16 screen, its lower right one (640, 1138). The wings are seen on wide screens, the upper sky
// on tall ones.
inline constexpr float kLeft = -110, kRight = 750, kTop = -388, kBottom = 1138;

// Behind board and wheel a picture is calm: sky, mist, and land that is far and soft. On tall
// screens the board reaches up into the sky.
struct Zone {
    float left, top, right, bottom, corner;
};
inline constexpr Zone kBoard{20, -250, 620, 540, 80}, kWheel{114, 624, 526, 1036, 206};

// How the hour and the weather colour things: part of their own colour gives way to those from the
// shade's to the air's, and far away more and more of it to the air's.
struct Light {
    Colour shade = 0x1B2440;
    float shaded = 0;   // 0 by day, nearly all by night.
    Colour air = 0xC9D6E4;
    float haze = 0.6f;   // Air's part in what stands at the horizon.

    Colour On(Colour colour, float distance) const;
};

// Draws shapes at a place, in a light, at a distance. A copy is cheap: shapes take one by value,
// already moved to where they stand.
class Pen {
public:
    Pen(Picture& picture, Matrix place, Light light)
        : picture_(&picture), place_(place), light_(light) {}

    Pen At(float x, float y, float scale = 1, float degrees = 0) const;
    Pen Mirrored() const;
    bool SwapsSides() const { return place_.a * place_.d < place_.b * place_.c; }
    Pen Far(float distance) const;   // From 0, close, to 1, the horizon.
    Pen Own(float part = 1) const;   // Keeps things' own colours: what gives light, or shall shine.
    Pen Faint(float opacity) const;
    Pen Below(float height) const;   // Smaller, if what is that tall would reach up to the board.
    Pen Free() const;                // Where no board hangs: there things keep their height.
    Pen Reflected(float opacity = 0.3f) const;   // What still water shows below this place.

    void Fill(const Path& path, Colour colour, float opacity = 1) const;
    void Fade(const Path& path,
              std::vector<Paint::Stop> stops) const;   // Stops from top to bottom.
    void Line(const Path& path, Colour colour, float width, float opacity = 1) const;
    // Body, shade and light; the body is moved by dx, dy to the light and cut off at the outline.
    void Lit(const Path& path, const Tones& tones, float dx = -3.5f, float dy = -4.5f) const;
    void Glow(Point centre, float radius, Colour colour, float opacity,
              Blend blend = Blend::Normal) const;
    void Soft(const Path& path, float sigma, Colour colour, float opacity,
              Blend blend = Blend::Normal) const;
    void SoftLine(const Path& path, float width, float sigma, Colour colour, float opacity) const;

private:
    Picture* picture_;
    Matrix place_;
    Light light_;
    float distance_ = 0;
    float opacity_ = 1;
    bool free_ = false;
};

}   // namespace Painting
