#pragma once

#include "game/monetization/sales/sale_iap_dialog.h"

// Offers to remove ads, without a time limit.
class RemoveAdsDialog : public SaleIAPDialog {
public:
    void OnStart() override;
};
