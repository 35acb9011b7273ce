#pragma once

#include <vector>

#include "game/shell/dialog.h"

// One to five stars. Five lead to the store's page, fewer to the feedback form.
class RateDialog : public Dialog {
public:
    Ref<Button> rateButton;
    std::vector<Ref<Button>> starButton;

    void OnStart() override;
    void StarClick(int star);   // From 0.
    void Rate();

private:
    void ShowStars();

    int idStar_ = -1;   // None yet.
};

// Asks for a few words.
class FeedbackRateDialog : public Dialog {
public:
    void ShowFeedBackRate();
};
