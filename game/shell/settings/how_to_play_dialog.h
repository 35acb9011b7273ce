#pragma once

#include "game/shell/dialog.h"

class GuideControllerQZ;
class WheelLetter;

// A hand draws a word on a small wheel, again and again.
class HowToPlayDialog : public Dialog {
public:
    Ref<Picture> dish;
    Ref<Component> letters;   // In the wheel's own units.

    void OnEnable() override;
    void OnStart() override;
    void Close() override;

private:
    void ShowLetters();

    std::vector<Ref<WheelLetter>> word_;   // In its order.
    Ref<GuideControllerQZ> hand_;
};
