#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/play/levels/game_level.h"
#include "game/play/mode_rules.h"

class Label;

// The letter wheel of every mode. A mode's own class says where its letter order is stored.
class WheelBase : public Component {
public:
    static inline Ref<WheelBase> current;   // Of the running scene, whatever its mode.

    virtual const ModeRules& Rules() const = 0;

    void Load(const GameLevel& level);
    void Shuffle();
    void HideShowPan(float delay, float alpha);
    virtual void ShowComboEffect(bool shown) = 0;
    virtual void PauseEffectComboEndLevel() = 0;
    void ShowComplimentEffect();
    virtual void ShrinkLetters() = 0;   // At the level's end, within 0.5 s.

    // By the letter's place in the level's word.
    const std::vector<Ref<Label>>& LetterTexts() const { return letterTexts_; }
    const std::vector<int>& Indexes() const { return indexes_; }   // The letter on each slot.
    Vec2 SlotPosition(int slot) const;                             // In the world.

protected:
    virtual std::vector<int> StoredOrder() const { return {}; }
    virtual void StoreOrder(const std::vector<int>& /*order*/) {}

    std::vector<Ref<Label>> letterTexts_;
    std::vector<int> indexes_;
};
