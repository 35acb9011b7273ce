#pragma once

#include "game/events/weekday/weekday_event.h"

class GiftPreview;
class StarPath;

// Tuesday's: a way over the sea, from star to star.
class EventTuesdayDialog : public WeekdayEvent {
public:
    Ref<StarPath> path;
    Ref<Component> guidePanel;
    Ref<Component> giftButton;
    Ref<GiftPreview> preview;   // What it holds.

    void OnStart() override;
    void OpenGuide();
    void HideGuide();
    void ShowPreview();
    void OnPress(const Pointer&) override;   // Anywhere.

protected:
    void ShowStep() override;
    std::string MessageText() const override;
};
