/*
 * Fires an animation trigger, sets the playback speed and calls back after the given time; jump
 * and break wrap the callback with their own clean-up.
 */
#include "game/play/items/squirrel.h"

#include "engine/anim/animator.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(Squirrel, Component)

void Squirrel::SetAnimJump(float time, Task callBack) {
    // A clip of 0.6 seconds asked to take 0.3 plays at speed 2; the floor keeps a time of 0 from
    // dividing by zero.
    Play("jump", Get<Animator>()->Length("jump") / std::max(time, 0.01f), time,
         [this, callBack = std::move(callBack)] {
             Get<Animator>()->speed = 1;
             if (callBack) callBack();
         });
}

void Squirrel::SetAnimBreak(float time, Task callBack) {
    Play("break", 1, time, [this, callBack = std::move(callBack)] {
        if (callBack) callBack();
        DestroyAfter(0.05f);
    });
}

void Squirrel::SetAnimFly(float time, Task callBack) {
    Play("fly", 1, time, std::move(callBack));
}

void Squirrel::Play(std::string_view trigger, float speed, float time, Task callBack) {
    Animator& animator = *Get<Animator>();
    animator.Trigger(trigger);
    animator.speed = speed;
    After(time, [callBack = std::move(callBack)] {
        if (callBack) callBack();
    });
}
