#pragma once

#include "game/shell/dialog.h"

// Offers coins for letting the game send reminders.
class AllowNotificationDialog : public Dialog {
public:
    Ref<Button> buttonOpenSetting;
    Ref<Component> posMoveGold;   // Where the coins come from.
    Ref<Label> numRewardText;

    void OnStart() override;
    void OpenSetting();

private:
    void OnNotificationStateChange(bool allowed);
    void Claim();
};
