#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/play/levels/game_level.h"
#include "game/play/mode_rules.h"
#include "game/play/wheel/wheel_order.h"

class DrawerBase;
class Picture;
class WheelLetter;

// The letter wheel of every mode: letters on a circle, slot 0 on top and the others anticlockwise.
// The board says by which rules, and keeps their order.
class WheelBase : public Component {
public:
    static inline Ref<WheelBase> current;   // Of the running scene, whatever its mode.

    Ref<Picture> dishImage;
    Ref<Component> centerPoint;   // Holds the letters. Lengths in it are the wheel's own.
    Ref<DrawerBase> drawer;

    void OnCreate() override;
    void Load(const GameLevel& level);   // The letters come half a second later.
    virtual void Shuffle();
    void HideShowPan(float delay, float alpha);
    void ShrinkLetters();   // At the level's end, within 0.5 s.

    virtual void ShowComboEffect(bool /*shown*/) {}
    virtual void PauseEffectComboEndLevel() {}

    WheelLetter& LetterAt(int slot) const;
    Vec2 SlotPosition(int slot) const;   // In the world.
    std::string Spell(const std::vector<int>& slots) const;
    // Those that spell this word, each once; none when it can't be drawn here.
    std::vector<Ref<WheelLetter>> LettersOf(std::string_view word) const;

    // The crude words around a wheel with these entries, in the level's language.
    static WheelOrder::Dirt CrudeOn(std::vector<std::string> entries);

    // By the letter's place in the level's word.
    const std::vector<Ref<WheelLetter>>& LetterTexts() const { return letterTexts_; }
    const std::vector<int>& Indexes() const { return indexes_; }   // The letter on each slot.

protected:
    // What lies on the wheel, in upper case. Packs have pieces of several letters.
    virtual std::vector<std::string> Entries(const GameLevel& level) const;

private:
    static const ModeRules& Rules();
    void DelayLoad();
    void MarkLetter();

    std::vector<std::string> entries_;
    WheelOrder::Dirt crude_;
    std::vector<Ref<WheelLetter>> letterTexts_;
    std::vector<int> indexes_;
    std::vector<Vec2> letterLocalPositions_;   // Of the slots.
};
