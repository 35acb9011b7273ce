#pragma once

#include <functional>
#include <span>

#include "engine/anim/curves.h"
#include "engine/core/component.h"

// What a tween changes. Tweens of one kind on one component can be ended together; Position
// stands for X, Y and World too, and Color for ColorAlpha.
enum class Tweened {
    Position,
    X,
    Y,
    World,
    Scale,
    Rotation,
    Size,
    Color,
    ColorAlpha,
    Alpha,
    Value,
    All
};

// A running change of a value, set up by chaining right after its start:
//   MoveTo(*panel, {0, 40}, 0.3f).With(Ease::OutBack).After(0.1f).Then([this] { Open(); });
// It reads its start when its delay ends. It ends silently when its component is removed, and
// goes on while that is hidden. Where two change the same value, the later one wins.
//
// This is only a handle: copy it freely. Calls on a tween that is over do nothing.
class Tween {
public:
    Tween() = default;

    Tween With(Ease ease, float overshoot = 1.70158f) const;
    Tween After(float delaySeconds) const;
    // Runs from the given value to the present one; takes on the given one at once, also delayed.
    Tween From() const;
    Tween Then(std::function<void()> done) const;   // Once, after the last value.
    Tween Each(std::function<void()> step) const;   // After each change.
    // So many runs in all, -1 for ever. Back and forth are two runs. The delay comes only once.
    Tween Repeat(int runs, bool backAndForth = false) const;
    Tween InRealTime() const;             // Whatever the game's time scale.
    Tween OwnedBy(Object& owner) const;   // `Then` and `Each` are dropped with the owner as well.

    bool Running() const;   // Or waiting for its delay to end.

private:
    friend class Tweens;
    explicit Tween(uint64_t id) : id_(id) {}

    uint64_t id_ = 0;
};

Tween MoveTo(Component& target, Vec2 position, float seconds);
Tween MoveXTo(Component& target, float x, float seconds);
Tween MoveYTo(Component& target, float y, float seconds);
Tween MoveWorldTo(Component& target, Vec2 world, float seconds);
// From where it is through all points, smoothly, at an even speed. World positions.
Tween MoveAlong(Component& target, std::span<const Vec2> points, float seconds);
Tween ScaleTo(Component& target, float scale, float seconds);
Tween ScaleTo(Component& target, Vec2 scale, float seconds);
Tween RotateTo(Component& target, float degrees, float seconds);   // Past full turns as given.
Tween SizeTo(Component& target, Vec2 size, float seconds);
Tween FadeTo(Component& target, float alpha, float seconds);   // With all that stands in it.
Tween ColorTo(Component& target, Color color, float seconds);
Tween ColorAlphaTo(Component& target, float alpha, float seconds);   // Only its own drawing.
// Hands `set` every value, `from` at once. Without `set` it only waits.
Tween ValueTo(Object& owner, float from, float to, float seconds, std::function<void(float)> set);

// These swing around the present value and end there, also when killed.
// `elasticity` from 0 to 1: how far it swings to the other side.
Tween PunchScale(Component& target, float strength, float seconds, int swingsPerSecond = 10,
                 float elasticity = 1);
Tween ShakeScale(Component& target, float strength, float seconds, int swingsPerSecond = 10);
Tween ShakePosition(Component& target, float strength, float seconds, int swingsPerSecond = 10);

// Without `complete` the value stays as it is and nothing is called; with it the tween jumps to
// its end and calls `Then`.
void KillTween(Tween tween, bool complete = false);
void KillTweens(Object& target, Tweened kind = Tweened::All, bool complete = false);
bool HasTweens(const Object& target, Tweened kind = Tweened::All);
void PauseTweens(Object& target, bool paused);
