/*
 * Shows how far a collection has come, as a number and a bar that count up from zero together.
 * When the count ends at the target, the gift lights up and jumps.
 */
#include "game/events/event_progress.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/slider.h"

SCENE_CLASS(EventProgress, Component, count, bar, thing, gift, light)

namespace {

constexpr float kCounting = 0.7f;   // Seconds.

}   // namespace

void EventProgress::SetThing(PicturePath picture) {
    thing->SetPicture(std::move(picture));
}

void EventProgress::SetGift(PicturePath picture) {
    gift->SetPicture(std::move(picture));
}

void EventProgress::SetSteps(int steps) {
    bar->steps = steps;
}

void EventProgress::CountUp(int items, int target) {
    // 45 of 40 is shown as 40/40. The target must not be negative, as std::clamp needs its bounds
    // in order.
    const int shown = std::clamp(items, 0, target);
    // An earlier count would otherwise go on writing its own numbers into this one.
    KillTweens(*this, Tweened::Value);
    light->Hide();
    ValueTo(*this, 0, static_cast<float>(shown), kCounting, [this, target](float value) {
        Write(value, target);
    }).Then([this, shown, target] {
        if (shown < target) return;
        light->Show();
        PunchScale(*gift, 0.15f, 0.4f, 6, 0.5f);
    });
}

void EventProgress::Write(float items, int target) {
    // The text rounds while the bar glides: at 26.6 it reads "27/40".
    count->SetText(Join(std::lround(items), '/', target));
    bar->max = static_cast<float>(target);
    bar->SetValue(items);
}
