#pragma once

#include "engine/ui/button.h"

// A level on the road. A touch plays it, if it has been reached.
class LevelItemTrelvan : public Button {
public:
    enum class StatePoint { Playable, Current, Locked };

    int word = 0;
    int chapter = 0;
    int level = 0;
    StatePoint statePoint = StatePoint::Locked;

    Ref<Component> pointEnd;   // The gift that this level brings.

    static float WidthOf(int number);   // Discs, which long numbers stretch.
    void InitData(int wordInit, int chapterInit, int levelInit);
    void OnButtonClick();

private:
    struct Look;
    void Put(const Look& look);
};
