#pragma once

#include "engine/core/component.h"

// Where the player stands on a road, and who it is.
class PlayerPin : public Component {
public:
    Ref<Component> portrait;

    // Leans aside where the next point, so far across, would be behind it.
    void StandAt(Vec2 place, float nextAcross);
};
