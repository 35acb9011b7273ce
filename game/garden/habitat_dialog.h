#pragma once

#include "game/garden/garden_panel.h"

class Button;
class Picture;
class Slider;

// Shows over the garden what its habitat will look like next: it gains its colours with the
// butterflies.
class HabitatDialog : public GardenPanel {
public:
    Ref<Picture> picture;
    Ref<Component> veiled;   // Still to come.
    Ref<Slider> slider;

    void ShowDialog(int garden);

    void OnFrame() override;
};
