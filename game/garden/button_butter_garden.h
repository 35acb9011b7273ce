#pragma once

#include "engine/core/component.h"
#include "game/ui/progress_ring.h"

class Picture;

// Attached with a `ProgressRing` to the garden's button, at home and on the win panel: it is there
// while a garden's week runs, and tells how far the next butterfly is and how many wait.
//     feature_button btnButterGarden + ProgressRing + ButtonButterGarden {}
class ButtonButterGarden : public Behaviour {
public:
    bool isLevelEnd = false;   // It waits for `CountLevel`.

    void OnStart() override;
    void CountLevel();   // "+3".

private:
    void RunTimeButterGarden();
    void UpdateUIButterGarden();

    Ref<Component> harvest_;   // This week's garden can be harvested.
    int gained_ = 0;           // In the level, and not yet counted.
};
