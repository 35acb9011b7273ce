/*
 * Turns a finger's place into a number between two ends and draws that number as a bar, a handle
 * and dots. Follow computes the value and SetValue stores and signals it, while Arrange and Draw
 * read it back through Fraction.
 */
#include "engine/ui/slider.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(Slider, Component, min, max, whole, movable, inset, steps, bar, handle, changed,
            SetGroove, SetDot, SetValue)

void Slider::SetGroove(PicturePath picture) {
    groove_ = Texture::Get(picture.path);
}
void Slider::SetDot(PicturePath picture) {
    dot_ = Texture::Get(picture.path);
}

void Slider::SetValue(float value) {
    // Both sides are compared as Value gives them: with `max` 10, going from 10 to 15 signals
    // nothing.
    float before = Value();
    value_ = value;
    if (Value() != before) changed(Value());
}

// Kept as given until here: a layout may set `value` before `max`.
float Slider::Value() const {
    // std::clamp needs its ends in order, so `min` may be the greater one and the slider then runs
    // backwards.
    float value = std::clamp(value_, std::min(min, max), std::max(min, max));
    return whole ? std::round(value) : value;
}

float Slider::Fraction() const {
    // Equal ends would divide by zero.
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

void Slider::Draw(Canvas& canvas) {
    Rect area = Area();
    if (groove_) canvas.Picture(*groove_, area, color);
    if (!dot_) return;
    // The small addition keeps a product like 1.9999 from losing a step. With 5 steps at 0.4, two
    // are reached and dots stand at 3/5 and 4/5.
    int reached = static_cast<int>(static_cast<float>(steps) * Fraction() + 0.001f);
    for (int i = reached + 1; i < steps; ++i) {
        float part = static_cast<float>(i) / static_cast<float>(steps);
        Vec2 middle{area.x + inset + (area.width - 2 * inset) * part, area.Middle().y - 1};
        canvas.Picture(*dot_, Rect::Around(middle, dot_->Size()), color);
    }
}
