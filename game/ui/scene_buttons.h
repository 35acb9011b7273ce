#pragma once

#include "game/shell/dialog_controller.h"
#include "game/ui/my_button.h"

// Buttons that do one thing wherever a layout puts them, in place of a plain MyButton:
//     coin_chip + ButtonOpenDialog { dialogType: Shop }

class ButtonOpenDialog : public MyButton {
public:
    DialogType dialogType{};
    DialogShow dialogShow = DialogShow::REPLACE_CURRENT;
    bool isOnSceneDaily = false;   // Doesn't vibrate there.

    void OnButtonClick() override;
};

class ButtonPause : public MyButton {   // Opens the settings.
public:
    void OnButtonClick() override;
};

class ButtonGotoScene : public MyButton {
public:
    int sceneIndex = 0;
    bool useKeyCode = false;   // The back key does the same while no dialog is open.
    bool isOnSceneDaily = false;

    void OnFrame() override;
    void OnButtonClick() override;
};

// Reminders, as far as the system lets the game send any: else it leads to the system's settings.
class ButtonNotificationToggle : public TButton {
public:
    void OnStart() override;
    void OnSwitched() override;
    void OnPause() override { Update(); }
    void OnResume() override { Update(); }

private:
    void Update();
};
