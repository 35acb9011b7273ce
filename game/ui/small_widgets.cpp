#include "game/ui/small_widgets.h"

#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/program.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/state/config_controller.h"

SCENE_CLASS(Spin, Behaviour, axis, speed)
SCENE_CLASS(RotationSpin, Spin)
SCENE_CLASS(TextFollow, Behaviour, textToFollow)
SCENE_CLASS(SpriteMultilanguage, Behaviour, nameAsset, setNativeSize)
SCENE_CLASS(RenderClockRealTimeNow, Behaviour, kim_gio, kim_phut)
SCENE_CLASS(FPSAndPing, Behaviour, refresh, display)
SCENE_CLASS(DontDestroyOnLoadComponent, Behaviour)

void Spin::Turn(float degreesPerSecond) {
    angle_ = std::fmod(angle_ + Clock::Delta() * degreesPerSecond, 360.0f);
    if (axis == Axis::Z) {
        Owner().rotation = angle_;
        return;
    }
    const float seen = std::cos(angle_ * std::numbers::pi_v<float> / 180);
    Owner().scale = size_ * (axis == Axis::X ? Vec2{1, seen} : Vec2{seen, 1});
}

void TextFollow::OnFrame() {
    if (textToFollow) Owner().Get<Label>()->SetText(textToFollow->GetText());
}

void SpriteMultilanguage::OnStart() {
    auto* picture = Owner().Get<Picture>();
    const std::string path =
        Join("Sprite/", EnumName(LanguageControl::instance.Current()), "/", nameAsset);
    if (!picture || !Texture::Exists(path)) return;
    picture->SetPicture(path);
    if (setNativeSize) picture->SetNativeSize();
}

void RenderClockRealTimeNow::OnStart() {
    CallEvery("Show", 0, 30, [this] { Show(); });
    Show();
}

void RenderClockRealTimeNow::Show() {
    const DateTime now = Clock::Now();
    if (kim_gio) kim_gio->rotation = 360 - static_cast<float>(now.Hour()) * 30;
    if (kim_phut) kim_phut->rotation = 360 - static_cast<float>(now.Minute()) * 6;
}

void FPSAndPing::OnFrame() {
    auto* label = Owner().Get<Label>();
    label->alpha = ConfigController::instance.isShowFPS ? 1 : 0;
    const float delta = Clock::Delta() / Program::speed;
    smoothed_ = smoothed_ == 0 ? delta : Lerp(smoothed_, delta, 0.1f);
    timer_ -= smoothed_;
    if (timer_ > 0 || smoothed_ <= 0) return;
    timer_ = refresh;
    label->SetText(DataMultiLanguage::Format(display, static_cast<int>(1 / smoothed_)));
}

void DontDestroyOnLoadComponent::OnStart() {
    Owner().SetParent(Scenes::Persistent());
}
