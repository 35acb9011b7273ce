#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/core/signal.h"

class Button;
class Label;

// The panel of `LocalStore`: asks whether to buy. The game below stands still while it is there.
class TestPurchase : public Component {
public:
    Ref<Label> product;
    Ref<Label> price;
    Ref<Button> answer;
    Ref<Button> membership;

    void Begin(const std::string& productId, const std::string& priceText,
               std::function<void(bool agrees)> closed);

    void OnFrame() override;
    void OnDestroy() override;
    void OnBuy();
    void OnCancel();
    void OnAnswer();       // The next way to answer.
    void OnMembership();   // What becomes of the one that the player has.

private:
    void ShowChoices();
    void Close(bool agrees);

    std::function<void(bool)> closed_;
    int frames_ = 0;
};
