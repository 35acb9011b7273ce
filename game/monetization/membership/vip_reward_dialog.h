#pragma once

#include "engine/core/date_time.h"
#include "game/monetization/shop/over_shop_dialog.h"

enum class DialogShow;
class Button;
class Label;

// The members' coins of the day. Unclaimed, they wait.
class VipRewardDialog : public OverShopDialog {
public:
    static constexpr int kCoins = 500;

    Ref<Component> posMoveGold;
    Ref<Label> goldText;
    Ref<Button> claimButton;

    // The bonus that waits: the one for joining before the day's. False: there is none.
    static bool ShowDue(DialogShow show);

    void OnStart() override;
    void InitTextByLanguage() override;
    void Close() override;   // Not while coins fly.
    void ClaimClick();

protected:
    virtual int Take();   // Owes the coins, and uses up their source. 0: none are due.
    virtual void GoOn() { Close(); }

private:
    DateTime day_;   // That it opened for: midnight may pass. None when its coins aren't due.
    bool onMoveGold_ = false;
};

// Welcomes a new member with coins, once.
class VipRewardSignUpDialog : public VipRewardDialog {
public:
    void InitTextByLanguage() override;

protected:
    int Take() override;
    void GoOn() override;
};
