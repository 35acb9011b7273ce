/*
 * Runs timed changes on the live scene: values, colours' alpha, scales, positions, counted labels
 * and curved flights. The plain ones hand a setter to `ValueToByTime`, which runs the coroutine
 * `ValueTo` on `Scene()`; each setter holds a `Ref` and tests it, so the clock runs on and `done`
 * still comes when the target has gone. The curved ones build a path for `MoveAlong` instead, and
 * count the time to `done` separately. `WriteCustomBackground` stands apart: it encodes and writes
 * a picture through `Worker`.
 */
#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/worker.h"
#include "engine/draw/image.h"
#include "engine/draw/label.h"
#include "engine/store/files.h"
#include "engine/ui/slider.h"
#include "game/state/cutils.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "game/ui/effects/moveable_object.h"
#include "game/ui/mono_utils.h"
#include "game/ui/resolution_fixed3d.h"

// The motions over time of `MonoUtils`.

namespace {

constexpr Log kLog{"MonoUtils"};
constexpr float kLegsBend = -1.3f;   // World units, as is the next one.
constexpr float kArcheryBend = -2;

using Task = MonoUtils::Task;

// The tween moves the target, but the time to `done` is counted by the scene. Hanging `done` on
// the tween would tie it to the target's life.
void MoveThrough(Component& target, Vec2 middle, Vec2 end, float time, int smoothPoints,
                 Task done) {
    // The start is read here, so the target must already stand where the flight begins.
    const std::array way{target.WorldPosition(), middle, end};
    MoveAlong(target, SmoothPath(way, smoothPoints), time).With(Ease::OutSine);
    MonoUtils::Scene().After(time, [done = std::move(done)] {
        if (done) done();
    });
}

}   // namespace

// The parameters are taken by value because a coroutine keeps its own copies of them; references
// could dangle after the first `co_await`.
Routine MonoUtils::ValueTo(std::function<void(float)> valueOut, float start, float end, float time,
                           Task done) {
    for (float passed = 0; passed < 1;) {
        // A share of the way from 0 to 1, not seconds. With a time of 2 and frames of 0.5 it goes
        // 0.25, 0.5, 0.75, 1. The cap makes a long last frame stop at the end value, and a time of
        // 0 goes there in one step without dividing by it.
        passed = time > 0 ? std::min(passed + Clock::Delta() / time, 1.0f) : 1;
        if (valueOut) valueOut(Lerp(start, end, passed));
        co_await Frames(1);
    }
    if (done) done();
}

void MonoUtils::ValueToByTime(std::function<void(float)> valueOut, float start, float end,
                              float time, Task done) {
    Scene().Run(ValueTo(std::move(valueOut), start, end, time, std::move(done)));
}

// The time stands before start and end here, but after them in `FadeCanvasGroup`. All three are
// floats, so the compiler accepts them in the wrong order.
void MonoUtils::HideCanvasByTime(Component& group, float time, float start, float end, Task done) {
    ValueToByTime(
        [group = Ref(&group)](float alpha) {
            if (group) group->alpha = alpha;
        },
        start, end, time, std::move(done));
}

void MonoUtils::ChangingSlider(Slider& slider, float start, float end, float time, Task done) {
    ValueToByTime(
        [slider = Ref(&slider)](float value) {
            if (slider) slider->SetValue(value);
        },
        start, end, time, std::move(done));
}

void MonoUtils::ScaleByTime(Component& target, Vec2 scale, float time, Task done) {
    ValueToByTime(
        [target = Ref(&target), from = target.scale, scale](float passed) {
            if (target) target->scale = Lerp(from, scale, passed);
        },
        0, 1, time, std::move(done));
}

void MonoUtils::MoveByTime(Component& target, Vec2 world, float time, Task done) {
    ValueToByTime(
        [target = Ref(&target), from = target.WorldPosition(), world](float passed) {
            if (target) target->SetWorldPosition(Lerp(from, world, passed));
        },
        0, 1, time, std::move(done));
}

void MonoUtils::MoveByPathAndTime(Component& target, Vec2 world, float time, Task done) {
    const float bend = kLegsBend * ResolutionFixed3D::WorldUnit();
    const Vec2 middle = CUtils::GetMiddlePoint(target.WorldPosition(), world, bend);
    ValueToByTime(
        [target = Ref(&target), from = target.WorldPosition(), middle, world](float passed) {
            if (!target) return;
            // Two straight legs with half of the time for each, whatever their lengths. At 0.25
            // the target is halfway to the middle, at 0.75 halfway from there to the end. At 0.5
            // the second leg starts exactly at the middle, so nothing jumps.
            target->SetWorldPosition(passed < 0.5f ? Lerp(from, middle, passed * 2)
                                                   : Lerp(middle, world, passed * 2 - 1));
        },
        0, 1, time, std::move(done));
}

