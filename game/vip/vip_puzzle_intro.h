#pragma once

#include "game/shell/dialog.h"

class ConstellationCover;
class WheelLetter;

// Tells once what the packs are, and leads to their map.
class VipPuzzleIntro : public Dialog {
public:
    Ref<WheelLetter> starred;
    Ref<ConstellationCover> left;
    Ref<ConstellationCover> right;

    void OnStart() override;
    void OnLetsGo();
};
