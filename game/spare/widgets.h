#pragma once

#include <string>

#include "game/ui/small_widgets.h"

class Label;

class RotationSpin : public Spin {   // Over its x axis; `speed` is in degrees a second.
public:
    RotationSpin() { axis = Axis::X; }
    void OnFrame() override { Turn(speed); }
};

// Shows the text of another label.
class TextFollow : public Behaviour {
public:
    Ref<Label> textToFollow;

    void OnFrame() override;
};

// A picture that has words in it: takes the one of the player's language, such as
// "Sprite/France/logo" for the asset "logo".
class SpriteMultilanguage : public Behaviour {
public:
    std::string nameAsset;
    bool setNativeSize = false;

    void OnStart() override;
};

// Turns the hands of a clock face to the time of the device.
class RenderClockRealTimeNow : public Behaviour {
public:
    Ref<Component> kim_gio;    // The hour hand,
    Ref<Component> kim_phut;   // and that of the minutes.

    void OnStart() override;

private:
    void Show();
};

// Keeps what it is attached to when the scene changes.
class DontDestroyOnLoadComponent : public Behaviour {
public:
    void OnStart() override;
};
