#pragma once

#include "game/garden/garden_panel.h"

class Button;
class ButterflyFigure;
class Particles;
class Picture;
class Plate;

// A cocoon that can be opened, over the garden. What a touch does is up to `hatch`; this shows it.
class HatchDialog : public GardenPanel {
public:
    Ref<Picture> background;
    Ref<Picture> cocoon;
    Ref<Picture> rays;
    Ref<Particles> sparkles;
    Ref<ButterflyFigure> born;
    Ref<Button> btnHatch;
    Ref<Button> hatchAllBtn;
    Ref<Plate> count;

    Signal<bool> hatch;   // Whether all of them.

    void ShowDialog(int garden, int type, int waiting);
    Routine Open();          // Until the butterfly is there.
    void Close() override;   // It has left.

    void HatchClick() { hatch(false); }
    void HatchAllClick() { hatch(true); }

private:
    std::string cocoon_;
};
