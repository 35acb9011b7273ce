#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/ui/effects/moveable_object.h"

class Picture;

// An icon on its way to the coin counter. Flights make it; the last one of a flight carries what
// there is to pay and to do.
class GoldFly : public Component, public IMoveableObject {
public:
    Ref<Picture> picture;
    int ticket = 0;                   // Of the wallet; 0 pays nothing.
    std::function<void()> credited;   // Right after the payment.
    std::function<void()> landed;     // Shortly after the landing.

    void OnMoveComplete() override;
};
