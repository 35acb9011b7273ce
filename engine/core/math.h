#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0;
    float y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
    friend Vec2 operator/(Vec2 a, float s) { return {a.x / s, a.y / s}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    bool operator==(const Vec2&) const = default;

    float Length() const { return std::sqrt(x * x + y * y); }
};

inline float Distance(Vec2 a, Vec2 b) {
    return (a - b).Length();
}
inline float Lerp(float a, float b, float t) {
    return a + (b - a) * t;
}
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) {
    return a + (b - a) * t;
}

// Left, bottom, width and height; y points up.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static Rect Around(Vec2 middle, Vec2 size) {
        return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
    }
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Middle() const { return {x + width / 2, y + height / 2}; }
    Vec2 Size() const { return {width, height}; }
    bool Holds(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    bool Empty() const { return width <= 0 || height <= 0; }
    Rect Grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    // Around the same middle, no smaller than this in either direction.
    Rect AtLeast(float side) const {
        return Around(Middle(), {std::max(width, side), std::max(height, side)});
    }
    Rect Cut(const Rect& o) const {
        float l = std::max(x, o.x), b = std::max(y, o.y);
        float r = std::min(Right(), o.Right()), t = std::min(Top(), o.Top());
        return {l, b, std::max(0.0f, r - l), std::max(0.0f, t - b)};
    }
    bool operator==(const Rect&) const = default;
};

// Distances from the four sides, in the order that layouts write them.
struct Sides {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
    bool operator==(const Sides&) const = default;
};

// Red, green, blue and alpha from 0 to 1, not premultiplied.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // 0xRRGGBB, opaque unless an alpha is given.
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {((rgb >> 16) & 255) / 255.0f, ((rgb >> 8) & 255) / 255.0f, (rgb & 255) / 255.0f,
                alpha};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend Color operator*(Color x, Color y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    bool operator==(const Color&) const = default;
};

inline Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// Scale, rotation and shift of one component against another.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1;   // x' = a x + c y + x0,  y' = b x + d y + y0
    float x = 0, y = 0;

    Vec2 Apply(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // First `inner`, then this one.
    Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b,     b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,     b * inner.c + d * inner.d,
                a * inner.x + c * inner.y + x, b * inner.x + d * inner.y + y};
    }
    Transform Inverse() const {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};   // Scaled to nothing: no point lies inside.
        float ia = d / det, ib = -b / det, ic = -c / det, id = a / det;
        return {ia, ib, ic, id, -(ia * x + ic * y), -(ib * x + id * y)};
    }
};
