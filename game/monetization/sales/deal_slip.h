#pragma once

#include "engine/core/component.h"

class Button;
class Label;
class Picture;
class Plate;

// Something that is sold once, on a slip of paper. Sold out it looks it.
class DealSlip : public Component {
public:
    Ref<Component> goods;
    Ref<Picture> picture;
    Ref<Label> value;
    Ref<Plate> offer;   // How much less it costs.
    Ref<Button> buyButton;
    Ref<Label> soldOut;

    void ShowSold(bool isSold);
};
