#pragma once

#include "engine/core/component.h"

// Attached to the button of the lucky wheel. There is none yet.
class SpinButton : public Behaviour {
public:
    void UpdateNumSpin() {}   // Shows how many spins are left.
};
