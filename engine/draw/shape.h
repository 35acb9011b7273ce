#pragma once

#include "engine/core/component.h"

// A plain shape that fills its component, with smooth edges.
class Shape : public Component {
public:
    enum class Form { Rounded, Ellipse };
    enum class Gradient { None, Down, Right };   // From `color` to `endColor`.

    Form form = Form::Rounded;
    float corner = 0;
    Gradient gradient = Gradient::None;
    Color endColor;
    float frame = 0;   // Above 0: only a line so wide along the inside of its edge.
    float blur = 0;    // Above 0: fades out over so many units around its edge, as a shadow does.

    void Draw(Canvas& canvas) override;
};
