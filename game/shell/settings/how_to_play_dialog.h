#pragma once

#include "game/shell/dialog.h"

// A hand draws a word on a small wheel, again and again.
class HowToPlayDialog : public Dialog {
public:
    Ref<Picture> dish;
    Ref<Component> letters;   // In the wheel's own units.

    void OnStart() override;
    void Close() override;

private:
    void ShowWord();
};
