#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"

class Label;

// The full price beside a discount. The store only tells the price to pay, in the player's
// currency; the full one follows from how the two compare in the shop's own list.
class DiscountPriceText : public Behaviour {
public:
    float priceOriginal = 0;   // In the list.
    float discountPrice = 0;
    Ref<Label> priceTextOriginal;
    Ref<Label> priceTextDiscount;   // Filled by the store's answer.

    void OnStart() override;

    // "$1.99" by 2 is "$3.99": in the same currency and way of writing, rounded as prices are.
    // Empty when there is no number in it.
    static std::string ApplyFactor(std::string_view price, double factor);

private:
    void CheckPrice();
};
