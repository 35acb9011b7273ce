#pragma once

#include "engine/core/component.h"

class WordGuide;

// Attached to the scene, it asks for a word with a butterfly on the first visit, and then says what
// those are for.
class ButterflyGuide : public Behaviour {
public:
    void OnStart() override;
    void Begin();   // Words can be drawn.

private:
    void ShowHandIn(float seconds);
    Routine TellWhatItIsFor();

    Ref<WordGuide> word_;
    int answer_ = -1;   // That is asked for.
};
