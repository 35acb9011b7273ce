#pragma once

#include "engine/core/component.h"
#include "game/events/weekday/weekday_event_data.h"
#include "game/ui/progress_ring.h"

// Attached with a `ProgressRing` to the button of the weekdays' events: shows it while today's
// runs, and how far the next gift is. On the win panel it first tells what the level has brought.
//     small_feature_button eventButtons + ProgressRing + EventButton { isLevelEnd: true }
class EventButton : public Behaviour {
public:
    TypeEvent typeEvent{};     // Today's, while it is shown.
    bool isLevelEnd = false;   // It waits for `CountLevel`.

    void OnStart() override;
    void CountLevel();   // "+3".

private:
    int Gained() const;   // In the level, and not yet counted.
    ProgressRing::State StateWith(int items) const;
    void Update();
};
