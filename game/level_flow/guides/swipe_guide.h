#pragma once

#include "engine/core/component.h"

class WordGuide;

// Attached to the place of the guides, it teaches how words are drawn: on the very first level one
// after the other, on the next ones by a hand when the player doesn't go on.
class SwipeGuide : public Behaviour {
public:
    void OnStart() override;

private:
    void TeachFirstWords();
    Routine AskForNext(float delay);

    Ref<WordGuide> guide_;
    int answersFound_ = 0;
};
