#pragma once

#include <vector>

#include "engine/core/component.h"

class BoosterButton;

// The rocket: it rises from its button, bursts over the board, and a light from there brings each
// of its letters. They have been saved before it sets out.
class RocketShot : public Component {
public:
    static constexpr float kSeconds = 1;   // Until the letters are there.

    Ref<Component> rocket;

    void Fly(Component& from, std::vector<int> squares);

private:
    Routine Course(Vec2 from, std::vector<int> squares);
    void Rise(Vec2 from, Vec2 to);
    void Burst(Vec2 at);
};
