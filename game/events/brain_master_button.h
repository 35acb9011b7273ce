#pragma once

#include "engine/core/component.h"

// Attached to the button of the day's word ladder, which it shows and hides. There is none yet.
class BrainMasterButton : public Behaviour {
public:
    void InitStart() {}
};
