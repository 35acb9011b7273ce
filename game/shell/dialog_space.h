#pragma once

#include "engine/core/component.h"

// On a filling component: keeps what stands in it off what lies at the screen's edges. Where too
// little is left for the canvas that it is drawn for, it becomes a little smaller.
class DialogSpace : public Behaviour {
public:
    static Component& Get();   // The one that holds all dialogs of the live scene.

    void OnCreate() override;
    void OnFrame() override;

private:
    void Fit();

    float raised_ = 0;
};
