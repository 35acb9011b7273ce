#pragma once

#include "engine/core/component.h"

class FeatureButton;
class GuideVeil;

// Offers coins for a video while a level is played: comes, counts down, leaves, and comes again.
// Without a video it waits for one. The very first time it is explained.
class CountdownAdsRewardButton : public Component {
public:
    Ref<FeatureButton> button;

    bool IsShowing() const;

    void OnStart() override;

private:
    Routine Offer(float delay);
    Routine Leave();
    void Pulse();
    void Explain();

    Ref<GuideVeil> guide_;
    RoutineId offering_ = 0;
};
