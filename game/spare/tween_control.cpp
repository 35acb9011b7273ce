/*
 * Starts tweens on behalf of callers and keeps two lists: the objects it has started tweens on,
 * and the delayed calls with their targets. The moving, scaling and fading methods all go through
 * `Start`, which sets easing, delay and completion and notes the target. The two kill methods look
 * only at their own list, so ending an object's tweens leaves its delayed calls waiting, and the
 * other way round.
 */
#include "game/spare/tween_control.h"

#include "engine/core/scenes.h"

namespace {

Ease EaseOf(EaseType type) {
    switch (type) {
        case EaseType::Linear:
            return Ease::Linear;
        case EaseType::OutBack:
            return Ease::OutBack;
        case EaseType::InBack:
            return Ease::InBack;
        case EaseType::InOutBack:
            return Ease::InOutBack;
        case EaseType::InOutQuad:
            return Ease::InOutQuad;
        case EaseType::InQuad:
            return Ease::InQuad;
        case EaseType::OutQuad:
        // `Ease` has no curve of its own here and shares the one of `OutQuad`, returned below.
        case EaseType::Ease:
            break;
    }
    return Ease::OutQuad;
}

}   // namespace

TweenControl& TweenControl::GetInstance() {
    // Built on first use, beneath the persistent root, so that a change of scene doesn't take it
    // away.
    if (!instance) Scenes::Persistent().Add<TweenControl>(NAME);
    return *instance;
}

void TweenControl::Start(Component& target, Tween tween, Completion completion, Ease ease,
                         float delay) {
    tween.With(ease).After(delay).Then(std::move(completion));
    // References to objects that are gone are dropped before each addition, or the list would grow
    // with every scene.
    std::erase_if(tweened_, [](const auto& known) { return !known; });
    // Each object is listed once, however many tweens it gets. It stays listed after they end,
    // until `KillTweener` or its own end.
    if (std::ranges::find(tweened_, &target, &Ref<Component>::Get) == tweened_.end()) {
        tweened_.emplace_back(target);
    }
}

void TweenControl::Move(Component& target, Vec2 world, float time, Completion completion,
                        EaseType ease, float delay) {
    Start(target, MoveWorldTo(target, world, time), std::move(completion), EaseOf(ease), delay);
}

void TweenControl::MoveRect(Component& target, Vec2 position, float time, Completion completion,
                            EaseType ease, float delay) {
    Start(target, MoveTo(target, position, time), std::move(completion), EaseOf(ease), delay);
}

void TweenControl::MoveRectX(Component& target, float x, float time, Completion completion,
                             EaseType ease, float delay) {
    Start(target, MoveXTo(target, x, time), std::move(completion), EaseOf(ease), delay);
}

void TweenControl::Scale(Component& target, Vec2 scale, float time, Completion completion,
                         EaseType ease, float delay) {
    Start(target, ScaleTo(target, scale, time), std::move(completion), EaseOf(ease), delay);
}

void TweenControl::ScaleFromZero(Component& target, float time, Completion completion,
                                 EaseType ease, float delay) {
    // Set at once rather than with the tween, so that the object isn't seen at full size first;
    // during a delay it is shown but has no extent.
    target.scale = {0, 0};
    target.Show();
    Scale(target, {1, 1}, time, std::move(completion), ease, delay);
}

void TweenControl::ScaleFromOne(Component& target, float time, Completion completion, EaseType ease,
                                float delay) {
    target.scale = {1, 1};
    Scale(target, {0, 0}, time, std::move(completion), ease, delay);
}

void TweenControl::FadeAnfa(Component& image, float alpha, float duration, Completion completion,
                            Ease ease, float delay) {
    Start(image, ColorAlphaTo(image, alpha, duration), std::move(completion), ease, delay);
}

void TweenControl::DelayCall(Component& target, float delay, Completion action,
                             Completion completion, bool ignoreTimeScale) {
    // A tween from 0 to 0 that changes nothing: its duration is the delay, and only its end
    // matters.
    Tween tween = ValueTo(target, 0, 0, delay, nullptr);
    tween.Then(std::move(action)).Then(std::move(completion));
    if (ignoreTimeScale) tween.InRealTime();
    // Calls that have run or were ended are cleared out here, at the next new one, not when they
    // end.
    std::erase_if(delayed_, [](const DelayedCall& call) { return !call.tween.Running(); });
    delayed_.push_back({target, tween});
}

void TweenControl::KillTweener(Component& target, bool complete) {
    // The object leaves the list before its tweens end, so that a completion that starts a new
    // tween on it can list it again.
    if (std::erase_if(tweened_, [&](const auto& known) { return known == &target; }) == 0) return;
    // Fades are not among these kinds, so one begun by `FadeAnfa` isn't ended here.
    for (Tweened kind : {Tweened::Position, Tweened::Scale, Tweened::Rotation, Tweened::Size}) {
        KillTweens(target, kind, complete);
    }
}

void TweenControl::KillDelayCall(Component& target, bool complete) {
    // The calls are taken out of the list first and ended afterwards: completing one can run an
    // action that calls `DelayCall`, which would change the list while it is being walked.
    std::vector<DelayedCall> killed;
    std::erase_if(delayed_, [&](const DelayedCall& call) {
        if (call.target != &target) return false;
        killed.push_back(call);
        return true;
    });
    for (const DelayedCall& call : killed)
        KillTween(call.tween, complete);
}
