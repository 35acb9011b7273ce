#pragma once

#include "game/state/kinds.h"

// Buttons that pay for watching a video. There are none yet.
class RewardedButton {
public:
    static bool IsOffered(VideoRewardType) { return false; }
    static void Watch(VideoRewardType) {}   // `Dialog::VideoRewarded` follows.
};
