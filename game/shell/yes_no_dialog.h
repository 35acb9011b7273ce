/*
 * Holds one optional callback for each button; an answer without one still closes the dialog.
 */
#pragma once

#include "game/shell/dialog.h"

// A question with two buttons.
class YesNoDialog : public Dialog {
public:
    std::function<void()> onYesClick;
    std::function<void()> onNoClick;

    virtual void OnYesClick();
    virtual void OnNoClick();

private:
    void Answer(const std::function<void()>& action);
};
