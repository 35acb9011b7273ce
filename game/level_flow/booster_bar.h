#pragma once

#include "engine/core/component.h"

class Button;
class Hint;
class Plate;

// The boosters at the right of a board, with their stock or price. So far the hint; target and
// rocket have their place above it.
class BoosterBar : public Component {
public:
    Ref<Button> buttonHint;
    Ref<Hint> lampHint;
    Ref<Plate> numHint;       // How many there are,
    Ref<Plate> numGoldHint;   // or else their price.

    void OnStart() override;
    void InitToastLock();          // Shows what the player has reached.
    void RefressNumBerAllItem();   // After any change of a stock.
    void OnHintClick();
};
