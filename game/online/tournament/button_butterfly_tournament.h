#pragma once

#include "engine/core/component.h"
#include "game/ui/progress_ring.h"

// Attached with a `ProgressRing` to the tournament's button, at home and on the win panel: time
// left, the way to the next gift, how many are ready.
class ButtonButterflyTournament : public Behaviour {
public:
    bool isLevelEnd = false;   // It waits for `CountLevel`.

    void OnStart() override;
    void CountLevel();   // "+2".

    void OpenDialogTournamentRank();

private:
    ProgressRing::State StateWith(int items) const;
    void Update();
    void Follow();

    bool isOnline_ = false;
    int gained_ = 0;   // In the level, and not yet counted.
};
