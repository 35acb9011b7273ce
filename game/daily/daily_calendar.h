#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"

class DailyChallengeDateCell;
class Picture;
struct DailyChallengeMonthData;

// A month's page: its picture, which gains its colours with the solved days, and its days.
class DailyCalendar : public Component {
public:
    Ref<Picture> onImage;
    Ref<Picture> offImage;   // What is still without colours.
    Ref<Component> edge;     // Between the two.
    Ref<Component> days;     // Place of the first row.

    Signal<DateTime> onDayClicked;

    static std::string PictureOf(DateTime month);

    void Init(const DailyChallengeMonthData& month);
    void Select(DateTime day);
    void PopTick(DateTime day);

    // So many solved days; all colours are there with 20.
    void ShowSolved(float from, float to, float delay = 0);

private:
    void ShowColors(float solved);

    std::vector<Ref<DailyChallengeDateCell>> cells_;
};
