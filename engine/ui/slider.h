#pragma once

#include "engine/core/component.h"
#include "engine/draw/texture.h"

// A value between two others: shown as a bar, moved by the finger if `movable`.
//   Slider progress { max: 10  Picture bar { ... } }
class Slider : public Component {
public:
    float min = 0;
    float max = 1;
    bool whole = false;   // Only whole numbers.
    bool movable = false;
    float inset = 4;   // Of the bar within the groove.
    int steps = 0;     // A dot for each step that is still to come; the last one has none.

    Ref<Component> bar;      // As long as the value says, from the left; hidden at the least one.
    Ref<Component> handle;   // Stands at the bar's end. Optional, as is the bar.

    Signal<float> changed;   // By the finger or by code, when it is another value.

    void SetGroove(PicturePath picture);
    void SetDot(PicturePath picture);
    void SetValue(float value);
    float Value() const;
    float Fraction() const;   // 0 at `min`, 1 at `max`.

    void OnPress(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void Arrange() override;
    void Draw(Canvas& canvas) override;
    Touches TakenTouches() const override { return movable ? Touches::DragsX : Touches::None; }
    Rect TouchArea() const override { return Area().AtLeast(88); }

private:
    void Follow(const Pointer& pointer);

    std::shared_ptr<Texture> groove_;
    std::shared_ptr<Texture> dot_;
    float value_ = 0;
};
