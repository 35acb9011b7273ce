#pragma once

#include "game/ui/my_button.h"

class ButtonPlay : public MyButton {
public:
    int gotoIndex = 1;

    void OnButtonClick() override;
};

class ButtonRate : public MyButton {   // Notes that the player has rated the game.
public:
    void OnButtonClick() override;
};

// These two open addresses of the settings.
class ButtonMoreGames : public MyButton {
public:
    void OnButtonClick() override;
};
class ButtonFacebookPage : public MyButton {
public:
    void OnButtonClick() override;
};
