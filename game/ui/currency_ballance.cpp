/*
 * Shows the coin balance on its owner's plate and label. A reduction appears at once, while an
 * increase starts a routine that counts up; `counting_` keeps its id so that the next change can
 * stop it.
 */
#include "game/ui/currency_ballance.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/plate.h"
#include "game/state/currency_controller.h"

SCENE_CLASS(CurrencyBallance, Behaviour)

void CurrencyBallance::OnStart() {
    Listen(CurrencyController::onBalanceReduce, [this] { UpdateBalance(); });
    Listen(CurrencyController::onBallanceIncreased,
           [this](int value) { OnBallanceIncreased(value); });
}

void CurrencyBallance::UpdateBalance() {
    Stop(counting_);
    Show(CurrencyController::GetBalance());
}

void CurrencyBallance::Show(int coins) {
    shown_ = coins;
    if (auto* plate = Owner().Get<Plate>()) plate->SetText(Join(coins));
    if (auto* label = Owner().Get<Label>()) label->SetText(Join(coins));
}

void CurrencyBallance::OnBallanceIncreased(int value) {
    if (!Active()) return;
    if (value <= 0) return UpdateBalance();
    int to = CurrencyController::GetBalance();
    Stop(counting_);
    // Starts from the number on show if that is higher, so it doesn't jump back: balance 150,
    // value 50 and 120 shown count from 120.
    counting_ = Run(CountUp(std::max(to - value, shown_), to, value > 100 ? 0.5f : 0.2f));
}

Routine CurrencyBallance::CountUp(int from, int to, float seconds) {
    for (float done = 0; done < 1;) {
        // Capped at 1, so the last step shows exactly `to`.
        done = std::min(done + Clock::Delta() / seconds, 1.0f);
        Show(from + static_cast<int>(done * static_cast<float>(to - from)));
        co_await Frames(1);
    }
}
