#pragma once

#include "engine/core/component.h"

// Attached to a button of the day's word ladder: shown while there is one, with the steps that can
// be claimed.
class BrainMasterButton : public Behaviour {
public:
    void OnCreate() override;

private:
    void Update();
};
