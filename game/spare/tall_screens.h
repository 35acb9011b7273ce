#pragma once

#include "engine/core/component.h"

// Both are attached to what needs another place or size on tall screens, and do nothing on others.

// Makes its component as high as the dialog leaves room for below it, once.
class CalculateScrollviewSize : public Behaviour {
public:
    float offSetY = 100;           // Kept free at the lower end.
    Ref<Component> dialogCanvas;   // The screen, unless set.

    void OnStart() override;
};

// Puts its component at a height of the screen, counted in pixels from below.
class RelativePosition : public Behaviour {
public:
    float targetY = 200;

    void OnStart() override;
};
