#pragma once

#include "engine/ui/button.h"

class PlaySign;

// A chapter in a WorldList. A touch goes on with it.
class WorldItem : public Button {
public:
    Ref<Label> numLevels;   // How many of them are done.
    Ref<PlaySign> play;

    void Init(int world, int subWorld);
    void OnButtonClick();

private:
    int world_ = 0;
    int subWorld_ = 0;
};
