#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/state/const_tables.h"

class Picture;
class Plate;
class Shape;

// Nine stars over the sea: a line leads to the next one as far as its stars have been found, and
// each one ahead shows what it pays.
class StarPath : public Component {
public:
    Ref<Picture> spark;   // At the end of the lit way.
    Ref<Plate> nextAmount;

    void OnCreate() override;

    // So many stars are reached; the way to the next one grows from where it was last seen.
    void Walk(std::span<const Const::EventStep> steps, int reached, float from, float share);
    Routine Appear();   // One star after the other.

private:
    struct Line {
        Ref<Shape> light;
        Ref<Shape> lit;
        float length = 0;
        Vec2 from;
        Vec2 along;   // Of length 1.
    };
    void Light(int reached, float share);

    Ref<Component> ways_;   // Below the stars.
    std::vector<Ref<Component>> stars_;
    std::vector<Line> lines_;
};
