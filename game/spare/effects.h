#pragma once

#include "engine/core/component.h"
#include "engine/draw/picture.h"

// A light that turns, flashes once and goes.
class LightEffect : public Behaviour {
public:
    float speed = 60;   // Degrees a second.

    void OnStart() override;
    void OnFrame() override;

private:
    Routine Flash();
};

// The burst around something that was hit, as large as what it hits.
class CometEffectController : public Behaviour {
public:
    void OnCreate() override;
    void SetStartSize(float scale);   // Against the size that the layout gives to the particles.

private:
    Vec2 originalSize_;
};

// A picture that goes round without an end, such as water: its sides fit each other.
class Water2D : public Picture {
public:
    Vec2 scroll{0.01f, 0};   // Pictures a second.

    void Draw(Canvas& canvas) override;
};
