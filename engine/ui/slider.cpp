#include "engine/ui/slider.h"

#include "engine/core/scene_class.h"

SCENE_CLASS(Slider, Component, min, max, whole, movable, inset, bar, handle, changed, SetValue)

void Slider::SetValue(float value) {
    float before = Value();
    value_ = value;
    if (Value() != before) changed(Value());
}

// Kept as given until here: a layout may set `value` before `max`.
float Slider::Value() const {
    float value = std::clamp(value_, std::min(min, max), std::max(min, max));
    return whole ? std::round(value) : value;
}

float Slider::Fraction() const {
    return max == min ? 0 : (Value() - min) / (max - min);
}

void Slider::OnPress(const Pointer& pointer) {
    Follow(pointer);
}
void Slider::OnDrag(const Pointer& pointer) {
    Follow(pointer);
}

void Slider::Follow(const Pointer& pointer) {
    if (!movable) return;
    Rect area = Area();
    float way = FromWorld(pointer.position).x - area.x - inset;
    SetValue(Lerp(min, max, std::clamp(way / (area.width - 2 * inset), 0.0f, 1.0f)));
}

void Slider::Arrange() {
    Vec2 groove = Size() - Vec2{2 * inset, 2 * inset};
    float end = groove.x * Fraction();
    if (bar) {
        bar->SetActive(end > 0);
        bar->anchor = bar->pivot = {0, 0.5f};
        bar->position.x = inset;
        bar->size = {std::max(end, groove.y), groove.y};   // Its ends stay round.
    }
    if (handle) {
        handle->anchor.x = 0;
        handle->position.x = inset + end;
    }
}
