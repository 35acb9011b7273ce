#pragma once

#include "game/monetization/shop/over_shop_dialog.h"

class Button;
class Label;

// Offers the weekly membership, and leads on to its bonuses once it is bought.
class VipDialog : public OverShopDialog {
public:
    Ref<Label> goldText;
    Ref<Label> spinText;
    Ref<Component> vipPuzzle;   // Only for whom it opens them.
    Ref<Label> vipPuzzleText;
    Ref<Button> buyWeek;
    Ref<Component> vipPrivacy;   // The links: privacy, a word between, terms.
    Ref<Button> privacy;
    Ref<Label> between;
    Ref<Button> terms;

    void OnStart() override;
    void InitTextByLanguage() override;
    void OnBuyProductClick();
    void OnPrivacyPolicyClick();
    void OnTermOfUseClick();

private:
    void ShowPrice();
};
