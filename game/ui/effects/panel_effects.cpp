/*
 * Brings its owner in each time it is enabled, by growing or fading, and then signals `eventDone`.
 */
#include "game/ui/effects/panel_effects.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(EffectShow, Behaviour, typeShow, timeShow, eventDone)

void EffectShow::OnEnable() {
    Component& panel = Owner();
    Tween coming;
    if (typeShow == TypeShow::SCALE) {
        // Without this a panel shown again would already have its full size.
        panel.scale = {};
        coming = ScaleTo(panel, 1, timeShow);
    } else if (typeShow == TypeShow::FADE_ALPHA) {
        panel.alpha = 0;
        coming = FadeTo(panel, 1, timeShow);
    }
    coming.Then([this] { eventDone(); }).OwnedBy(*this);
}
