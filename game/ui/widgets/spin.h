#pragma once

#include <string>

#include "engine/core/component.h"

// Turns what it is attached to for ever: `Picture + Spin { speed: -11 }`.
class Spin : public Behaviour {
public:
    std::string axis;   // "X" and "Y" flip it over like a coin; else it turns like a wheel.
    float speed = 1;    // 20 degrees a second each.

    void OnStart() override { size_ = Owner().scale; }
    void OnFrame() override;

private:
    Vec2 size_;
    float angle_ = 0;
};
