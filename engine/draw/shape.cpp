/*
 * Turns the component's area into an outline, then has that outline drawn as a frame, blurred or
 * filled, coloured point by point through `paint`.
 */
#include "engine/draw/shape.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/outline.h"

SCENE_CLASS(Shape, Component, form, corner, gradient, endColor, frame, blur)

void Shape::Draw(Canvas& canvas) {
    const Rect area = Area();
    if (area.Empty()) return;
    auto paint = [&](Vec2 at) {
        if (gradient == Gradient::None) return color;
        // From 0 at the left or upper edge to 1 opposite: 50 units into a width of 200 gives 0.25.
        // Points outside the area keep the nearer end's colour.
        float part = gradient == Gradient::Right ? (at.x - area.x) / area.width
                                                 : (area.Top() - at.y) / area.height;
        return Lerp(color, endColor, std::clamp(part, 0.0f, 1.0f));
    };
    Outline outline = form == Form::Ellipse ? Outline::Ellipse(canvas, area)
                                            : Outline::Rounded(canvas, area, corner);
    // A frame wins over blur: with both above 0, `blur` has no effect.
    if (frame > 0) {
        outline.Frame(canvas, frame, paint);
    } else if (blur > 0) {
        outline.Soft(canvas, blur, paint);
    } else {
        outline.Fill(canvas, paint);
    }
}
