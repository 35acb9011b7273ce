#pragma once

#include "engine/core/component.h"

// Attached to a button of the piggy bank: shows what it holds, and takes the button
// away when it was broken or its time is over.
class CheckIconPiggyBank : public Behaviour {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
};
