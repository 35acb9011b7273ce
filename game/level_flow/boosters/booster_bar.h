#pragma once

#include "engine/core/component.h"
#include "game/level_flow/boosters/booster_button.h"

class Hint;
class TargetPanel;

// The boosters at the right of a board, in every mode: hint, target and rocket. What the player has
// not reached yet, and how it is introduced, is up to the mode's rules.
class BoosterBar : public Component {
public:
    Ref<BoosterButton> buttonHint;
    Ref<BoosterButton> buttonPickUp;
    Ref<BoosterButton> buttonPowUp;
    Ref<Hint> lampHint;

    void OnStart() override;
    void InitToastLock();   // Shows what the player has reached.

    // Opened by the newest level. It comes in, with a first one for free, and says what it does.
    bool IsNew(ItemName item) const;
    void Introduce(ItemName item);

    void OnHintClick();
    void OnTargetClick();
    void OnRocketClick();
    bool CloseTarget();   // False: no square is being chosen.

private:
    BoosterButton& ButtonOf(ItemName item) const;
    bool TellsClosed(const BoosterButton& button) const;

    Ref<TargetPanel> targetPanel_;
};
