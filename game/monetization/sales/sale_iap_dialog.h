#pragma once

#include "game/shell/dialog.h"

// Sells something outside the shop: the timed sales, bees, no ads, the piggy bank. It closes when
// one of its offers was bought or its time is over.
class SaleIAPDialog : public Dialog {
public:
    Ref<Picture> borderBox;   // Of the announced sale, in its colour.

    void OnStart() override;

protected:
    virtual void OnSold() { Close(); }

private:
    void ShowBanner();
};
