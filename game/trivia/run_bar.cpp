/*
 * Draws a run as a row of equal grooves, rebuilt from nothing on each call, and lays a green bar
 * into those that are done or being asked.
 */
#include "game/trivia/run_bar.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"

SCENE_CLASS(RunBar, Component)

namespace {

constexpr float kGap = 6;
constexpr float kInset = 3;
constexpr float kBreath = 0.5f;   // Seconds, in or out.
constexpr float kFaint = 0.25f;

}   // namespace

void RunBar::Show(int answered, int questions, bool isAsking) {
    for (Component* part : Children())
        part->Destroy();
    // One gap fewer than parts: 324 units and 5 questions give (324 - 24) / 5 = 60.
    const float width = (size.x - kGap * static_cast<float>(questions - 1)) / questions;
    const auto add = [](Component& parent, std::string_view picture, Vec2 size) -> Picture& {
        Picture& part = parent.Add<Picture>("part");
        part.SetPicture({picture});
        part.size = size;
        return part;
    };
    for (int i = 0; i < questions; ++i) {
        Picture& groove = add(*this, "ui/groove", {width, size.y});
        // Centred on the bar: those 5 parts stand at -132, -66, 0, 66 and 132.
        groove.position.x = (width + kGap) * (static_cast<float>(i) - (questions - 1) / 2.0f);
        if (i > answered || (i == answered && !isAsking)) continue;
        Picture& bar = add(groove, "ui/progress_green", {width - 2 * kInset, size.y - 2 * kInset});
        if (i == answered) FadeTo(bar, kFaint, kBreath).Repeat(-1, true);
    }
}
