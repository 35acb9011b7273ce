#pragma once

#include <vector>

#include "game/shell/dialog.h"

class Particles;
class Plate;

// The word ladder: each step that the words reach is claimed by itself, one after the other.
class BrainMasterDialog : public Dialog {
public:
    Ref<Label> timeText;   // Until the next ladder.
    Ref<Plate> labelX2;    // How long words still count twice.
    Ref<Component> ladder;
    Ref<Particles> confetti;

    void OnStart() override;

private:
    void Build();
    void ShowSteps();
    Routine Climb();
    bool ClaimStep();   // False when it isn't reached.
    void CountTime();

    RoutineId climbing_ = 0;
    std::vector<Ref<Component>> boxes_;
    std::vector<Ref<Component>> links_;   // From each box to the next.
};
