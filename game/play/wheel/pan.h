#pragma once

#include "game/play/wheel/wheel_base.h"

class Button;
class Particles;

// The wheel as it is seen: with light round it while all goes well, and the test mode's button.
class Pan : public WheelBase {
public:
    static inline Ref<Pan> instance;

    Ref<Particles> comboEffect;        // Around the dish, while the player finds word after word.
    Ref<Particles> complimentEffect;   // With a word of praise.
    Ref<Button> cheatAnswerButton;     // Only in the test mode: draws the next answer.

    void OnCreate() override;

    // In the test mode it fills the board with hints instead.
    void Shuffle() override;
    void ShowHint();
    void OnCheatClick();

    void ShowComboEffect(bool shown) override;
    void PauseEffectComboEndLevel() override;
    void ShowComplimentEffect();

private:
    Routine HintNext();
};
