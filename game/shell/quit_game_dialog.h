#pragma once

#include "game/shell/yes_no_dialog.h"

// The back key at home: leave the game?
class QuitGameDialog : public YesNoDialog {
public:
    void Quit();
    void Continue();
};
