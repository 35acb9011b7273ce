/*
 * Checks that a multiplied price keeps its currency sign and separators.
 */
#include "game/spare/discount_price_text.h"

#include <gtest/gtest.h>

TEST(DiscountPrice, KeepsTheStoresWayOfWriting) {
    struct Case {
        const char* price;
        double factor;
        const char* full;
    };
    // Results are rounded to shop prices: 1.99 times 2 is 3.98 and becomes $3.99, 4,99 times 1.5
    // is 7,485 and becomes 7,50 €. Text without a number gives an empty text.
    for (const Case& c : {
             Case{"$1.99", 2, "$3.99"},
             Case{"4,99 €", 1.5, "7,50 €"},
             Case{"1.234,00 ₫", 3, "3.700 ₫"},
             Case{"Rs.499.00", 2, "Rs.998"},
             Case{"₩5,500", 2, "₩11,000"},
             Case{"1\u00a0234,56 zł", 1, "1.200 zł"},
             Case{"$199", 1, "$199"},
             Case{"CHF 1.15", 5, "CHF5.99"},
             Case{"free", 2, ""},
         }) {
        EXPECT_EQ(DiscountPriceText::ApplyFactor(c.price, c.factor), c.full) << c.price;
    }
}
