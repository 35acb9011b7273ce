#pragma once

#include "engine/ui/button.h"

class Slider;

// A garden's card in the profile: its picture, how full it is, and whether it can be harvested.
// A touch opens the garden, or says why not.
class ItemStateHatch : public Button {
public:
    Ref<Component> chosen;   // It is open now.
    Ref<Picture> themeImage;
    Ref<Component> maskObject;
    Ref<Label> gardenName;
    Ref<Slider> imageSlider;
    Ref<Label> textProgress;
    Ref<Component> notifyFinish;

    void Init(int garden);
    int Garden() const { return garden_; }

private:
    void OpenGardenDialog();

    int garden_ = 0;
    bool canOpenGarden_ = false;
    static inline double toldAt_ = -10;   // When a card last said why it is closed.
};
