/*
 * Keeps the button of the wheel in step with the stock of spins and the connection. OnStart
 * listens to both and shows them once itself, since the signals only tell of changes. A repeating
 * call turns the picture while spins are left.
 */
#include "game/monetization/spin/spin_button.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/state/currency_kinds.h"
#include "game/state/prefs_boosters.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(SpinButton, Behaviour)

namespace {

constexpr int kMostShown = 9;
constexpr float kPause = 4;   // Seconds, as is the next one.
constexpr float kTurning = 1.1f;

}   // namespace

void SpinButton::OnStart() {
    Listen(Prefs::onBoosterChanged, [this](const Prefs::BoosterChange& change) {
        if (change.kind == VirtualCurrencyNameType::SPIN) UpdateNumSpin();
    });
    Listen(InternetConnectionManager::OnInternetConnectionChanged,
           [this](bool) { ShowConnection(); });
    ShowConnection();
    UpdateNumSpin();
}

void SpinButton::ShowConnection() {
    using enum FeatureButton::State;
    // The cast isn't checked: this may only be attached to a FeatureButton.
    auto& button = static_cast<FeatureButton&>(Owner());
    button.SetState(InternetConnectionManager::IsConnectedToInternet() ? Open : Offline);
}

void SpinButton::UpdateNumSpin() {
    const int spins = Prefs::NumLuckySpin;
    auto& button = static_cast<FeatureButton&>(Owner());
    // 9 is shown as "9", 10 and more as "9+".
    button.ShowNews(spins > 0, spins > kMostShown ? Join(kMostShown, '+') : Join(spins));
    if (spins == 0) {
        CancelCalls("Turn");
    } else if (!HasCall("Turn")) {
        CallEvery("Turn", kPause, kPause, [this] {
            Component& picture = *static_cast<FeatureButton&>(Owner()).icon;
            // The last turn ended at 360, which looks the same as 0; from there the next would
            // have no way to go.
            picture.rotation = 0;
            RotateTo(picture, 360, kTurning).With(Ease::InOutCubic);
        });
    }
}
