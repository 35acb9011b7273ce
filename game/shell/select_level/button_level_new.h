#pragma once

#include "engine/core/component.h"

class Button;
class PlaySign;

// A level of the current chapter, in a grid: its number follows from its place among its siblings.
class ButtonLevelNew : public Component {
public:
    Ref<Button> button;
    Ref<PlaySign> play;
    Ref<Component> finished;
    Ref<Component> btn_ShowToastInLevel;   // Lies over a level that hasn't been reached.

    void OnStart() override;
    void OnButtonClick();
    void ShowToastInLevelUnLock();
};
