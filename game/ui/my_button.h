#pragma once

#include "engine/ui/button.h"

// Attached to a button, it gives each press the click sound: `green_button next + MyButton`.
class MyButton : public Behaviour {
public:
    Ref<Button> button;   // None when it is attached to something else.

    void OnStart() override;
    virtual void OnButtonClick();
};

// The same for a toggle, with a task that follows each switch by the player.
class TButton : public MyButton {
public:
    bool IsOn() const;
    void SetIsOn(bool on);

    void OnStart() override;
    virtual void OnSwitched() {}   // Its new state shows already.

protected:
    static void UseHaptic();
};
