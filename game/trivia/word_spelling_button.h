#pragma once

#include "engine/core/component.h"

// Attached to a button of the grammar quiz, after a `ProgressRing`: shown while there is one, with
// the questions waiting, or the way to the next one.
class WordSpellingButton : public Behaviour {
public:
    bool isLevelEnd = false;   // On the win panel.

    void OnCreate() override;

private:
    void Update();
};
