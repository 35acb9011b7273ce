#pragma once

#include <functional>
#include <span>
#include <string_view>

#include "engine/core/component.h"

enum class Ease {
    Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart,
    InOutQuart, InSine, OutSine, InOutSine, InExpo, OutExpo, InBack, OutBack, InOutBack,
    OutElastic, OutBounce
};

float Eased(Ease ease, float t, float overshoot = 1.70158f);

// What a tween changes. Tweens of one kind on one component can be ended together.
enum class Tweened { Position, X, Y, World, Scale, Rotation, Size, Color, Alpha, Value, All };

// A running change of a value, set up by chaining right after its start:
//   MoveTo(*panel, {0, 40}, 0.3f).With(Ease::OutBack).After(0.1f).Then([this] { Open(); });
// It reads its start when its delay ends. It ends silently when its component is removed, and
// goes on while that is hidden.
class Tween {
public:
    Tween& With(Ease ease, float overshoot = 1.70158f);
    Tween& After(float delaySeconds);
    Tween& From();                               // Runs from the given value to the present one,
                                                 // which it takes on at once, also when delayed.
    Tween& Then(std::function<void()> done);     // Once, after the last value.
    Tween& Each(std::function<void()> step);     // After each change.
    Tween& Repeat(int times, bool backAndForth = false);   // -1 for ever.
    Tween& InRealTime();
    Tween& OwnedBy(Object& owner);               // `Then` and `Each` are dropped with it as well.

    uint64_t Id() const { return id_; }

private:
    friend class Tweens;
    uint64_t id_ = 0;
};

Tween& MoveTo(Component& target, Vec2 position, float seconds);
Tween& MoveXTo(Component& target, float x, float seconds);
Tween& MoveYTo(Component& target, float y, float seconds);
Tween& MoveWorldTo(Component& target, Vec2 world, float seconds);
// Through all points, smoothly, at an even speed. World positions.
Tween& MoveAlong(Component& target, std::span<const Vec2> points, float seconds);
Tween& ScaleTo(Component& target, float scale, float seconds);
Tween& ScaleTo(Component& target, Vec2 scale, float seconds);
Tween& RotateTo(Component& target, float degrees, float seconds);   // Past full turns as given.
Tween& SizeTo(Component& target, Vec2 size, float seconds);
Tween& FadeTo(Component& target, float alpha, float seconds);        // With all that stands in it.
Tween& ColorTo(Component& target, Color color, float seconds);
Tween& ColorAlphaTo(Component& target, float alpha, float seconds);  // Only its own drawing.
Tween& ValueTo(Object& owner, float from, float to, float seconds, std::function<void(float)> set);
// Shakes the scale: strength, swings a second, 0 to 1 for how far it swings back.
Tween& PunchScale(Component& target, float strength, float seconds, int swings = 10,
                  float elasticity = 1);
Tween& ShakePosition(Component& target, float strength, float seconds, int swings = 10);

void KillTween(uint64_t id, bool complete = false);
void KillTweens(Object& target, Tweened kind = Tweened::All, bool complete = false);
bool HasTweens(const Object& target, Tweened kind = Tweened::All);
void PauseTweens(Object& target, bool paused);

// Points of a smooth curve through `points`, `perPoint` for each; the first is left out, and a
// curve that ends where it began is closed.
std::vector<Vec2> SmoothPath(std::span<const Vec2> points, int perPoint);
