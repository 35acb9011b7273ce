/*
 * Spin adds to an angle every frame and shows it as a rotation or a flip; FPSAndPing averages
 * frame times and writes the rate into its owner's label now and then.
 */
#include "game/ui/small_widgets.h"

#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/program.h"
#include "game/locale/data_multi_language.h"
#include "game/state/config_controller.h"

SCENE_CLASS(Spin, Behaviour, axis, speed)
SCENE_CLASS(FPSAndPing, Behaviour, refresh, display)

void Spin::Turn(float degreesPerSecond) {
    angle_ = std::fmod(angle_ + Clock::Delta() * degreesPerSecond, 360.0f);
    if (axis == Axis::Z) {
        Owner().rotation = angle_;
        return;
    }
    // At 60 degrees the picture is half as wide or high, at 90 it vanishes, at 180 it is mirrored.
    const float seen = std::cos(angle_ * std::numbers::pi_v<float> / 180);
    Owner().scale = size_ * (axis == Axis::X ? Vec2{1, seen} : Vec2{seen, 1});
}

void FPSAndPing::OnFrame() {
    auto* label = Owner().Get<Label>();
    label->alpha = ConfigController::instance.isShowFPS ? 1 : 0;
    const float delta = Clock::Delta() / Program::speed;
    // The first frame counts in full, later ones by a tenth: 0.02 followed by 0.03 gives 0.021,
    // shown as 47.
    smoothed_ = smoothed_ == 0 ? delta : Lerp(smoothed_, delta, 0.1f);
    timer_ -= smoothed_;
    if (timer_ > 0 || smoothed_ <= 0) return;
    timer_ = refresh;
    label->SetText(DataMultiLanguage::Format(display, static_cast<int>(1 / smoothed_)));
}
