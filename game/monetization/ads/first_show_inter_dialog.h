#pragma once

#include "game/shell/dialog.h"

class Button;
class Label;

// Tells the player, once, that ads begin, and offers to remove them.
class FirstShowInterDialog : public Dialog {
public:
    Ref<Component> offer;   // Once the store has told its price.
    Ref<Label> goldText;
    Ref<Button> priceText;

    void OnStart() override;
    void ClickBuyProduct();

private:
    void ProductFetched();

    float panelHeight_ = 0;   // With a price.
};
