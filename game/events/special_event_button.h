#pragma once

#include "engine/core/component.h"
#include "game/ui/progress_ring.h"

// Attached with a `ProgressRing` to the button of the season's event: how many levels of the day's
// ten are done. On the win panel it first shows how many were.
class SpecialEventButton : public Behaviour {
public:
    bool isLevelEnd = false;   // It waits for `CountLevel`.

    void OnStart() override;
    void CountLevel();

private:
    ProgressRing::State StateWith(int levels) const;
    void Update();

    bool isCounted_ = false;
};
