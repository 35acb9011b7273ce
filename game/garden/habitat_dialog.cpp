#include "game/garden/habitat_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/ui/slider.h"
#include "game/garden/butterflies_garden_controller.h"

SCENE_CLASS(HabitatDialog, Component, content, picture, veiled, slider, Close)

namespace {

constexpr float kComes = 0.3f, kLeaves = 0.18f;   // Seconds.

}   // namespace

void HabitatDialog::ShowDialog(int garden) {
    Show();
    const int level = ButterfliesGardenController::GetItemCollection(garden);
    const float grown = ButterfliesGardenController::GetHabitatProgress(garden);
    picture->SetPicture(Join("gardens/garden_", garden + 1, '_', level + 1));
    veiled->size.x = veiled->Parent()->size.x * (1 - grown);
    slider->SetValue(grown * slider->max);
    FadeTo(*this, 1, kComes / 2);
    content->scale = {1, 1};
    ScaleTo(*content, 0.86f, kComes).With(Ease::OutBack).From();
}

void HabitatDialog::Close() {
    FadeTo(*this, 0, kLeaves).Then([this] { Hide(); });
}

void HabitatDialog::OnFrame() {
    if (Input::BackPressed()) Close();
}
