#include "game/level_flow/quick_break.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(QuickBreak, Component, content, starPosition)

namespace {

constexpr int kCoins = 3;   // As the layout says.

}   // namespace

void QuickBreak::Open() {
    Show();
    FadeTo(*this, 0, 0.5f).From();
    ScaleTo(*content, 0.7f, 0.35f).From().With(Ease::OutBack);
}

void QuickBreak::PayAndClose(std::function<void()> done) {
    const int ticket =
        CurrencyController::Owe({.amount = kCoins, .from = VirtualCurrencyFrom::QUICK_BREAK});
    CallLater("Close", 0.5f, [this, ticket, done = std::move(done)] {
        MonoUtils::MoveGolds(ticket, {.from = starPosition->WorldPosition(), .credited = done});
        ScaleTo(*content, 0, 0.25f).With(Ease::InBack);
        FadeTo(*this, 0, 0.5f).Then([this] { Hide(); });
    });
}
