#pragma once

#include "game/shell/dialog.h"

class Button;

// Tells the player, once, that ads begin, and offers to remove them.
class FirstShowInterDialog : public Dialog {
public:
    Ref<Button> priceText;   // Once the store has told it.

    void OnStart() override;
    void ClickBuyProduct();

private:
    void ProductFetched();

    float panelHeight_ = 0;   // With a price.
};
