#pragma once

#include "engine/core/component.h"

// The way through the levels of the open world, behind all rows: paper as far as the player has
// come, faint where it still leads.
class TrelvanRoad : public Component {
public:
    void OnCreate() override { fill = Fill::Both; }
    void Draw(Canvas& canvas) override;

    static constexpr float kStep = 75;   // From one level up to the next.
    // A level's middle, counted from 0 in its chapter or world: across from the road's middle, and
    // up from where it begins.
    static Vec2 PlaceOf(float level);

private:
    std::vector<Vec2> Way(float from, float to) const;

    Vec2 begin_;
};
