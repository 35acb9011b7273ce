#pragma once

#include "engine/core/component.h"

class CountdownAdsRewardButton;
class FeatureButton;
class GuideVeil;

// The one place beside the way home: the video's countdown while it runs, else an offer, else the
// lucky wheel.
class SideOffers : public Component {
public:
    Ref<CountdownAdsRewardButton> countdown;
    Ref<FeatureButton> piggyBankButton;
    Ref<FeatureButton> removeAdsButton;
    Ref<FeatureButton> spinBtn;

    void OnStart() override;
    void OnFrame() override;

    void OnShowPiggyBankDialogClick();
    void OnRemoveAdsClick();
    void ShowLuckySpinDialog();
    void OnGuideIntroSpin();   // The wheel is new.
    bool HasFreeSpin() const;

private:
    bool IsIntroducing() const;
    void CheckShowIconPiggyBank();

    Ref<FeatureButton> due_;   // Stands there unless the countdown does.
    Ref<GuideVeil> introduction_;
};
