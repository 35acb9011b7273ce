/*
 * Runs the countdown of one question. Prepare sets the length and shows it, Start lets OnFrame
 * count, and onTimeUp fires once the whole time has passed.
 */
#include "game/trivia/mini_game_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/ui/colors.h"

SCENE_CLASS(MiniGameController, Plate, ring, timeImg)

namespace {

constexpr int kLastSeconds = 3;
constexpr Color kHurry = Color::Hex(0xC8382E);

}   // namespace

void MiniGameController::Prepare(int seconds) {
    seconds_ = static_cast<float>(seconds);
    passed_ = 0;
    ShowSeconds();
}

void MiniGameController::OnFrame() {
    if (!runs_) return;
    passed_ = std::min(1.0f, passed_ + Clock::Delta() / seconds_);
    ShowSeconds();
    if (passed_ < 1) return;
    // Stopped before the signal, so that a listener may call Start again and the signal isn't
    // repeated on the next frame.
    runs_ = false;
    onTimeUp();
}

void MiniGameController::ShowSeconds() {
    timeImg->amount = passed_;
    // Rounded up, so that 00:00 appears only when the time is really over: 0.2 seconds left still
    // read as 1.
    const int left = static_cast<int>(std::ceil(seconds_ * (1 - passed_)));
    // The cover moves on each call, but text, colours and the punch change only with the whole
    // second.
    if (std::exchange(shown_, left) == left) return;
    SetText(Join("00:", left < 10 ? "0" : "", left));
    textColor = left <= kLastSeconds ? kHurry : Colors::Ink;
    ring->color = left <= kLastSeconds ? kHurry : Color{};
    if (left <= kLastSeconds && left > 0) PunchScale(*this, 0.12f, 0.4f, 3);
}
