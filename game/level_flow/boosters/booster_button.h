#pragma once

#include "engine/ui/button.h"
#include "game/state/currency_kinds.h"

// A booster's button. It follows the stock, whoever changes that.
class BoosterButton : public Button {
public:
    ItemName item = ItemName::HINT;
    Ref<Component> picture;   // None on the hint, whose lamp is never closed.
    Ref<Plate> stock;
    Ref<Plate> price;
    Ref<Component> time;   // Until those that were earned lapse.
    Ref<Component> lock;
    Ref<Component> free;   // The first one is.

    void OnStart() override;
    void OnPress(const Pointer&) override;
    void OnClick(const Pointer&) override;
    void SetClosed(bool closed);    // It is seen, but the player isn't far enough yet.
    void ShowNumbers(bool shown);   // How many, how long, how much.

private:
    void Refresh();

    bool closed_ = false;
    double sellsFrom_ = 0;   // Game time.
};
