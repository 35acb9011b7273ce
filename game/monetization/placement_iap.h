#pragma once

// Where a product is offered. The shop will bring the others; the numbers are reported.
enum class PlacementIAP { SALE_DOUBLE_IN_DIALOG = 12 };
