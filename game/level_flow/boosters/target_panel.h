#pragma once

#include "game/ui/guides/guide_veil.h"

class Button;
class BoosterButton;
class Cell;

// The target: the player taps a hidden square, an arrow flies there, and its letter is seen. It is
// paid with that tap, and closes by itself when all has been seen.
class TargetPanel : public GuideVeil {
public:
    Ref<Component> marks;
    Ref<Button> closeButton;

    void Choose(BoosterButton& button, bool isFirst);   // The first time a hand lies on a square.
    void OnCloseTargetPanel();

    void OnStart() override;
    void Arrange() override;
    void OnDisable() override;

private:
    struct Marked {
        Ref<Component> mark;
        Ref<Cell> cell;
    };

    void CellClick(int square);
    Routine Shoot(int square);

    std::vector<Marked> marked_;
    Ref<BoosterButton> button_;
};
