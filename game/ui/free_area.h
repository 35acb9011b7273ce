#pragma once

#include "engine/core/component.h"

// What the screen leaves free. Whoever places something at its edges asks here, in each `Arrange`.
class FreeArea {
public:
    static Sides Taken();   // From each edge, in canvas units: the phone's own edges, and a banner.
};

// On a filling component: what hangs from its edges keeps clear of those that a phone keeps for
// itself. What scrolls or lies behind stays without.
class WithinEdges : public Behaviour {
public:
    void OnCreate() override;
    void OnFrame() override;
};
