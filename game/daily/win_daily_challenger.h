#pragma once

#include "game/shell/dialog.h"

class Button;

// Pays for the butterflies that have been caught today, and twice as much for a video. The coins
// are the player's as soon as it opens.
class WinDailyChallenger : public Dialog {
public:
    Ref<Component> pointMovedoubleStar;   // The coins start here.
    Ref<Label> butterflies;
    Ref<Button> claimButton;
    Ref<Button> claimX2Button;

    void OnStart() override;
    void Close() override;
    void OnDialogCompleteClosed() override;
    bool VideoRewarded(VideoRewardType) override;
    std::vector<Grant> VideoPays(VideoRewardType kind) const override;
    void ClaimClick();

private:
    void Reward(std::function<void()> done);
    Grant Earned(int times) const;

    int goldEarn_ = 0;
    int ticket_ = 0;   // Until it flies.
    bool isAdOpen_ = false;
};
