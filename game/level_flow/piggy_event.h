#pragma once

#include "engine/core/component.h"

// Attached to the piggy bank on the win panel: counts up what the level has put into it. A full one
// is offered for sale for three days, now and then.
class PiggyEvent : public Behaviour {
public:
    void OnStart() override;

    static bool IsOfferDue();
    static void NoteOffer();   // It is being made.
};
