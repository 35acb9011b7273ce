#pragma once

#include "engine/core/component.h"

// Attached to a button of the grammar quiz: shown while there is one, with the questions waiting.
class WordSpellingButton : public Behaviour {
public:
    void OnCreate() override;

private:
    void Update();
};
