#pragma once

#include <vector>

#include "game/shell/dialog.h"
#include "game/trivia/mini_game_event.h"

class Particles;
class Plate;
class Slider;

// The landmarks of the trivia event: how far the runs have led, and the gift wheel. What is won or
// passed is stored and owed before it is shown (`MiniGameEvent`).
class MiniGameDialog : public Dialog {
public:
    Ref<Plate> durationTxt;
    Ref<Slider> sliderMiniGame;
    std::vector<Ref<Component>> landmarks;
    Ref<Label> nextMilestoneTxt;
    Ref<Button> btnPlay;

    Ref<Component> gifts;
    Ref<PrizeWheel> wheel;
    Ref<Component> spinRayBlockObj;   // Lies on the wheel while there is no spin.
    Ref<Button> spinBtn;
    Ref<Plate> spins;
    Ref<Component> spinInforGiftObj;
    Ref<Picture> giftIcon;
    Ref<Label> spinInforGiftTxt;
    Ref<Particles> confetti;

    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    void Close() override;

    void PlayMiniGame();
    void RunAnimSpin();

private:
    Routine ShowRuns(MiniGameEvent::Advance advance);
    Routine UnlockWheel(int landmark);
    Routine TurnWheel(MiniGameEvent::Gift gift);
    void CountdownTime();
    void LoadSpin();
    void ShowEnd();
    void SetBusy(bool busy);
    int Passed() const;   // Landmarks.

    bool isBusy_ = false;
    int ticket_ = 0;   // Of what is still to fly.
};
