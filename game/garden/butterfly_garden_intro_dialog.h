#pragma once

#include <vector>

#include "game/shell/dialog.h"

class ButterflyFigure;
class Label;
class Picture;

// Announces the week's garden as a poster, and leads to a level.
class ButterflyGardenIntroDialog : public Dialog {
public:
    Ref<Picture> background;
    std::vector<Ref<ButterflyFigure>> butterflies;
    Ref<Label> timeText;

    void OnStart() override;
    void OnDialogCompleteClosed() override;
    void NextLevel();

private:
    void RunTimeButterGarden();

    bool playsNext_ = false;
};
