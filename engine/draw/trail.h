#pragma once

#include <deque>

#include "engine/core/component.h"

// A light that a moving thing leaves behind: the way of this component over the last moments,
// widest and brightest at its head.
class Trail : public Component {
public:
    float seconds = 0.3f;   // How long a place stays lit.
    float width = 30;       // At the head and at the tail, in this component's units.
    float endWidth = 0;
    Color endColor{1, 1, 1, 0};

    void Clear() { way_.clear(); }   // After a jump, so that no streak leads there.

    void OnEnable() override { Clear(); }
    void OnFrame() override;
    void Draw(Canvas& canvas) override;

private:
    struct Place {
        Vec2 world;
        double time;
    };
    std::deque<Place> way_;
};
