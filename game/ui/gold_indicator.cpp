/*
 * Keeps one coin counter raised while a holder is active or icons are flying to it. LiftFor notes
 * a holder and Lift raises the counter; OnFrame waits for the flights to end, drops holders that
 * are gone, and then follows the last active one or lowers the counter. Leave changes what
 * lowering means: before it the counter goes back to its old order, after it the counter also
 * slides aside and hides.
 */
#include "game/ui/gold_indicator.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/ui/plate.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(GoldIndicator, Behaviour)

namespace {

constexpr Vec2 kAside{200, 0};
constexpr float kOvershoot = 1.5f;
constexpr float kWithoutPlus = 24;   // At its right end.

}   // namespace

void GoldIndicator::OnCreate() {
    instance = this;
    MonoUtils::rightButtonGold = Owner();
    coin_ = Owner().Find("coin");
    plus_ = Owner().Find("plus");
    plusRoom_ = static_cast<Plate&>(Owner()).padding.right;
    // Taken before anything moves the counter, since both slides are reckoned from here.
    place_ = Owner().position;
}

void GoldIndicator::OnFrame() {
    if (!isUp_ || MonoUtils::HasFlights()) return;
    std::erase_if(owners_, [](const Holder& owner) { return !owner.component; });
    const auto top =
        std::ranges::find_if(owners_.rbegin(), owners_.rend(),
                             [](const Holder& owner) { return owner.component->Active(); });
    top == owners_.rend() ? Lower() : SetLeadsToShop(top->leadsToShop);
}

void GoldIndicator::LiftFor(Component& owner, bool leadsToShop) {
    // A holder that asks again moves to the top instead of standing in the list twice.
    std::erase_if(owners_, [&](const Holder& other) { return other.component == &owner; });
    owners_.push_back({owner, leadsToShop});
    Lift();
    SetLeadsToShop(leadsToShop);
}

void GoldIndicator::SetLeadsToShop(bool leads) {
    leads |= MonoUtils::IgnoreInteractable;
    Owner().interactable = leads;
    plus_->SetActive(leads);
    static_cast<Plate&>(Owner()).padding.right = leads ? plusRoom_ : kWithoutPlus;
}

bool GoldIndicator::Lift() {
    Component& counter = Owner();
    const bool comes = isLeaving_ || !counter.ActiveSelf();
    counter.interactable = MonoUtils::IgnoreInteractable;
    counter.Raise(Layer::UIEffect, 10);
    isUp_ = true;
    if (!comes) return false;
    // One that is still sliding out turns round where it is; one that was hidden starts from the
    // side.
    if (!std::exchange(isLeaving_, false)) counter.position = place_ + kAside;
    counter.Show();
    KillTweens(counter, Tweened::Position);
    MoveTo(counter, place_, 0.48f).With(Ease::OutBack, kOvershoot).OwnedBy(*this);
    return true;
}

void GoldIndicator::Lower() {
    isUp_ = false;
    MonoUtils::IgnoreInteractable = false;
    SetLeadsToShop(true);
    hasLeft_ ? SlideOut() : Owner().PutBack();
}

void GoldIndicator::Leave() {
    hasLeft_ = true;
    // While it is up, OnFrame still decides when it is no longer needed, and Lower then sees
    // `hasLeft_`.
    if (!isUp_ && Owner().ActiveSelf()) SlideOut();
}

void GoldIndicator::SlideOut() {
    isLeaving_ = true;
    KillTweens(Owner(), Tweened::Position);
    MoveTo(Owner(), place_ + kAside, 0.4f)
        .With(Ease::InBack, kOvershoot)
        .OwnedBy(*this)
        .Then([this] {
            isLeaving_ = false;
            Owner().PutBack();
            Owner().Hide();
        });
}

void GoldIndicator::PulseCoin() {
    ScaleTo(*coin_, 1.2f, 0.1f).OwnedBy(*this).Then([this] { ScaleTo(*coin_, 1, 0.05f); });
}

Vec2 GoldIndicator::CoinPosition() {
    // The counter's present distance from its place is taken off: with the counter 150 too far
    // right and the coin at 400, the answer is 250.
    if (instance)   // Also while it still comes.
        return instance->coin_->WorldPosition() + instance->place_ - instance->Owner().position;
    return Screen::Size() / 2 - Vec2{130, 56};
}
