#pragma once

#include "game/ui/my_button.h"

// The switches for what the player hears and feels: `toggle_row sound + ButtonSoundToggle`.
class ButtonSoundToggle : public TButton {
public:
    void OnStart() override;
    void OnSwitched() override;
};

class ButtonMusicToggle : public TButton {
public:
    void OnStart() override;
    void OnSwitched() override;
};

class ButtonHapticFeedBackToggle : public TButton {
public:
    void OnStart() override;
    void OnSwitched() override;
};
