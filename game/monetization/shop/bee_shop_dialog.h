#pragma once

#include "game/monetization/sales/sale_iap_dialog.h"

// Bees alone, at the start of a level.
class BeeShopDialog : public SaleIAPDialog {
public:
    void OnStart() override;
};
