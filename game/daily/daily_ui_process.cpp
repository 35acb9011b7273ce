/*
 * Keeps the line caught/answers up to date, such as 3/12. Begin sets both numbers, and CountOne
 * adds one and punches the sign.
 */
#include "game/daily/daily_ui_process.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(DailyUIProcess, Plate)

void DailyUIProcess::OnCreate() {
    Plate::OnCreate();
    instance = this;
}

void DailyUIProcess::Begin(int caught, int answers) {
    caught_ = caught;
    answers_ = answers;
    MonoUtils::posTargetButterFly = sign;
    UpdateUI();
}

void DailyUIProcess::CountOne() {
    ++caught_;
    UpdateUI();
    // A punch may still run when the next catch lands, and two would pull at the same scale.
    KillTweens(*sign, Tweened::Scale, true);
    PunchScale(*sign, 0.3f, 0.4f, 6);
}

void DailyUIProcess::UpdateUI() {
    SetText(Join(caught_, '/', answers_));
}
