/*
 * Adds effects of light to the wheel, and gives the test mode its own shuffle, which solves the
 * board by repeated hints, and a button that draws one answer.
 */
#include "game/play/wheel/pan.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/play/board_base.h"
#include "game/play/wheel/line_drawer.h"
#include "game/state/config_controller.h"

SCENE_CLASS(Pan, WheelBase, comboEffect, complimentEffect, cheatAnswerButton, OnCheatClick)

namespace {

constexpr float kHintPause = 0.05f;

}   // namespace

void Pan::OnCreate() {
    WheelBase::OnCreate();
    instance = this;
    cheatAnswerButton->SetActive(ConfigController::instance.finalTestMode);
}

void Pan::Shuffle() {
    // In the test mode the exchange sets the flag and returns its old value, so the routine starts
    // only if the flag was off, and further shuffles don't start a second one beside it.
    if (!ConfigController::instance.finalTestMode)
        WheelBase::Shuffle();
    else if (!std::exchange(BoardBase::current->isHintNotSubtractionCoin, true))
        ShowHint();
}

void Pan::ShowHint() {
    Run(HintNext());
}

Routine Pan::HintNext() {
    // Checked again before each pause, so the hints end once the level is complete.
    while (BoardBase::current && !BoardBase::current->LevelComplete()) {
        co_await Seconds(kHintPause);
        BoardBase::current->HintClick();
    }
}

void Pan::OnCheatClick() {
    LineDrawer::instance->CheatAnswer();
}

void Pan::ShowComboEffect(bool shown) {
    comboEffect->SetActive(shown);
    if (shown) ScaleTo(*dishImage, 1.05f, 0.2f).Repeat(2, true);
}

void Pan::PauseEffectComboEndLevel() {
    // Ends the looping but leaves the effect active, unlike ShowComboEffect(false), which switches
    // it off.
    comboEffect->loops = false;
}

void Pan::ShowComplimentEffect() {
    complimentEffect->Play();
}
