#pragma once

#include "game/shell/dialog.h"

class Toggle;

// Offers a letter of the board for a video. Whoever doesn't want to be asked again gets the video
// at once next time.
class ReawardInCellDialog : public Dialog {
public:
    Ref<Toggle> toggleIsOn;

    void Close() override;
    void OnWatchClick();
};
