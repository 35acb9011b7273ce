#pragma once

#include "game/monetization/sales/sale_iap_dialog.h"

class Button;
class OfferSeal;
class Slider;

// The piggy bank. When it opens for the very first time it says what it is, fills before the
// player's eyes, and only then says what it costs.
class PiggyBankDialog : public SaleIAPDialog {
public:
    float offset = 1800;   // Coins at the bar's beginning.
    Ref<Picture> pig;
    Ref<Slider> sliderProgress;
    Ref<Label> goldEarnText;
    Ref<Label> note1Text;
    Ref<Label> note2Text;
    Ref<Label> note3Text;
    Ref<OfferSeal> full;
    Ref<OfferSeal> bestPrice;

    void OnStart() override;
    void OnDestroy() override;

protected:
    void OnSold() override;

private:
    void Show(float coins);
    Routine FillUp(Ref<Component> buyButton);
};
