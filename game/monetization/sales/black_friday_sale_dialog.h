#pragma once

#include "engine/core/date_time.h"
#include "game/shell/dialog.h"

class DealSlip;
class Label;

// Black Friday's week: each day's deals for coins, and two offers for money.
class BlackFridaySaleDialog : public Dialog {
public:
    Ref<Label> timeText;   // Until the deals change.
    Ref<DealSlip> free;
    Ref<DealSlip> item;
    Ref<DealSlip> portrait;

    void OnStart() override;
    void OnDialogCompleteClosed() override;

private:
    void InitDailyDeal();
    void UpdateButtonState();
    void UpdateTime();
    void ClaimFree();
    void BuyProduct();
    void BuyAvatar();

    DateTime shownDay_;
};
