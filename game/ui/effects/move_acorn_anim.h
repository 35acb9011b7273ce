#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"

// Throws icons out of a point, one after the other, lets them hover around it and sends them on to
// the coin counter. Each burst is a component of its own and removes itself.
class MoveAcornAnim : public Component {
public:
    struct Burst {
        Vec2 from;   // World positions.
        Vec2 to;
        int count = 6;
        std::string picture = "icons/coin";
        float minScale = 0.4f;
        float maxScale = 1;
        std::function<void()> itemLanded;
        std::function<void()> done;   // When the one that was made last has landed.
    };

    // With nothing to fly it is done at once.
    static void Play(Burst burst);

    // Places around the start: each full group of six is a ring, with one in each sixth of it.
    static std::vector<Vec2> HoverPoints(Vec2 from, int count);

private:
    Routine Throw();
    void SendOn(int index, Component& item);
    void Land(int index, Component& item);

    Burst burst_;
    Ref<Component> light_;
    float stage1_ = 0.3f;   // Seconds from the start to the hover point,
    float stage2_ = 0.4f;   // and from there to the target.
    float delay_ = 0.02f;   // Between two items.
    int landed_ = 0;
};
