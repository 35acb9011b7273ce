#pragma once

#include "engine/core/component.h"

class Button;
class ButterflyFigure;
class Label;

// A row of the collection: a butterfly that lives in the garden.
class ButterItem : public Component {
public:
    Ref<ButterflyFigure> butter;
    Ref<Label> nameButter;
    Ref<Component> star;
    Ref<Button> editButton;

    void Init(int garden, int type, int tier);
};
