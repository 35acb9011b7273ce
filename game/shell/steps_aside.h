#pragma once

#include "engine/core/component.h"

// Attached to what would stick out around a dialog's panel, cut through: it fades while one is
// open.
class StepsAside : public Behaviour {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    bool isAside_ = false;
    double comesUntil_ = 0;   // Game time.
};
