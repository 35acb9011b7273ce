#pragma once

#include <deque>

#include "engine/core/service.h"
#include "engine/core/texts.h"

class Label;

// A short message over everything else, such as what isn't possible yet. Several wait for one
// another:
//     Toast::ShowMessage(Text::Key("toast_ad_unavailable"));
//     Toast::ShowMessage(DataMultiLanguage::Get("toast_level_unlock_team", 20));
class Toast : public Service<Toast> {
public:
    static void ShowMessage(Text message, float seconds = 2);

    Ref<Component> strip;
    Ref<Label> label;

    bool IsShowing() const { return isShowing_; }

private:
    struct AToast {
        Text msg;
        float time;
    };

    void ShowOldestToast();
    void ShowToast(const AToast& toast);
    void HideToast();
    void CompleteHiding();

    std::deque<AToast> queue_;
    bool isShowing_ = false;   // Or on its way out.
};
