#pragma once

// Where a product is offered. The shop will bring the others; the numbers are reported.
enum class PlacementIAP {
    REMOVE_ADS_IN_DIALOG = 6,
    SALE_SPECIAL_IN_DIALOG = 10,
    SALE_DOUBLE_IN_DIALOG = 12,
    SPIN_IN_DIALOG = 13,
    PIGGY_BANK_IN_DIALOG = 18,
    SALE_DOUBLE_BLACK_FRIDAY = 36,
    SALE_BIGGEST_BLACK_FRIDAY = 37
};
