#pragma once

#include "engine/core/component.h"
#include "engine/draw/texture.h"

class Label;
class Picture;
class Slider;

// From what is collected to the gift: "27/40" over a bar.
class EventProgress : public Component {
public:
    Ref<Label> count;
    Ref<Slider> bar;
    Ref<Picture> thing;
    Ref<Picture> gift;
    Ref<Component> light;   // Behind a gift that is full.

    void SetThing(PicturePath picture);
    void SetGift(PicturePath picture);
    void SetSteps(int steps);   // Dots on the bar.
    void CountUp(int items, int target);

private:
    void Write(float items, int target);
};
