#pragma once

#include <vector>

#include "game/events/event_dialog.h"
#include "game/events/weekday/weekday_event_data.h"

class EventGifts;

// The dialog of a weekday's event. Which day it is follows from its `dialog`.
class WeekdayEvent : public EventDialog {
public:
    std::vector<Ref<Component>> lanterns;   // One more burns for each gift that was taken.
    Ref<EventGifts> gifts;
    float thanksAt = -30;   // The last message stands in the room that the bar leaves.

    void OnStart() override;
    void InitTextByLanguage() override;

protected:
    const WeekdayEventData& Event() const { return WeekdayEventData::Of(dialogType); }
    void ShowStep() override;
    std::optional<Gift> TakeGift() override;
    Component* ItsButton() const override;
    virtual std::string MessageText() const;
};
