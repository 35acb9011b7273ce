#pragma once

#include "engine/draw/picture.h"

// A small picture of what a `Backdrop` would show on the whole screen, its corners round.
class ScreenPreview : public Picture {
public:
    bool centred = false;   // As the backdrop's.

    void Draw(Canvas& canvas) override;
};
