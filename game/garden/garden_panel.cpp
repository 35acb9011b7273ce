#include "game/garden/garden_panel.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(GardenPanel, Component, content, Close)

namespace {

constexpr float kComes = 0.3f, kLeaves = 0.18f;   // Seconds.

}   // namespace

void GardenPanel::Come() {
    Show();
    FadeTo(*this, 1, kComes / 2);
    content->scale = {1, 1};
    ScaleTo(*content, 0.86f, kComes).With(Ease::OutBack).From();
}

void GardenPanel::Close() {
    FadeTo(*this, 0, kLeaves).Then([this] { Hide(); });
}
