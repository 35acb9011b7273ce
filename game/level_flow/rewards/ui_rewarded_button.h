#pragma once

#include "engine/core/component.h"

// Attached to the win panel's video button: shows what it pays, and whether five seconds are
// enough.
class UIRewardedButton : public Behaviour {
public:
    Ref<Component> obj5s;

    void OnStart() override;
    void UpdateUI();
};
