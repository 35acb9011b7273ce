#pragma once

#include <string>

#include "engine/core/component.h"

// Small behaviours that layouts attach to labels and pictures.

// Turns for ever: `Picture + Spin { speed: -11 }`.
class Spin : public Behaviour {
public:
    // Over X and Y it flips like a coin, over Z it turns like a wheel.
    enum class Axis { X, Y, Z } axis = Axis::Z;
    float speed = 1;   // 20 degrees a second each.

    void OnStart() override { size_ = Owner().scale; }
    void OnFrame() override { Turn(20 * speed); }

protected:
    void Turn(float degreesPerSecond);

private:
    Vec2 size_;
    float angle_ = 0;
};

// The frame rate, while testers want to see it.
class FPSAndPing : public Behaviour {
public:
    float refresh = 0.5f;   // Seconds between two values.
    std::string display = "{0} FPS";

    void OnFrame() override;

private:
    float smoothed_ = 0;   // Seconds of a frame.
    float timer_ = 0;
};
