#pragma once

#include "game/shell/dialog.h"

enum class VirtualCurrencyValueType;
class Button;
class Label;

// Welcomes the player back after some days with coins and a hint, and more coins for a video.
// Unclaimed, it comes again.
class ComeBackDialog : public Dialog {
public:
    Ref<Component> posGold;   // The coins start here.
    Ref<Component> hint;
    Ref<Label> goldText;
    Ref<Button> claimButton;
    Ref<Button> claimX2Button;

    void OnStart() override;
    void Close() override;   // Not while coins fly.
    bool VideoRewarded(VideoRewardType) override;
    std::vector<Grant> VideoPays(VideoRewardType kind) const override;
    void OnClaimClick();

private:
    void Claim(int coins, VirtualCurrencyValueType valueType);

    bool isClaimed_ = false;
    bool onMoveGold_ = false;
};
