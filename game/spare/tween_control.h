#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/anim/tween.h"
#include "engine/core/service.h"

enum class EaseType { Linear, OutBack, InBack, InOutBack, InOutQuad, InQuad, OutQuad, Ease };

// Starts the few kinds of tween that dialogs and flights need, and remembers whose they are, so
// that all of one object can be ended at once.
class TweenControl : public Service<TweenControl> {
public:
    using Completion = std::function<void()>;

    static constexpr std::string_view NAME = "Tween Control";
    static TweenControl& GetInstance();

    void Move(Component& target, Vec2 world, float time, Completion completion = nullptr,
              EaseType ease = EaseType::Linear, float delay = 0);
    void MoveRect(Component& target, Vec2 position, float time, Completion completion = nullptr,
                  EaseType ease = EaseType::Linear, float delay = 0);
    void MoveRectX(Component& target, float x, float time, Completion completion = nullptr,
                   EaseType ease = EaseType::Linear, float delay = 0);
    void Scale(Component& target, Vec2 scale, float time, Completion completion = nullptr,
               EaseType ease = EaseType::Linear, float delay = 0);
    // Shows it at scale zero, at once, and lets it grow to one.
    void ScaleFromZero(Component& target, float time, Completion completion = nullptr,
                       EaseType ease = EaseType::Linear, float delay = 0);
    // From one to zero; it stays shown.
    void ScaleFromOne(Component& target, float time, Completion completion = nullptr,
                      EaseType ease = EaseType::Linear, float delay = 0);
    void FadeAnfa(Component& image, float alpha, float duration, Completion completion = nullptr,
                  Ease ease = Ease::Linear, float delay = 0);
    void DelayCall(Component& target, float delay, Completion action,
                   Completion completion = nullptr, bool ignoreTimeScale = false);

    // Ends whatever moves, turns or scales an object that this service has started something on;
    // others are left alone. With `complete` they jump to their ends.
    void KillTweener(Component& target, bool complete = false);
    void KillDelayCall(Component& target, bool complete = false);

private:
    void Start(Component& target, Tween tween, Completion completion, Ease ease, float delay);

    struct DelayedCall {
        Ref<Component> target;
        Tween tween;
    };
    std::vector<Ref<Component>> tweened_;
    std::vector<DelayedCall> delayed_;
};
