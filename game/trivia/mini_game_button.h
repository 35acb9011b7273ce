#pragma once

#include "engine/core/component.h"

// Attached to home's button of the trivia event: shown while one runs, with the time left.
class MiniGameButton : public Behaviour {
public:
    void OnCreate() override;

private:
    void Update();
};
