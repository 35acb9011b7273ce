#pragma once

#include "game/shell/dialog.h"

class RunBar;

// The time for a question has run out. Closed, the run is lost.
class LoseMiniGameDialog : public Dialog {
public:
    Ref<Label> numQuestion;
    Ref<RunBar> progressSlider;
    Ref<Button> continueGoldTxt;   // With its price.
    Ref<Button> rewardedButton;

    void OnStart() override;
    bool VideoRewarded(VideoRewardType kind) override;
    std::vector<Grant> VideoPays(VideoRewardType kind) const override;
    void Close() override;

    void PayToContinue();

private:
    void Reload();   // Another question, at the same place in the run.

    bool goesOn_ = false;
};
