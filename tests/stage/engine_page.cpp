/*
 * Puts the engine's tweens and shapes on one page: a dot for each easing, a line through four
 * points and a comet that follows a path, all set up once in `OnStart`.
 */
#include "engine/anim/tween.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/draw/line.h"
#include "engine/draw/shape.h"

namespace {

class EnginePage : public Component {
public:
    Ref<Component> eases;
    Ref<Line> line;
    Ref<Component> comet;

    // One dot for each easing, on its way from left to right again and again.
    void OnStart() override {
        // Relies on OutBounce being the last easing and on their values running on from 0.
        for (int i = 0; i <= static_cast<int>(Ease::OutBounce); ++i) {
            auto ease = static_cast<Ease>(i);
            // Rows go down from 56: 50.2, 44.4 and so on.
            float y = 56 - 5.8f * static_cast<float>(i);
            Shape& dot = eases->Add<Shape>(EnumName(ease));
            dot.size = {9, 5};
            dot.corner = 2.5f;
            dot.color = Color::Hex(0x1B2440);
            dot.position = {-250, y};
            MoveXTo(dot, 250, 2).With(ease).Repeat(-1, true);
        }
        line->points = {{0, 120}, {110, 30}, {40, -90}, {-60, -40}};
        const Vec2 way[] = {{-200, 0}, {0, 80}, {200, -40}, {100, -300}, {-200, -200}};
        MoveAlong(*comet, way, 2.5f).Repeat(-1, true);
    }
    void OnButton() { ++clicks; }
    int clicks = 0;
};

SCENE_CLASS(EnginePage, Component, eases, line, comet, OnButton)

}   // namespace
