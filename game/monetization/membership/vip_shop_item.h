#pragma once

#include "game/monetization/shop/item_shop.h"

// The membership in the shop's list, while there is none. It leads to the offer, which opens over
// the shop.
class VipShopItem : public ItemShop {
public:
    Ref<Label> daily;
    Ref<Component> vipPuzzle;   // Only for whom it opens them.
    Ref<Label> signUpBonusText;
    Ref<Component> signUpBonus;   // Only with the first membership.

    void OnStart() override;
    void OnSubcriptionClick();
};
