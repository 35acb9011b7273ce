#pragma once

#include "game/shell/dialog.h"

// The shop. Not built yet.
class ShopDialog : public Dialog {
public:
    void ScrollToPack3() {}
};
