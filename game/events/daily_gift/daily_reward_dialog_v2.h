#pragma once

#include <vector>

#include "engine/core/date_time.h"
#include "game/shell/dialog.h"
#include "game/state/currency_controller.h"

// Three closed boxes: one is free each day, the others open for a video. Then three new ones come.
class DailyRewardDialogV2 : public Dialog {
public:
    std::vector<Ref<Component>> dayElementV2s;

    void OnStart() override;
    bool VideoRewarded(VideoRewardType kind) override;
    std::vector<Grant> VideoPays(VideoRewardType kind) const override;

private:
    void Fill();
    void ShowButtons();
    void MakeRoom(bool hasMessage);
    void Open(int box, bool isFree);
    int Asked() const;   // The box whose video was asked for.

    DateTime freeDay_;   // Whose free box comes next: midnight may pass.
    std::vector<Grant> gifts_;
    std::vector<bool> isOpen_;
    bool hasRoom_ = true;   // For the message.
};
