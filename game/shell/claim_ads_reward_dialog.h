#pragma once

#include "game/shell/dialog.h"

class Label;
class Picture;

// Hands out the coins of a rewarded video. They are the player's however it closes.
class ClaimAdsRewardDialog : public Dialog {
public:
    Ref<Picture> posMoveGold;   // Where the coins start.
    Ref<Label> amount;

    void OnCreate() override;
    void Close() override;

private:
    int ticket_ = 0;
};
