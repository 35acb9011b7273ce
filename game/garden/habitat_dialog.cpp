/*
 * Shows a garden's habitat picture with a veil over the part not yet reached, and the same
 * progress on a slider.
 */
#include "game/garden/habitat_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/ui/slider.h"
#include "game/garden/butterflies_garden_controller.h"

SCENE_CLASS(HabitatDialog, GardenPanel, picture, veiled, slider)

void HabitatDialog::ShowDialog(int garden) {
    Come();
    const int level = ButterfliesGardenController::GetItemCollection(garden);
    const float grown = ButterfliesGardenController::GetHabitatProgress(garden);
    picture->SetPicture(Join("gardens/garden_", garden + 1, '_', level + 1));
    // The veil shrinks as progress grows: at 0.25 it is three quarters of its parent's width, at 1
    // it is gone.
    veiled->size.x = veiled->Parent()->size.x * (1 - grown);
    slider->SetValue(grown * slider->max);
}

void HabitatDialog::OnFrame() {
    if (Input::BackPressed()) Close();
}
