/*
 * Dresses a month's gift for its state. Init has to come before SetState, which builds the
 * picture's name from step_.
 */
#include "game/daily/month_gift.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/ui/colors.h"

SCENE_CLASS(MonthGift, Button, glow, box, noti, target, taken)

namespace {

constexpr Color kReady = Colors::Ink;
constexpr Color kAhead = Colors::Soft;
constexpr float kBreathes = 0.9f;   // Seconds.

}   // namespace

void MonthGift::Init(int step, int butterflies) {
    step_ = step;
    target->SetText(Join(butterflies));
}

void MonthGift::SetState(State state) {
    // state_ is empty at first, so the first call always gets through, even with Ahead.
    if (state_ == state) return;
    state_ = state;
    const bool isReady = state == State::Ready, isTaken = state == State::Taken;
    // Step 0 shows ui/month_gift_1, and ui/month_gift_1_open once taken.
    box->SetPicture(Join("ui/month_gift_", step_ + 1, isTaken ? "_open" : ""));
    target->color = isReady ? kReady : kAhead;
    target->SetActive(!isTaken);
    taken->SetActive(isTaken);
    noti->SetActive(isReady);
    glow->SetActive(isReady);
    // A breathing box is stopped at any size up to 1.07, so its scale is set back too.
    KillTweens(*box);
    box->scale = {1, 1};
    if (isReady) ScaleTo(*box, 1.07f, kBreathes).With(Ease::InOutSine).Repeat(-1, true);
}
