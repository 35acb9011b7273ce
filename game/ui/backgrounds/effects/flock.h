#pragma once

#include "engine/core/component.h"

class Texture;

// Small birds that cross the sky together, from this component's place to `to`, seen from there.
// They beat their wings for a while, then glide.
class Flock : public Component {
public:
    Vec2 to;
    int birds = 5;
    float wings = 27;     // From tip to tip, in canvas units.
    float seconds = 12;   // From one end to the other.
    float climb = 40;     // How far the way bends upwards.

    void OnCreate() override;
    void OnFrame() override;
    void Draw(Canvas& canvas) override;

    void Fly();

private:
    Vec2 PlaceOf(int bird, float time) const;

    std::shared_ptr<Texture> up_;
    std::shared_ptr<Texture> down_;
    float time_ = 1e9f;   // Since they set off.
};
