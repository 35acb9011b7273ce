/*
 * Shows what the old coins are worth now, and pays the difference when the button is touched. The
 * old balance stays in place until then, so both steps compute from the same number.
 */
#include "game/shell/home/new_version_update.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_progress.h"

SCENE_CLASS(NewVersionUpdate, Component, overlay, content, coins, message2, textGold, Agree)

namespace {

constexpr int kWorth = 5;   // Of an old coin.
constexpr float kSeconds = 0.5f;
constexpr float kVeil = 180.0f / 255;
constexpr float kOfCoins = 290;   // The height that they and their text take.

}   // namespace

void NewVersionUpdate::OnCreate() {
    const int balance = CurrencyController::GetBalance();
    textGold->SetText(Join(balance * kWorth));
    if (balance > 0) return;
    coins->Hide();
    message2->Hide();
    content->size.y -= kOfCoins;
}

void NewVersionUpdate::OnStart() {
    Input::HoldBackFor(*this);
    ScaleTo(*content, 0, kSeconds).With(Ease::OutBack).From();
    ColorAlphaTo(*overlay, kVeil, kSeconds);
}

void NewVersionUpdate::Agree() {
    // The dialog takes half a second to close, and a second touch in that time would pay again.
    if (std::exchange(isAgree_, true)) return;
    Prefs::IsConvertNewVersion = true;
    const int balance = CurrencyController::GetBalance();
    if (balance > 0) {
        // The old coins stay in the balance, so only four more are added for each: 30 shown as 150
        // means a credit of 120.
        CurrencyController::CreditBalance(balance * (kWorth - 1), VirtualCurrencyFrom::UPGRADED,
                                          VirtualCurrencyValueType::FREE);
    }
    RealtimeDBController::PostUserSaveGame();
    ScaleTo(*content, 0, kSeconds).With(Ease::InBack);
    ColorAlphaTo(*overlay, 0, kSeconds).Then([this] { Destroy(); });
}
