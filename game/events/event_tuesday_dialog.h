#pragma once

#include "game/events/weekday_event.h"

class StarPath;

// Tuesday's: a way over the sea, from star to star.
class EventTuesdayDialog : public WeekdayEvent {
public:
    Ref<StarPath> path;
    Ref<Component> guidePanel;

    void OnStart() override;
    void OpenGuide();
    void HideGuide();

protected:
    void ShowStep() override;
    std::string MessageText() const override;
};
