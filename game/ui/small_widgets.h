#pragma once

#include <string>

#include "engine/core/component.h"

class Label;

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

class RotationSpin : public Spin {   // Over its x axis; `speed` is in degrees a second.
public:
    RotationSpin() { axis = Axis::X; }
    void OnFrame() override { Turn(speed); }
};

// Shows the text of another label.
class TextFollow : public Behaviour {
public:
    Ref<Label> textToFollow;

    void OnFrame() override;
};

// A picture that has words in it: takes the one of the player's language, such as
// "Sprite/France/logo" for the asset "logo".
class SpriteMultilanguage : public Behaviour {
public:
    std::string nameAsset;
    bool setNativeSize = false;

    void OnStart() override;
};

// Turns the hands of a clock face to the time of the device.
class RenderClockRealTimeNow : public Behaviour {
public:
    Ref<Component> kim_gio;    // The hour hand,
    Ref<Component> kim_phut;   // and that of the minutes.

    void OnStart() override;

private:
    void Show();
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

// Keeps what it is attached to when the scene changes.
class DontDestroyOnLoadComponent : public Behaviour {
public:
    void OnStart() override;
};
