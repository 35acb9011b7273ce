#pragma once

#include "engine/core/component.h"

// The game's name in the middle of the sky, where the loading picture and home have it. It becomes
// smaller where the buttons above and below it come closer.
class GameTitle : public Component {
public:
    void Arrange() override;
};
