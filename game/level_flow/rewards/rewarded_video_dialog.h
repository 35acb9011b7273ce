#pragma once

#include "game/level_flow/rewards/gift_dialog.h"
#include "game/state/currency_controller.h"

class Label;

// Hands out what a video has earned.
class RewardedVideoDialog : public GiftDialog {
public:
    static inline Signal<> OnClaimAdsReward;   // The coins of a video during play are taken.

    Ref<Label> goldReward;

    void InitTextByLanguage() override;
    void Close() override;

protected:
    int Owe() override;

private:
    VideoRewardType video_{};
    Grant grant_;
};
