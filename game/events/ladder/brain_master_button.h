#pragma once

#include "game/ui/progress_ring.h"

// Attached to a button of the day's word ladder, after a `ProgressRing`: shown while there is one,
// with the way to its next step, or the steps that can be claimed.
class BrainMasterButton : public Behaviour {
public:
    bool isLevelEnd = false;   // On the win panel: with the words of the level.

    void OnCreate() override;
    void CountLevel();   // They are added before the player's eyes.

private:
    void Update();
    ProgressRing::State StateWith(int words) const;

    int gained_ = 0;   // Words that the ring doesn't show yet.
};
