#pragma once

#include "game/shell/dialog.h"

// The lucky wheel. Not built yet.
class LuckySpinDialog : public Dialog {
public:
    void UpLabelSpin() {}   // Shows the number of spins, and lets it be spun.
};
