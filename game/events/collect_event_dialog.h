#pragma once

#include "game/shell/dialog.h"
#include "game/state/const_tables.h"

class Button;
class Plate;

// The keys' gift: it waits, is ready, and opens. A ready one is taken however this closes.
class CollectEventDialog : public Dialog {
public:
    Ref<Component> rays;
    Ref<Picture> gift;
    Ref<Component> counDownBlock;
    Ref<Label> timeText;
    Ref<Component> rewardBlock;
    Ref<Plate> reward;
    Ref<Plate> tournamentReward;
    Ref<Button> openButton;
    Ref<Button> collectButton;

    void OnStart() override;
    void Close() override;

    void ShowRewardBlock();
    void TapToCollect();

private:
    void Init();
    void Take();
};
