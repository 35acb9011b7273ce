#pragma once

#include "engine/core/date_time.h"
#include "engine/ui/button.h"

struct DailyChallengeDayData;

// One day in the calendar: to come, open, begun or solved; and whether it is chosen.
class DailyChallengeDateCell : public Button {
public:
    Ref<Component> playingImage;
    Ref<Component> selectedFrame;
    Ref<Component> tick;

    void Init(const DailyChallengeDayData& day, DateTime today);
    void Select(bool chosen);
    void PopTick();   // The day has been solved just now.

    DateTime Date() const { return date_; }

private:
    DateTime date_;
};
