#include "game/shell/select_level/play_sign.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(PlaySign, Picture)

namespace {

constexpr Color kGreen = Color::Hex(0x2E8156);

}   // namespace

void PlaySign::Show(State state) {
    const bool isLocked = state == State::Locked;
    SetPicture(isLocked ? "icons/lock" : state == State::Finished ? "icons/replay" : "icons/play");
    color = isLocked ? Color() : kGreen;
    if (state == State::Unlocked) ScaleTo(*this, 1.2f, 0.7f).With(Ease::InOutSine).Repeat(-1, true);
}
