#pragma once

#include "engine/core/component.h"

class ButterflyFigure;
class Label;
class Picture;

// A kind in the collection.
class CollectedButterfly : public Component {
public:
    Ref<Component> known;
    Ref<Component> missing;
    Ref<Picture> shape;
    Ref<ButterflyFigure> figure;
    Ref<Picture> star;   // Of the sizes after the first one.
    Ref<Label> nameButter;

    // `isMet`: it counts for the prize of that number, from 0.
    void Init(int garden, int type, int prize, bool isMet);
};
