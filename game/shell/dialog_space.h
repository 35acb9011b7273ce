#pragma once

#include "engine/core/component.h"

// Holds all dialogs of a scene, and keeps them off what lies at the screen's edges. Where too
// little is left for the canvas that they are drawn for, they become a little smaller.
class DialogSpace : public Component {
public:
    static Component& Get();   // Of the live scene.

    void OnCreate() override;
    void Arrange() override;

private:
    float raised_ = 0;
};
