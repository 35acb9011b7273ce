#pragma once

#include "engine/core/component.h"

// Attached to a label or a plate, it shows how many coins the player has, and counts up to what is
// added: `coin_chip + CurrencyBallance`.
class CurrencyBallance : public Behaviour {
public:
    void OnStart() override;
    void OnEnable() override { UpdateBalance(); }   // It may have changed while this was hidden.
    void UpdateBalance();                           // At once.

private:
    void Show(int coins);
    void OnBallanceIncreased(int value);
    Routine CountUp(int from, int to, float seconds);

    RoutineId counting_ = 0;
    int shown_ = 0;
};
