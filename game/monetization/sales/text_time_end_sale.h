#pragma once

#include "engine/ui/box.h"
#include "game/shell/dialog_type.h"

class Label;

// Counts down a timed sale or the piggy bank, and hides when that is over.
class TextTimeEndSale : public Row {
public:
    DialogType dialogType = DialogType::SaleDoubleGold;
    Ref<Label> textTime;
    bool isShort = false;   // Digits alone.
    float maxWidth = 0;     // Of the text, if it has no more room.

    Signal<> onEnded;

    void OnEnable() override;
    void OnDisable() override;

private:
    bool ShowTime();   // False: it is over.
    void RunTime();
};
