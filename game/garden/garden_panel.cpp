/*
 * Fades a panel in once it is filled and drawable, and fades it out before hiding it.
 */
#include "game/garden/garden_panel.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(GardenPanel, Component, content, Close)

namespace {

constexpr float kComes = 0.3f, kLeaves = 0.18f;   // Seconds.

}   // namespace

void GardenPanel::Come() {
    Show();
    // A fade-out may still be running from `Close`, and its end would hide the panel again.
    KillTweens(*this);
    alpha = 0;
    content->scale = {1, 1};
    entering_ = Run(Enter());
}

Routine GardenPanel::Enter() {
    co_await EndOfFrame();   // Whoever called it fills it.
    while (!Canvas::IsReady(*this))
        co_await Frames(1);
    ComeIn();
}

void GardenPanel::ComeIn() {
    FadeTo(*this, 1, kComes / 2);
    ScaleTo(*content, 0.86f, kComes).With(Ease::OutBack).From();
}

void GardenPanel::Close() {
    // An entrance that still waits would otherwise call `ComeIn` during the fade-out.
    Stop(entering_);
    FadeTo(*this, 0, kLeaves).Then([this] { Hide(); });
}
