#pragma once

#include "engine/core/component.h"

// Attached to the button of the lucky wheel: shows how many spins are left, and that there is no
// way to it offline. While there are some its picture turns now and then.
class SpinButton : public Behaviour {
public:
    void OnStart() override;

    void UpdateNumSpin();

private:
    void ShowConnection();
};
