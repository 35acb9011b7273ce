/*
 * Keeps a booster button's stock, price, remaining time and lock in step with the stored stock and
 * the closed state given by the bar. The start, a booster change and SetClosed all end in Refresh,
 * which derives the signs anew. OnClick and OnPress share sellsFrom_, so that a quick second tap
 * doesn't buy with coins.
 */
#include "game/level_flow/boosters/booster_button.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/input/double_tap.h"
#include "engine/input/input.h"
#include "game/level_flow/boosters/acorn_master_controller.h"
#include "game/level_flow/boosters/booster.h"
#include "game/state/prefs_boosters.h"

SCENE_CLASS(BoosterButton, Button, item, picture, stock, price, time, lock, free)

namespace {

constexpr float kClosedAlpha = 0.45f;
constexpr Vec2 kStockBelow{0, -46};
constexpr Vec2 kStockAbove{32, 30};   // Where the time has its place.

}   // namespace

void BoosterButton::OnStart() {
    Button::OnStart();
    price->SetAmount(Join(Booster::Of(item).price));
    Children().back()->SetSiblingIndex(0);   // What the bar has put on it, below all signs.
    Listen(click, [this] { free->Hide(); });
    Listen(Prefs::onBoosterChanged, [this](const Prefs::BoosterChange&) { Refresh(); });
    Refresh();
}

// Who double-taps the last one hasn't seen yet that the next one costs coins.
void BoosterButton::OnPress(const Pointer& pointer) {
    Button::OnPress(pointer);
    // If the last one is used at time 10, a press before 10 + DoubleTap::kSeconds leads to no
    // click; a later one may buy.
    if (Booster::Of(item).Stock() <= 0 && Clock::Time() < sellsFrom_) Input::ForgetClick();
}

void BoosterButton::OnClick(const Pointer& pointer) {
    // Read before Button::OnClick, since the click may spend the last one and the stock would then
    // be 0 already.
    if (Booster::Of(item).Stock() > 0) sellsFrom_ = Clock::Time() + DoubleTap::kSeconds;
    Button::OnClick(pointer);
}

void BoosterButton::SetClosed(bool closed) {
    closed_ = closed;
    lock->SetActive(closed);
    if (picture) picture->alpha = closed ? kClosedAlpha : 1;
    Refresh();
}

void BoosterButton::ShowNumbers(bool shown) {
    // Works on alpha, not on the active state, because Refresh sets the latter and would bring the
    // numbers back while they are meant to be hidden.
    stock->alpha = price->alpha = time->alpha = free->alpha = shown ? 1.0f : 0.0f;
}

void BoosterButton::Refresh() {
    const int count = Booster::Of(item).Stock();
    stock->SetText(Join(count));
    stock->SetActive(count > 0);
    price->SetActive(count <= 0 && !closed_);
    time->Get<AcornMasterItemShowTime>()->ShowTimeByEvent(item);
    // Needs ShowTimeByEvent to have run, as that switches the time on or off.
    stock->position = time->ActiveSelf() ? kStockAbove : kStockBelow;
}
