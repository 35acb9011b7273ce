#pragma once

#include "game/play/wheel_base.h"

class Button;
class Particles;

// The wheel of the main levels. Each level keeps its letter order until the player shuffles it.
class Pan : public WheelBase {
public:
    static inline Ref<Pan> instance;

    Ref<Particles> comboEffect;        // Around the dish, while the player finds word after word.
    Ref<Particles> complimentEffect;   // With a word of praise.
    Ref<Button> cheatAnswerButton;     // Only in the test mode: draws the next answer.

    const ModeRules& Rules() const override { return kMainRules; }
    void OnCreate() override;

    // In the test mode it fills the board with hints instead.
    void Shuffle() override;
    void ShowHint();
    void OnCheatClick();

    void ShowComboEffect(bool shown) override;
    void PauseEffectComboEndLevel() override;
    void ShowComplimentEffect();

protected:
    std::vector<int> StoredOrder() const override;
    void StoreOrder(const std::vector<int>& order) override;

private:
    Routine HintNext();
};
