#include "game/ui/gold_indicator.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/shell/base_controller.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(GoldIndicator, Behaviour)

namespace {

constexpr Vec2 kAside{200, 0};
constexpr float kOvershoot = 1.5f;

}   // namespace

void GoldIndicator::OnCreate() {
    instance = this;
    MonoUtils::rightButtonGold = Owner();
    coin_ = Owner().Find("coin");
    place_ = Owner().position;
}

bool GoldIndicator::Lift(bool needMove) {
    Component& counter = Owner();
    counter.interactable = MonoUtils::IgnoreInteractable;
    counter.Raise(Layer::UIEffect, 10);
    const bool turnsRound = std::exchange(isLeaving_, false);
    if (counter.ActiveSelf() && !needMove && !turnsRound) {
        isUp_ = true;
        return false;
    }
    hasSlidIn_ = needMove || turnsRound || IsWinPanelOpen();
    isUp_ = !hasSlidIn_;
    counter.Show();
    if (!hasSlidIn_) return false;
    KillTweens(counter, Tweened::Position);
    if (!turnsRound) counter.position = place_ + kAside;
    MoveTo(counter, place_, 0.48f).With(Ease::OutBack, kOvershoot).OwnedBy(*this).Then([this] {
        isUp_ = true;
    });
    return true;
}

void GoldIndicator::Lower() {
    if (!isUp_) return;
    isUp_ = false;
    MonoUtils::IgnoreInteractable = false;
    Component& counter = Owner();
    counter.interactable = true;
    if (!hasSlidIn_) return counter.PutBack();
    hasSlidIn_ = false;
    isLeaving_ = true;
    KillTweens(counter, Tweened::Position);
    MoveTo(counter, place_ + kAside, 0.4f)
        .With(Ease::InBack, kOvershoot)
        .OwnedBy(*this)
        .Then([this] {
            isLeaving_ = false;
            Owner().position = place_;
            Owner().PutBack();
            if (IsWinPanelOpen()) Owner().Hide();
        });
}

void GoldIndicator::PulseCoin() {
    ScaleTo(*coin_, 1.2f, 0.1f).OwnedBy(*this).Then([this] { ScaleTo(*coin_, 1, 0.05f); });
}

bool GoldIndicator::IsWinPanelOpen() {
    auto* scene = BaseController::Live();
    return scene && scene->IsWinPanelOpen();
}

Vec2 GoldIndicator::CoinPosition() {
    if (instance)   // Also while it still comes.
        return instance->coin_->WorldPosition() + instance->place_ - instance->Owner().position;
    return Screen::Size() / 2 - Vec2{130, 56};
}
