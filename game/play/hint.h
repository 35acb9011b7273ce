#pragma once

#include "engine/core/component.h"

// The lamp on the hint button. It blinks when the player has been idle, and hinted letters set out
// from it.
class Hint : public Component {
public:
    void OnStart() override;
    void Play();
};
