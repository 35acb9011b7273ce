/*
 * Picks a sign's picture and colour by state, and lets it pulse in size if it is unlocked, as the
 * one to go on with.
 */
#include "game/shell/select_level/play_sign.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/ui/colors.h"

SCENE_CLASS(PlaySign, Picture)

void PlaySign::Show(State state) {
    const bool isLocked = state == State::Locked;
    SetPicture(isLocked ? "icons/lock" : state == State::Finished ? "icons/replay" : "icons/play");
    color = isLocked ? Color() : Colors::Green;
    if (state == State::Unlocked) ScaleTo(*this, 1.2f, 0.7f).With(Ease::InOutSine).Repeat(-1, true);
}
