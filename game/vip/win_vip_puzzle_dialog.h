#pragma once

#include <vector>

#include "engine/core/component.h"

class Animator;
class Button;
class ConstellationCover;
class Label;
class Picture;
class Plate;
class Slider;
class WheelLetter;

// One of the four puzzles of a constellation that pay.
class PackMark : public Component {
public:
    Ref<Component> shine;
    Ref<Label> level;
    Ref<Picture> coin;
    Ref<Component> check;
    Ref<Label> amount;

    void Show(int number, int coins, bool isPassed);
    void Reach();   // By the puzzle that was just solved.
};

// Shows how a solved puzzle of the packs has filled its constellation, and leads on. By now the
// position has moved on and the coins are the player's; the panel only shows it.
class WinVipPuzzleDialog : public Component {
public:
    static inline Ref<WinVipPuzzleDialog> instance;

    Ref<Animator> content;
    Ref<Component> card;
    Ref<WheelLetter> starred;
    Ref<ConstellationCover> imgStar;
    Ref<Label> strStar;
    Ref<Label> textProgress;
    Ref<Slider> sliderVipPuzzle;
    std::vector<Ref<PackMark>> marks;
    Ref<Plate> received;
    Ref<Component> dictionaryButton;
    Ref<Button> continueButton;

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;

    void OnContinueClick();
    void OnBackHomeEndLevel();
    void OnDictionaryClick();
    void Leave();   // Fades out, and takes no more touches.

private:
    void InitUISliderVipPuzzle();
    Routine RunSliderVipPuzzle();
    void CheckEarnGift();

    bool isLastLevel_ = false;   // The newest puzzle: it fills the constellation, and may pay.
    int done_ = 0;               // Of the constellation's puzzles.
    int mark_ = -1;              // That was just reached; -1 for none.
};
