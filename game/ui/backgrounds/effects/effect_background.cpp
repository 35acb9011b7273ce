/*
 * Fades its layout in and out through alpha; until the first OnEffect it is invisible, and it
 * never takes touches.
 */
#include "game/ui/backgrounds/effects/effect_background.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(EffectBackground, Component)

void EffectBackground::OnCreate() {
    fill = Fill::Both;
    takesTouches = false;
    alpha = 0;
}

void EffectBackground::OnEffect(float time) {
    FadeTo(*this, 1, time);
}

void EffectBackground::OffEffect(float time) {
    FadeTo(*this, 0, time);
}
