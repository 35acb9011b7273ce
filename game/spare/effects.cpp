/*
 * Three small visual effects: a light that turns while a routine dims it, brings it back and hides
 * it, a particle burst whose start size can be scaled, and a picture that scrolls round by drawing
 * its texture in up to four pieces.
 */
#include "game/spare/effects.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"

SCENE_CLASS(LightEffect, Behaviour, speed)
SCENE_CLASS(CometEffectController, Behaviour)
SCENE_CLASS(Water2D, Picture, scroll)

void LightEffect::OnStart() {
    Run(Flash());
}

void LightEffect::OnFrame() {
    Owner().rotation += speed * Clock::Delta();
}

Routine LightEffect::Flash() {
    FadeTo(Owner(), 0, 0.5f).With(Ease::Linear);
    // The wait outlasts the fade by 0.2 seconds, so the light stays dark for a moment. The second
    // wait equals its fade, so it hides at full brightness.
    co_await Seconds(0.7f);
    FadeTo(Owner(), 1, 0.5f).With(Ease::Linear);
    co_await Seconds(0.5f);
    Owner().Hide();
}

void CometEffectController::OnCreate() {
    // Kept so that each scaling starts from the layout's size; repeated calls don't multiply up.
    originalSize_ = Owner().Get<Particles>()->startSize;
}

void CometEffectController::SetStartSize(float scale) {
    Owner().Get<Particles>()->startSize = originalSize_ * scale;
}

void Water2D::Draw(Canvas& canvas) {
    if (!GetTexture()) return;
    const Rect area = Area();
    const auto passed = [](float perSecond) {
        const double way = Clock::Time() * perSecond;
        // Only the fraction counts, and `floor` keeps it from going below zero for negative speeds
        // too: -0.25 becomes 0.75.
        return static_cast<float>(way - std::floor(way));
    };
    const Vec2 cut{passed(scroll.x), passed(scroll.y)};
    // What has left at one side comes again at the other.
    for (bool right : {false, true}) {
        for (bool lower : {false, true}) {
            // With a horizontal cut of 0.25, the left three quarters of the area show the texture
            // from 0.25 on, and the right quarter shows its first quarter.
            const Rect part{right ? 0 : cut.x, lower ? 0 : cut.y, right ? cut.x : 1 - cut.x,
                            lower ? cut.y : 1 - cut.y};
            if (part.Empty()) continue;
            const Rect box{right ? area.Right() - part.width * area.width : area.x,
                           lower ? area.y : area.Top() - part.height * area.height,
                           part.width * area.width, part.height * area.height};
            canvas.Part(*GetTexture(), box, part, color);
        }
    }
}
