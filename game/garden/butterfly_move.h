#pragma once

#include "engine/core/component.h"

class ButterflyFigure;
class Label;
class Particles;

// One that lives in the garden: it rests, turns, and flies from place to place. Where it goes is
// up to `ButterflyControl`.
class ButterflyMove : public Component {
public:
    static constexpr float kSizes[] = {0.62f, 0.8f, 1};   // Small, medium, large.

    Ref<ButterflyFigure> figure;
    Ref<Component> glow;        // Of a large one.
    Ref<Particles> twinkle;     // Of a medium one, too.
    Ref<Component> nameImage;   // The name that the player gave it.
    Ref<Label> nameText;

    int type = 0;
    int tier = 0;        // Small, medium, large.
    int target = 0;      // The place where it sits, or flies to.
    int stepsMove = 0;   // Flights until it rests again.

    void Init(int garden, int theType, int theTier);
    void ShowName(const std::string& name);   // "" for none.

    void Rest(float seconds);
    void Move(Vec2 place, float seconds, float bend = 14);   // Strays so far from the straight way.
    void Grow(float from, float seconds);   // From so many times its size to its own.
    void Leave();                           // For good.
    Signal<> onReady;                       // It has arrived, or rested enough.
    Signal<> onTouched;

    void OnFrame() override;
    void OnClick(const Pointer&) override { onTouched(); }
    Touches TakenTouches() const override { return Touches::Clicks; }
    Rect TouchArea() const override { return Area().AtLeast(88); }

private:
    void Sit(float seconds);
    void Fly(float seconds);
    void TurnTo(float degrees, float seconds);

    Vec2 from_;
    Vec2 to_;
    float flown_ = 0;    // Seconds,
    float flight_ = 0;   // of so many; 0: it rests,
    float rest_ = 0;     // so long.
    float bend_ = 0;
    float resting_ = 0;   // How it is turned then, in degrees.
    float grown_ = 1;
};
