/*
 * Runs a small card in two steps that are awaited in turn: Open brings it in and holds it for
 * reading, then PayAndClose books the coins and lets them fly while the card shrinks. `coins` has
 * to be set before Open writes it.
 */
#include "game/level_flow/quick_break.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(QuickBreak, Component, content, starPosition, amount, coins)

namespace {

constexpr float kReading = 1.5f;    // Seconds.
constexpr float kLanding = 0.75f;   // The coins are at their counter before it leaves.

}   // namespace

Routine QuickBreak::Open() {
    amount->SetText(Join("+", coins));
    if (coins == 1) starPosition->SetPicture("icons/coin");
    Show();
    FadeTo(*this, 0, 0.5f).From();
    ScaleTo(*content, 0.7f, 0.35f).From().With(Ease::OutBack);
    co_await Seconds(kReading);
}

Routine QuickBreak::PayAndClose() {
    const int ticket =
        CurrencyController::Owe({.amount = coins, .from = VirtualCurrencyFrom::QUICK_BREAK});
    MonoUtils::MoveGolds(ticket, {.from = starPosition->WorldPosition()});
    ScaleTo(*content, 0, 0.25f).With(Ease::InBack);
    // The fade takes 0.5 s and the wait below 0.75 s, so the card is hidden before the routine
    // ends.
    FadeTo(*this, 0, 0.5f).Then([this] { Hide(); });
    co_await Seconds(kLanding);
}