void MonoUtils::ChangeText(Label& label, int start, int end, float time, float delay, Task done) {
    // Captured by value, since with a delay it runs long after this call has returned. Until then
    // the label keeps its old text; `start` isn't shown first.
    auto count = [=, label = Ref(&label)] {
        ValueToByTime(
            [label](float value) {
                // The cast cuts off the fraction: on the way from 0 to 10, a value of 5.9 shows 5,
                // and 10 comes only with the last step.
                if (label) label->SetText(Join(static_cast<int>(value)));
            },
            static_cast<float>(start), static_cast<float>(end), time, done);
    };
    if (delay > 0) {
        Scene().After(delay, count);
    } else {
        count();
    }
}

void MonoUtils::WaitEndFame(Task done) {
    struct Wait {
        // A static function with a parameter, not a capturing lambda: the coroutine owns its
        // parameter, while captures would die with the lambda object.
        static Routine ForFrame(Task done) {
            co_await EndOfFrame();
            // Called without a test, so `done` must hold a function here.
            done();
        }
    };
    Scene().Run(Wait::ForFrame(std::move(done)));
}

void MonoUtils::MoveCurve(Component& target, Vec2 world, float time, Task done, float deta, int dir,
                          int smoothPoints) {
    // The signs of `deta` and `dir` multiply: 0.4 with -1 gives -0.4 world units, the other side
    // of the straight way.
    const float bend = deta * static_cast<float>(dir) * ResolutionFixed3D::WorldUnit();
    MoveThrough(target, CUtils::GetMiddlePoint(target.WorldPosition(), world, bend), world, time,
                smoothPoints, std::move(done));
}

void MonoUtils::MoveArcheryByPaths(Component& target, Vec2 world, float time, Task done) {
    // A negative `deta` with the default `dir` of 1, so the arc goes to the right.
    MoveCurve(target, world, time, std::move(done), kArcheryBend);
}

Routine MonoUtils::MoveArcheryByPath(Ref<Component> archery, Vec2 world, float time, Task done) {
    // No `done` is passed on, because this routine calls it itself after the wait. A target that
    // has gone skips only the flight, not the wait.
    if (archery) MoveArcheryByPaths(*archery, world, time);
    co_await Seconds(time);
    if (done) done();
}

void MonoUtils::MoveArcheryByPathsWithDirection(Component& target, Vec2 world, float time, int dir,
                                                Task done) {
    // Whatever isn't 1 counts as -1, so a `dir` of 0 still bends.
    MoveCurve(target, world, time, std::move(done), kArcheryBend, dir == 1 ? 1 : -1);
}

void MonoUtils::MoveBTF(Component& target, Vec2 world, float time, Task done) {
    // Without a bend the middle point lies on the straight way.
    MoveCurve(target, world, time, std::move(done), 0);
}

Component& MonoUtils::MoveCurve(std::string_view layout, Component* parent, const Curve& way) {
    const float unit = ResolutionFixed3D::WorldUnit();
    const Vec2 middle = CUtils::GetMiddlePoint(way.from, way.to, way.curve * unit);
    std::vector points{way.from, middle, way.to};
    if (way.hasOffset) {
        // Goes between the start and the middle, with half the bend, so the order is start, extra
        // point, middle, end.
        points.insert(points.begin() + 1,
                      CUtils::GetMiddlePoint(way.from, middle, way.curve * unit / 2));
    }
    if (way.smooth) points = SmoothPath(points, way.smooth);

    Component& flying = (parent ? *parent : Scene()).Spawn(layout);
    flying.SetWorldPosition(way.from);
    flying.scale = {way.startScale, way.startScale};
    // The time follows from the length of the finished path, so a stronger bend takes longer at
    // the same speed: 40 world units at speed 20 take 2 seconds.
    MoveAlong(flying, points, PathLength(points) / (way.speed * unit))
        .With(Ease::OutSine)
        .Then([&flying] {
            // A layout without this interface stays where it landed; nothing here destroys it.
            if (auto* landing = flying.Get<IMoveableObject>()) landing->OnMoveComplete();
        });
    if (way.startScale != way.endScale) {
        // Timed by the straight distance, not the path, so on a bent way the scaling is over
        // before the landing.
        ScaleTo(flying, way.endScale, Distance(way.from, way.to) / (way.speed * unit));
    }
    return flying;
}

void MonoUtils::WriteCustomBackground(std::shared_ptr<const Image> picture,
                                      std::function<void(bool, std::string)> done) {
    auto answer = [done = std::move(done)](bool success, const std::string& message) {
        if (done) done(success, message);
    };
    if (!picture || picture->Empty()) {
        kLog.Error("Texture is null!");
        // This answer comes within the call itself, before it returns; the others come through
        // `Worker`.
        return answer(false, "Texture is null");
    }
    // Its copy of the shared pointer keeps the picture alive until it has been encoded, even if
    // the caller lets go of it.
    const auto write = [picture] {
        return Files::Write(AssetBundleController::CustomFile(), picture->ToPng());
    };
    Worker::Ask(write, [answer](bool written) {
        const std::string file = AssetBundleController::CustomFile().string();
        if (written) {
            answer(true, "");
            kLog.Info("Custom background saved successfully at: ", file);
        } else {
            kLog.Error("Failed to save custom background: ", file);
            answer(false, "the file can't be written");
        }
    });
}
