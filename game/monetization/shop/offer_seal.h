#pragma once

#include "engine/draw/picture.h"

class Label;

// A red seal. Of its text the number is the largest: "2X" over "VALUE".
class OfferSeal : public Picture {
public:
    Ref<Label> label;
    float numberSize = 36;

    void SetText(const std::string& text);
};
