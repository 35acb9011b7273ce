#pragma once

#include "engine/core/component.h"

class Button;
class Label;

// The membership in the shop's list, while there is none. It leads to the offer, which opens over
// the shop.
class VipShopItem : public Component {
public:
    Ref<Label> goldText;
    Ref<Label> signUpBonusText;
    Ref<Component> signUpBonus;   // Only with the first membership.

    void OnStart() override;
    void InitLabel();
    void OnSubcriptionClick();
};
