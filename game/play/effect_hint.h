#pragma once

#include <functional>

#include "engine/core/component.h"

class Cell;
class Label;
class Picture;

// A light that flies above everything: a hinted letter from the lamp into its square, or a found
// extra word from the bubble into the jar.
class EffectHint : public Component {
public:
    Ref<Component> image;
    Ref<Picture> square;
    Ref<Label> letter;

    // Arrives after half a second; then the square shows its letter.
    static void Init(Vec2 from, Cell& cell);
    // Arrives after 0.8 seconds; then the target beats once.
    static void StartEffectExtraWord(Vec2 from, Component& target, std::function<void()> arrived);

private:
    static EffectHint& Make(std::string_view layout, Vec2 from);
    Routine FlyToCell(Ref<Cell> cell);
    Routine FlyToJar(Ref<Component> target, std::function<void()> arrived);
};
