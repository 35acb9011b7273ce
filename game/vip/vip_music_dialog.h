#pragma once

#include "game/shell/dialog.h"

class ScrollView;

// All tracks of the game, and "Mute" above them. One of them is always chosen, and plays at once.
class VipMusicDialog : public Dialog {
public:
    Ref<ScrollView> scrollRect;

    void OnStart() override;

private:
    void Choose(int row);
};
