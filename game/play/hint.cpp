/*
 * Turns a hint event into a letter's flight, starting from wherever this component stands when the
 * event arrives.
 */
#include "game/play/hint.h"

#include "engine/anim/animator.h"
#include "engine/core/scene_class.h"
#include "game/play/effect_hint.h"
#include "game/play/play_events.h"

SCENE_CLASS(Hint, Component)

void Hint::OnStart() {
    Listen(PlayEvents::onHintFlight,
           [this](Cell& cell) { EffectHint::Init(WorldPosition(), cell); });
}

void Hint::Play() {
    Get<Animator>()->Play("lamp");
}
